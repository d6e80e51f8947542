namespace MorvaneWorld.Ui;

public static class PageOpening
{
    /// <summary>Opens a web page. Without a browser, its address is copied and shown in a notification.</summary>
    public static void OpenPage(this SignalBus signalBus, string address)
    {
        if (!WebPages.Open(address))
            signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(AddressCopied(address)) { IsAnswer = true }));
    }

    /// <summary>The message that no browser opens, with the address.</summary>
    public static string AddressCopied(string address) => LocalizationHelper.ReplaceTag(
        Texts.Translate("NOTIFICATIONS/PAGE_COPIED"), 0, LocalizationHelper.WithoutMarks(address));
}
