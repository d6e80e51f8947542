using MorvaneWorld.Platform;

namespace MorvaneWorld.Ui;

public static class PageOpening
{
    /// <summary>Opens a web page. Without a browser, its address is copied and a notification is shown.</summary>
    public static void OpenPage(this SignalBus signalBus, string address)
    {
        if (WebPages.Open(address))
            return;
        signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(Texts.Translate("NOTIFICATIONS/PAGE_COPIED"))
        {
            ForceShowOnPopup = true,
            Property = NotificationProperties.DiscardIfDuplicateMessage,
        }));
    }
}
