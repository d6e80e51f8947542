namespace MorvaneWorld.Content.Ui;

/// <summary>How much room a page of a panel has, in ascending order.</summary>
internal enum PageRoom
{
    /// <summary>It fills a narrow window.</summary>
    Narrow,

    /// <summary>It is a column of a wide window, as wide as in a narrow one.</summary>
    Column,

    /// <summary>It fills several columns of a wide window.</summary>
    Wide,

    /// <summary>The window is also high, so that everything on it is smaller.</summary>
    WideAndHigh,
}

/// <summary>Adapts a part of a page to its room, also when the window is resized.</summary>
internal sealed class PageRoomListener(Action<PageRoom> adapt) : WindowLayout
{
    private PageRoom? known;

    protected override void Arrange()
    {
        var room = this.Rect.Size.X > ScreenMetrics.WIDTH ? ScreenMetrics.IsLowRes ? PageRoom.Wide : PageRoom.WideAndHigh
            : ScreenMetrics.IsWide ? PageRoom.Column : PageRoom.Narrow;
        if (known == room)
            return;
        known = room;
        adapt(room);
    }
}
