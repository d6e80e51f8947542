/*
 * Builds the menu's buttons so that one element serves both window widths. Page makes the panel
 * buttons and Other the round ones; each prepares two looks in advance, and its WidthListener then
 * swaps look, sizes, padding and the places of badge and key. BarLook supplies the wide look for
 * both kinds, and Dim gives their names the same colour when disabled.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Hud;

namespace MorvaneWorld.Content.Hud;

/// <summary>The buttons of the open menu, each with a look for a narrow window and one for the bar of a wide one.</summary>
internal static class MenuButtons
{
    public const float BarWidth = 232, BarSpacing = 8;
    private const float CardWidth = 224, CardHeight = 248, BarHeight = 216, RoundSize = 112;

    /// <summary>The picture of a page, and its distance from the upper edge of the bar's buttons.</summary>
    private const float PictureSize = 124, AbovePicture = 22;

    /// <summary>A button for a panel. It is on a card in a narrow window.</summary>
    public static UpDownButton Page(GUIPanelIdentifier panel, Key key, string icon, string[] marks)
    {
        var name = Name(MenuTexts.Of(panel)).ShrinkTo(26);
        var picture = Image(IconBook.Get(icon), PictureSize).Across(Align.Center);
        // The character page hands its image to a PlayerEmblem, so the icon from IconBook is what
        // it shows until that component sets another.
        if (panel == GUIPanelIdentifier.Character)
            picture.Object.Add(new PlayerEmblem { HeadImage = picture });
        var button = Element<UpDownButton>("Panel", picture, name);
        var column = new Column { Spacing = 14, Across = Align.Stretch };
        button.With(column).With(new Box { Style = Plates.Card }).Heard();
        // SetPlate stores its result in button.Look, overwriting the last one. Each look must
        // therefore be read before the next SetPlate call: BarLook returns the first, and cardLook
        // takes the second.
        var barLook = BarLook(button, name);
        SetPlate(button, Plates.Card, Plates.EmptySlot, state =>
        {
            Dim(name, state);
            // The bar look fades the picture of a disabled button to 0.35, so the card look has to
            // restore full opacity after a change of width.
            picture.Alpha = 1f;
        });
        var cardLook = button.Look;
        // Stays null if the page has no marks; the listener and MenuButton both receive it that
        // way.
        var badge = marks.Length > 0 ? Marks(marks).Free() : null;
        if (badge is not null)
            button.Holds(badge);
        button.Holds(KeyCap(key).Out(out var cap));
        button.With(new WidthListener(isWide =>
        {
            button.Look = isWide ? barLook : cardLook;
            button.Rect.Height = isWide ? BarHeight : CardHeight;
            // No width is set for the bar, where it is left to whatever lays the buttons out.
            if (!isWide)
                button.Rect.Width = CardWidth;
            column.Padding = isWide ? new Edges(8, AbovePicture, 8, 8) : new Edges(8, 28, 8, 8);
            badge?.Pin(Anchor.TopRight, isWide ? -20 : -14, isWide ? -8 : 8);
            cap.Pin(Anchor.TopLeft, isWide ? 14 : 10, isWide ? -14 : -10);
        }));
        return button.With(new MenuButton { PanelIdentifier = panel, Key = key, Button = button, Badge = badge });
    }

    /// <summary>Another button. It is round in a narrow window, with its name below it.</summary>
    public static Button Other(string icon, string term, CanvasGroup? marks = null, CanvasGroup? key = null)
    {
        var button = IconButton(IconBook.Get(icon), RoundSize);
        var picture = button.Picture();
        var name = Name(term).Free();
        button.Holds(name);
        if (marks is not null)
            button.Holds(marks.Free());
        if (key is not null)
            button.Holds(key);
        var stack = button.Object.Require<Stack>();
        // Read before BarLook replaces it, or the round look would be lost.
        var roundLook = button.Look;
        var barLook = BarLook(button, name);
        return button.With(new WidthListener(isWide =>
        {
            button.Look = isWide ? barLook : roundLook;
            button.Rect.Height = isWide ? BarHeight : RoundSize;
            if (!isWide)
                button.Rect.Width = RoundSize;
            // The lower padding is 216 - 22 - 124 = 70, which leaves a strip 124 high at the same
            // height as the pictures of the page buttons. The picture of 112 sits within it.
            stack.Padding = isWide ? new Edges(0, AbovePicture, 0, BarHeight - AbovePicture - PictureSize) : default;
            var size = isWide ? 112 : RoundSize * 0.56f;
            picture.Size(size, size);
            // In the bar the name is fitted to the button's current width less 16, so that width
            // must be set before this runs. In a narrow window the name is wider than the button
            // and hangs below its lower edge.
            name.ShrinkTo(isWide ? 26 : 0).Size(isWide ? button.Rect.Width - 16 : 150, isWide ? 56 : 44)
                .Pin(Anchor.Bottom, 0, isWide ? 0 : -50);
            marks?.Pin(Anchor.TopRight, isWide ? -20 : 14, isWide ? -8 : 14);
            key?.Pin(isWide ? Anchor.TopLeft : Anchor.BottomRight, isWide ? 14 : 8, isWide ? -14 : -2);
        }));
    }

    private static Label Name(string term) => Small(Texts.Translate(term)).In(Palette.Bone).Centered().OneLine();

    private static void Dim(Label name, ControlState state) =>
        name.Color = state == ControlState.Disabled ? Palette.Ash.WithAlpha(0.6f) : Palette.Bone;

    /// <summary>Has a background only under the pointer or with the focus.</summary>
    private static Action<ControlState, bool> BarLook(Button button, Label name)
    {
        var picture = button.Picture();
        SetPlate(button, Plates.Card, BoxStyle.Empty, resting: BoxStyle.Empty, also: state =>
        {
            Dim(name, state);
            picture.Alpha = state == ControlState.Disabled ? 0.35f : 1f;
        });
        // SetPlate has just assigned the look, hence no null check. The button is left wearing it,
        // so callers must choose the current look themselves.
        return button.Look!;
    }
}
