/*
 * Builds rows of tab toggles and ties them to a SlidesPanel. Tabs creates the toggles in one
 * shared group, and Follows then connects both directions: a toggle turned on starts a transition,
 * and the end of a transition selects the toggle. If each tab has its own mark, ShareMark swaps
 * them for a single one that MovingTabMark places during the swipe. TabHeadings switches the row
 * between tabs and headings whenever the pager is arranged, so the row must be complete and styled
 * before Follows reads it.
 */
namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>
    /// Follows, ShareMark and PinnedSign find the mark among a tab's children by this name alone,
    /// so no other child may use it.
    /// </summary>
    private const string MarkName = "Mark";

    /// <summary>Width of the mark below the selected tab, as a fraction of the tab's width.</summary>
    private const float MarkPart = 0.72f;

    private static readonly TextStyle TabText = Lettering.Button with { Size = 42 };

    /// <summary>Of a tab that stands above its page, beside others.</summary>
    private static readonly TextStyle PageHeading = Lettering.Heading with { Size = 44, Color = Palette.Bone };

    private static readonly ColorBlock TabColors = new()
    {
        Normal = Palette.Ash,
        Highlighted = Palette.EdgeLit.Lighter(0.25f),
        Pressed = Palette.Ember,
        Selected = Palette.Bone,
        Disabled = Palette.Ash.WithAlpha(0.5f),
    };

    /// <summary>The button of a tab. The selected one is highlighted.</summary>
    public static Toggle Tab(string text, ToggleGroup group)
    {
        var label = Elements.Label(text, TabText).Centered().OneLine().ShrinkTo(34);
        label.Place = TextPlace.Midline;
        var mark = TabMark();
        // The anchors run from 0.14 to 0.86 of the tab's width. With a SizeDelta of 0 in X, the
        // mark keeps its 72 percent at whatever width the tab gets.
        mark.Rect.AnchorMin = new Vector2((1 - MarkPart) / 2, 0);
        mark.Rect.AnchorMax = new Vector2((1 + MarkPart) / 2, 0);
        mark.Rect.SizeDelta = new Vector2(0, 6);
        mark.Rect.AnchoredPosition = new Vector2(0, 8);
        var place = Elements.Stack(label, mark).Named("Tab").Height(104).Grow().With(new Image());
        place.Padding = new Edges(20, 12);
        var tab = place.Object.Add(new ComplexToggle { TargetText = label, TextColors = TabColors });
        tab.ShowValue = (on, _) =>
        {
            mark.Object.ActiveSelf = on;
            tab.RefreshState();
        };
        tab.Group = group;
        return tab.Heard(SoundGroups.Select);
    }

    /// <summary>A row of tab buttons. The first one is selected.</summary>
    public static Row Tabs(params ReadOnlySpan<string> names) => Tabs(out _, names);

    /// <param name="tabs">In the order of the names.</param>
    public static Row Tabs(out IReadOnlyList<Toggle> tabs, params ReadOnlySpan<string> names)
    {
        var group = new ToggleGroup();
        var row = Elements.Row(4).Named("Tabs").With(new Box { Style = Plates.Well }).Pad(new Edges(8, 0)).Place(Align.Start, Align.Stretch);
        foreach (var name in names)
            row.Holds(Tab(name, group));
        // Without names there is no toggle to select, and the row stays empty.
        if (group.Toggles.Count > 0)
            group.Toggles[0].SetQuietly(true);
        tabs = group.Toggles;
        return row;
    }

    /// <summary>
    /// Synchronizes the selected tab and the current page. A click on the selected tab scrolls its page to the top, and the highlight
    /// moves with the swipe. While all pages are visible, the tabs are their headings: each stands above its page and looks like a heading.
    /// </summary>
    public static SlidesPanel Follows(this SlidesPanel pager, Row tabs)
    {
        // Read before ShareMark adds its mark to the row, because that child has no Toggle. The
        // row needs at least one tab, and the pager a page for each.
        var toggles = tabs.Transform.Children.Select(tab => tab.Object.Require<Toggle>()).ToArray();
        foreach (var (index, tab) in toggles.Index())
        {
            tab.Changed.Add(isOn =>
            {
                // Turning on the tab of the page already shown starts no transition.
                if (isOn && pager.CurrentPanel != index)
                    pager.TransitionToByIndex(index);
            });
            tab.With(new SelectedTabClick(tab, ScrollToTop(pager.Transform.Children[index].Object)));
        }

        pager.OnArranged += new TabHeadings(pager, tabs, toggles).Refresh;
        // Pages beyond the last tab keep that tab selected: with three tabs, index 4 selects tab
        // 2.
        pager.OnTransitionEnd += index => toggles[Math.Min(index, toggles.Length - 1)].SetQuietly(true);
        // ShareMark expects a mark in every tab, so a row with even one unmarked tab is left as it
        // is.
        if (toggles.All(tab => tab.Transform.Children.Any(child => child.Object.Name == MarkName)))
            ShareMark(pager, tabs, toggles);
        return pager;
    }

    private static ScrollToTopHandler ScrollToTop(SceneObject page)
    {
        // Inactive lists count too, since a page may be hidden while the tabs are connected.
        foreach (var list in page.GetComponentsInChildren<ScrollView>(includeInactive: true))
            list.With(new ScrollToTopListener());
        return page.Add(new ScrollToTopHandler());
    }

    /// <summary>Replaces the marks of all tabs by one that moves between them.</summary>
    private static void ShareMark(SlidesPanel pager, Row tabs, Toggle[] toggles)
    {
        foreach (var tab in toggles)
        {
            tab.Transform.Children.First(child => child.Object.Name == MarkName).Object.Destroy();
            // The former handler switched the mark that was just destroyed, so only the refresh of
            // the colours remains.
            tab.ShowValue = (_, _) => tab.RefreshState();
        }

        var mark = TabMark().Pin(Anchor.BottomLeft, 0, 8);
        tabs.Holds(mark).With(new MovingTabMark
        {
            SlidesPanel = pager,
            TargetValue = -pager.PanelWidth,
            Mark = mark.Rect,
            Tabs = [.. toggles.Select(tab => tab.Rect)],
        });
        // Headings have no selection to underline.
        pager.OnArranged += () => mark.Object.ActiveSelf = !pager.ShowsAll;
    }

    private static Box TabMark()
    {
        var mark = Elements.Box(Plates.Filling(Palette.Ember) with { Shadow = Palette.Ember.WithAlpha(0.5f), ShadowBlur = 18 })
            .Named(MarkName).Free();
        mark.TakesPointer = false;
        mark.Rect.Height = 6;
        return mark;
    }

    /// <summary>
    /// Keeps the row's look from the time of construction, so that Refresh can restore it when the
    /// window becomes narrow again.
    /// </summary>
    private sealed class TabHeadings(SlidesPanel pager, Row tabs, Toggle[] toggles)
    {
        private readonly ToggleGroup? group = toggles[0].Group;
        private readonly float spacing = tabs.Spacing;
        private readonly Edges padding = tabs.Padding;
        private readonly Box? ground = tabs.Object.GetComponent<Box>();
        private readonly Label?[] labels = [.. toggles.Select(tab => (tab as ComplexToggle)?.TargetText)];
        private readonly PinnedSign[] signs = [.. toggles.SelectMany(PinnedSign.On)];
        private bool areHeadings;

        public void Refresh()
        {
            // Runs before the early return, because page widths can change while the mode stays
            // the same. A heading's share is its page's width less the gap of 2 * ScreenSide that
            // separates the headings, which keeps each one above its page.
            foreach (var (page, tab) in toggles.Index())
                tab.Rect.Grow = pager.ShowsAll ? pager.WidthOf(page) - 2 * ScreenSide : 1;
            // The rest is needed only when the mode switches.
            if (areHeadings == pager.ShowsAll)
                return;
            areHeadings = pager.ShowsAll;
            tabs.Spacing = areHeadings ? 2 * ScreenSide : spacing;
            tabs.Padding = areHeadings ? default : padding;
            ground?.Enabled = !areHeadings;
            foreach (var label in labels)
                label?.Style = areHeadings ? PageHeading : TabText;
            foreach (var sign in signs)
                sign.Place(areHeadings);
            foreach (var tab in toggles)
            {
                // Alone in its group, a tab stays selected.
                tab.Group = areHeadings ? new ToggleGroup() : group;
                // Comes after the change of group: in the shared group, selecting one tab would
                // deselect another.
                if (areHeadings)
                    tab.SetQuietly(true);
                tab.ShowValue?.Invoke(tab.IsOn, true);
            }
        }
    }

    /// <summary>A sign at one side of a tab, which stands beside the text of a heading.</summary>
    private sealed class PinnedSign(RectTransform sign, Label text)
    {
        /// <summary>
        /// Anchor and offset are stored because Place overwrites both on the sign.
        /// </summary>
        private readonly Vector2 anchor = sign.AnchorMin;
        private readonly Vector2 offset = sign.AnchoredPosition;

        /// <summary>
        /// Only children outside the layout are signs. The mark is outside it too and is therefore
        /// excluded by name. A toggle without a TargetText yields none.
        /// </summary>
        public static IEnumerable<PinnedSign> On(Toggle tab) => tab is not ComplexToggle { TargetText: { } text } ? []
            : tab.Transform.Children.Cast<RectTransform>().Where(child => child.IgnoresLayout && child.Object.Name != MarkName)
                .Select(child => new PinnedSign(child, text));

        public void Place(bool isHeading)
        {
            const float gap = 18;
            var isRight = anchor.X > 0.5f;
            // Distance between the centres of text and sign. For a text of 200 and a sign of 40 it
            // is 120 + 18 = 138, which leaves 18 between their edges.
            var place = (text.Rect.PreferredWidth + sign.Width) / 2 + gap;
            sign.Pin(isHeading ? Anchor.Center : anchor, isHeading ? new Vector2(isRight ? place : -place, 0) : offset);
            // A row of marks grows away from the text.
            sign.Object.GetComponentInChildren<Row>(includeInactive: true)?.Pin(isHeading ? Anchor.Left : Anchor.Right);
        }
    }

    private sealed class SelectedTabClick(Toggle tab, ScrollToTopHandler handler) : Component, IPointerDown, IPointerClick
    {
        /// <summary>
        /// Taken at the press, because by the time of the click the toggle may already have turned
        /// on. Otherwise the click that selects a tab would also scroll its page.
        /// </summary>
        private bool wasSelected;

        public void OnPointerDown(PointerEvent pointer) => wasSelected = tab.IsOn;

        public void OnPointerClick(PointerEvent pointer)
        {
            if (wasSelected)
                handler.OnPressed?.Invoke();
        }
    }

    private sealed class MovingTabMark : SlidesPanelTransitionable
    {
        public required RectTransform Mark { get; init; }

        public required RectTransform[] Tabs { get; init; }

        protected override void DoTransition()
        {
            if (SlidesPanel.ShowsAll)
                return;

            // A swipe past either end holds the mark at the outer tab. On the last tab, from and
            // to are the same.
            var place = Math.Clamp(Part, 0, Tabs.Length - 1);
            var from = Tabs[(int)place];
            var to = Tabs[Math.Min((int)place + 1, Tabs.Length - 1)];
            // At 1.25, between tabs 200 and 300 wide, the width is 225. The mark then takes 162 of
            // it and starts 31.5 from the interpolated left edge.
            var width = float.Lerp(from.Size.X, to.Size.X, place % 1);
            var left = float.Lerp(LeftOf(from), LeftOf(to), place % 1) + width * (1 - MarkPart) / 2;
            Place(left, width * MarkPart);
        }

        /// <summary>
        /// Skips the writes while nothing has moved.
        /// </summary>
        private void Place(float left, float width)
        {
            if (Mark.AnchoredPosition.X == left && Mark.Size.X == width)
                return;
            Mark.Width = width;
            Mark.AnchoredPosition = Mark.AnchoredPosition with { X = left };
        }

        /// <summary>
        /// Left edge of the tab measured from the row's left edge, whatever the pivots. In a
        /// centred row 900 wide, a centred tab of 300 at -300 gives -300 - 150 + 450 = 0.
        /// </summary>
        private float LeftOf(RectTransform tab) => tab.LocalPosition.X + tab.Rect.Min.X - this.Rect.Rect.Min.X;
    }
}
