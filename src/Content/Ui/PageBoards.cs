using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Ui;

/// <summary>
/// The boards behind the pages of a panel while all are visible. They are as high as the longest page, so that a few rows do not stand on
/// an empty column. Only that of a <see cref="SlidesPanel.WidePage"/> may end after its own rows, because most of the panel would be empty.
/// While the panel is open they only grow: a search would otherwise move them with each letter.
/// </summary>
internal sealed class PageBoards : Component
{
    private const float MinPart = 0.7f, BelowContent = 40;

    /// <summary>With a smaller difference, two boards would look misaligned.</summary>
    private const float MinDifference = 160;

    private ScrollView[][] listsOfPages = [];

    /// <summary>Null until the pages are laid out for their present width.</summary>
    private float? height;

    private float wideHeight;

    public required SlidesPanel Pager { get; init; }

    /// <summary>Holds the boards and the pages.</summary>
    public required RectTransform Area { get; init; }

    /// <summary>Clips the pages.</summary>
    public required RectTransform Viewport { get; init; }

    /// <summary>One for each page.</summary>
    public required IReadOnlyList<Box> Boards { get; init; }

    protected override void OnCreated()
    {
        listsOfPages = [.. Pager.Transform.Children.Select(page => page.Object.GetComponentsInChildren<ScrollView>(includeInactive: true).ToArray())];
        Pager.OnArranged += Arrange;
        Host.Current.Screen.Resized += Arrange;
    }

    protected override void OnDestroyed() => Host.Current.Screen.Resized -= Arrange;

    protected override void OnLateUpdate() => Fit();

    private void Arrange()
    {
        const float side = ScreenSide / 2, above = 16, border = 10;
        height = null;
        Viewport.OffsetMin = Viewport.OffsetMin with { Y = Pager.ShowsAll ? border - ScreenSide : -ScreenSide };
        var left = 0f;
        foreach (var (page, board) in Boards.Index())
        {
            var width = Pager.WidthOf(page);
            board.Object.ActiveSelf = Pager.ShowsAll;
            board.Rect.OffsetMin = new(left + side, 0);
            board.Rect.OffsetMax = new(left + width - side, above);
            left += width;
        }

        // The content of a page adapts to a new width only after the page's own layout, and the boards would stay as high as it was before.
        Host.Current.Ui.AfterLayout(() => Host.Current.Ui.AfterLayout(() =>
        {
            if (IsDestroyed)
                return;
            height = wideHeight = 0;
            Fit();
        }));
    }

    private void Fit()
    {
        if (height is not { } longest)
            return;
        var room = Area.ParentRect!.Size.Y;
        longest = MathF.Max(longest, room * MinPart);
        foreach (var lists in listsOfPages)
            longest = Longest(lists, longest);
        height = longest;
        // Measured before the area changes, because the lists follow it only in the next layout.
        if (Pager.WidePage is { } page)
            wideHeight = Longest(listsOfPages[page], MathF.Max(wideHeight, room * MinPart));
        var below = Pager.ShowsAll ? MathF.Max(0, MathF.Round(room - longest)) : 0;
        if (MathF.Abs(Area.OffsetMin.Y - below) > 0.5f)
            Area.OffsetMin = Area.OffsetMin with { Y = below };
        if (Pager.WidePage is not { } wide)
            return;
        var board = Boards[wide].Rect;
        var belowRows = MathF.Round(MathF.Min(longest, room) - wideHeight);
        if (belowRows < MinDifference)
            belowRows = 0;
        if (MathF.Abs(board.OffsetMin.Y - belowRows) > 0.5f)
            board.OffsetMin = board.OffsetMin with { Y = belowRows };
    }

    /// <summary>Height that the longest list needs, but at least the given one.</summary>
    private float Longest(ScrollView[] among, float longest)
    {
        foreach (var list in among)
        {
            if (list is { IsActiveAndEnabled: true, Content: { } content })
                longest = MathF.Max(longest, Area.Size.Y - list.Viewport.Size.Y + content.Size.Y + BelowContent);
        }

        return longest;
    }
}
