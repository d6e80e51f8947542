namespace MorvaneWorld.Content.Ui;

/// <summary>The boards behind the pages of a panel while all are visible, as high as the pages of other panels.</summary>
internal sealed class PageBoards : Component
{
    public required SlidesPanel Pager { get; init; }

    /// <summary>Clips the pages.</summary>
    public required RectTransform Viewport { get; init; }

    /// <summary>One for each page.</summary>
    public required IReadOnlyList<Box> Boards { get; init; }

    protected override void OnCreated() => Pager.OnArranged += Arrange;

    private void Arrange()
    {
        const float side = ScreenSide / 2, above = 16, border = 10;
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
    }
}
