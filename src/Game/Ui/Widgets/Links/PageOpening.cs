using MorvaneWorld.Platform;

namespace MorvaneWorld.Ui;

public static class PageOpening
{
    /// <summary>Opens a web page. Without a browser, its address is copied and a notification is shown.</summary>
    public static void OpenPage(this SignalBus signalBus, string address)
    {
        if (!WebPages.Open(address))
            signalBus.ShowAnswer("NOTIFICATIONS/PAGE_COPIED");
    }
}
