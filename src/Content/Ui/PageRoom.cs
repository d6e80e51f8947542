using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Ui;

/// <summary>How much room a page of a panel has.</summary>
internal enum PageRoom
{
    /// <summary>It is as wide as the screen.</summary>
    Usual,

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
        var room = this.Rect.Size.X <= ScreenMetrics.WIDTH ? PageRoom.Usual : ScreenMetrics.IsLowRes ? PageRoom.Wide : PageRoom.WideAndHigh;
        if (known == room)
            return;
        known = room;
        adapt(room);
    }
}
