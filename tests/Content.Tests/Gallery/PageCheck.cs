/*
 * Walks the object trees of the active scene and yields one readable line per layout or input
 * fault, so a caller can collect a page's faults instead of stopping at the first. Faults begins
 * with the cut texts, then judges graphics and controls root by root with the private predicates
 * below. CoveredTitles stands apart because it needs the banners that the caller has shown. The
 * public methods are lazy: positions are read while the result is enumerated, so enumerate it
 * while the game is alive and before anything is moved or scrolled.
 */
using MorvaneWorld.Content.Audio;
using MorvaneWorld.Content.Look;

namespace MorvaneWorld.Tests.Content.Gallery;

/// <summary>Checks all visible UI elements for errors such as cut texts and overlapping controls.</summary>
public static class PageCheck
{
    /// <summary>Covers the other controls of its card.</summary>
    private const string QuestionOnCard = "Options";

    public static IEnumerable<string> Faults(Host host)
    {
        foreach (var fault in CutTexts(host))
            yield return fault;
        // The roots are copied because the caller's code runs between two yields, and a change of
        // the list would break an enumeration in progress.
        foreach (var root in host.Scenes.Active.Roots.ToArray())
        {
            foreach (var graphic in root.GetComponentsInChildren<Graphic>())
            {
                // Other graphics, such as backgrounds, may reach past the edge. Parts under a Mask
                // are left out, since a scrolled row can lie far outside without being wrong.
                if (graphic is Label or { Object.Name: "Button" } && IsOffScreen(graphic.Rect, host.Screen)
                    && graphic.Object.GetComponentInParents<Mask>() is null)
                    yield return $"{PathOf(graphic)} lies outside the screen";
            }

            foreach (var control in root.GetComponentsInChildren<Control>())
            {
                // The free area around a sheet or popup closes it, as its button does.
                if (control.Object.Name is not ("Above" or "Anywhere") && CoverOf(control, host) is { } cover)
                    yield return $"{PathOf(cover)} covers {PathOf(control)}";
                if (control is Button { IsInteractable: true } button && LeadsNowhere(button))
                    yield return $"nothing happens on a press of {PathOf(control)}";
                if (control is { IsInteractable: true } && IsSilent(control))
                    yield return $"a press of {PathOf(control)} is silent";
                if (control is { IsInteractable: true, TakesFocus: true } && IsInvisible(control))
                    yield return $"Tab stops at the invisible {PathOf(control)}";
            }
        }
    }

    /// <summary>
    /// Callable by itself so that it can be repeated after scrolling. With TextOverflow.Visible the
    /// text is drawn beyond its box, so nothing is lost.
    /// </summary>
    public static IEnumerable<string> CutTexts(Host host) => host.Scenes.Active.Roots
        .SelectMany(root => root.GetComponentsInChildren<Label>())
        .Where(label => label is { IsCut: true, Overflowing: not TextOverflow.Visible } && !IsMeantToBeCut(label))
        .Select(label => $"no room for \"{label.PlainText}\" in {PathOf(label)}");

    /// <summary>A narrow panel has no room for banners but its header.</summary>
    public static IEnumerable<string> CoveredTitles(Host host, IReadOnlyList<HeadsUpNotification> banners)
    {
        if (!ScreenMetrics.IsWide)
            yield break;
        foreach (var panel in host.Scenes.Active.Roots.SelectMany(root => root.GetComponentsInChildren<PanelCard>()))
        {
            // It is centred in the header.
            var title = panel.Title.Rect;
            // Converts local lengths to screen lengths. A title 400 wide that takes 200 on the
            // screen gives 0.5, so a text with a preferred width of 300 reaches 75 to each side of
            // the centre.
            var unit = title.ScreenRect.Width / title.Size.X;
            var half = title.PreferredWidth / 2 * unit;
            foreach (var banner in banners.Select(banner => banner.Button.Rect.ScreenRect))
            {
                // Compares with the text's own width, not the title's whole box, so a banner may
                // overlap the empty ends of the header. Edges that merely touch do not count.
                if (banner.Right > title.ScreenRect.Center.X - half && banner.X < title.ScreenRect.Center.X + half
                    && banner.Top > title.ScreenRect.Y && banner.Y < title.ScreenRect.Top)
                    yield return $"a banner covers the title of {PathOf(panel)}";
            }
        }
    }

    /// <summary>Finds a control in front of the middle of another one, or of its sides. A dimmed one is meant to be covered.</summary>
    private static Control? CoverOf(Control control, Host host)
    {
        var area = control.Rect.ScreenRect;
        var hits = new List<RectTransform>();
        // All three points lie at half height. A control at X 100 with a width of 200 is tried at
        // 200, 120 and 280, so a cover over one end is found too.
        foreach (var part in (float[])[0.5f, 0.1f, 0.9f])
        {
            host.Ui.HitTest(new(area.X + part * area.Width, area.Center.Y), hits);
            // The index counts what lies in front of the control. 0 means it is on top, and -1
            // that it is not hit at this point at all; neither is a fault.
            var own = hits.FindIndex(hit => Holder(hit) == control);
            // A control nested in this one may lie on it. One hit that is meant to cover, anywhere
            // in front, excuses the point, but the remaining points are still tried.
            if (own > 0 && Holder(hits[0]) is { } front && front != control && !IsBelow(front, control) && !hits[..own].Exists(IsMeantToCover))
                return front;
        }

        return null;

        // A rect at least as wide and as high as the screen counts as a deliberate cover, whatever
        // its name.
        bool IsMeantToCover(RectTransform rect) => rect.Object.Name == QuestionOnCard
            || (rect.ScreenRect is var place && place.Width >= host.Screen.Width && place.Height >= host.Screen.Height);
    }

    /// <summary>Only for screens of the game: buttons of popups and samples have no actions.</summary>
    private static bool LeadsNowhere(Button button) =>
        button.Clicked.Count == 0 && button is not (HoldButton or ButtonBase { OnDown: not null } or ButtonBase { OnUp: not null })
        && (button.Object.GetComponentInParents<IWindow>() is { } window
            ? window.GetData() is { } data and not PopupTemplateContent && data.GetType().Assembly == typeof(IWindow).Assembly
            : button.Object.GetComponentInParents<GuiPanel>() is not null);

    /// <summary>The actions of controls with these names play a sound, or need none. A window has a closing sound of its own.</summary>
    private static bool IsSilent(Control control) =>
        control is Button { Clicked.Count: > 0 } or Toggle { Changed.Count: > 0 }
        && control.Object.Name.Replace("(Clone)", "") is not ("Anywhere" or "BrewerSlot" or "ContractCard" or "Entry" or "Trophy")
        && !(control.Object.Name == "Above" && control.Object.GetComponentInParents<IWindow>() is not null)
        && control.Object.GetComponent<IGuiSfxSelectable>() is not { IsFaded: true }
        && !control.Object.Components.OfType<GuiSfxListener>().Any(listener => listener.GroupId == SoundGroups.None
            || AudioFeature.WidgetSounds.First(set => set.GroupId == listener.GroupId)
                .GetAudioEventTags(listener, PointerInputType.Click, interactable: true).Length > 0);

    /// <summary>
    /// A control without an Image does not match, because the pattern fails on null.
    /// </summary>
    private static bool IsInvisible(Control control) =>
        control.Transform.Children.Count == 0 && control.Object.GetComponent<Image>() is { Sprite: null };

    private static bool IsOffScreen(RectTransform element, Screen screen)
    {
        // Starts with a tolerance of 1 for rounding; only the sideways limit is widened below.
        var beside = 1f;
        // Does not stop at the first canvas: one further up can replace the limit set by one
        // further down.
        for (var at = element; at is not null; at = at.ParentRect)
        {
            if (at.Object.GetComponent<UiCanvas>() is not { } canvas)
                continue;
            // Wider canvases may use the space at the sides. With several columns, a ShownWidth of
            // 3 and a screen width of 1000, the limit is (3 - 1) * 1000 / 2 + 1 = 1001 on each
            // side.
            if (canvas.Area != CanvasArea.Screen)
                beside = screen.Beside + 1;
            else if (canvas.ShownColumns > 1)
                beside = (canvas.ShownWidth - 1) * screen.Width / 2f + 1;
        }

        // Elements without an area show nothing, so they are not reported wherever they are.
        return element.ScreenRect is { Width: > 0f, Height: > 0f } rect
            && (rect.X < -beside || rect.Y < -1 || rect.Right > screen.Width + beside || rect.Top > screen.Height + 1);
    }

    /// <summary>Texts that may be cut are identified by their names.</summary>
    private static bool IsMeantToBeCut(Label label) => label.Object.Name.Contains("cut", StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Lets a hit on a label or picture count for the control that it belongs to. Null means that
    /// no control holds it.
    /// </summary>
    private static Control? Holder(RectTransform rect) => rect.Object.GetComponentInParents<Control>();

    /// <summary>
    /// Below in the object tree, not on the screen. The walk starts at the parent, so a control is
    /// not below itself.
    /// </summary>
    private static bool IsBelow(Control control, Control above)
    {
        for (var at = control.Object.Parent; at is not null; at = at.Parent)
        {
            if (at == above.Object)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Inserting at the front puts the root first, as in "Root/Panel/Button".
    /// </summary>
    private static string PathOf(Component component)
    {
        var names = new List<string>();
        for (var at = component.Object; at is not null; at = at.Parent)
            names.Insert(0, at.Name);
        return string.Join('/', names);
    }
}
