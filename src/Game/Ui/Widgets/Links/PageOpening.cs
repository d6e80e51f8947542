namespace MorvaneWorld.Ui;

public static class PageOpening
{
    /// <summary>Opens a web page, or shows a notification that says why it does not open.</summary>
    public static void OpenPage(this SignalBus signalBus, string address)
    {
        if (!WebPages.Open(address))
            signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(NotOpened(address)) { IsAnswer = true }));
    }

    /// <summary>The message for an address that <see cref="WebPages.Open"/> has not opened.</summary>
    public static string NotOpened(string address) => LocalizationHelper.ReplaceTag(
        Texts.Translate(WebPages.PageOf(address) is null ? "NOTIFICATIONS/NO_PAGE" : "NOTIFICATIONS/PAGE_COPIED"),
        0,
        LocalizationHelper.WithoutMarks(address));
}
