namespace MorvaneWorld.Platform;

/// <summary>Uses web pages for what a phone's operating system would show.</summary>
/// <param name="pages">Base address of the pages.</param>
/// <param name="areOwnPages">Whether the pages belong to this game, and not to a server that the player has joined.</param>
public sealed class DesktopSystemBridge(Uri pages, bool areOwnPages, DataFolder dataFolder, Texts texts, SignalBus signalBus) : ISystemBridge
{
    private readonly CrashMarker crashMarker = CrashMarker.Of(Host.Current, dataFolder);

    public bool HasShareSheet => false;

    public bool HasStoreAppPage => areOwnPages;

    public void OpenAppRatingPage()
    {
        // It opens without a click, so it must not be a page of somebody else, and the player does not miss it if there is no browser.
        if (areOwnPages)
            Host.Current.OpenPage(AddressOf("rating"));
    }

    public void OpenSettings() => Open("permissions");

    public void OpenStoreAppPage() => Open("update");

    public void ShowChooser(string message, string subject) => Host.Current.Input.Clipboard.Text = message;

    public ulong GetAvailableMemory()
    {
        var memory = GC.GetGCMemoryInfo();
        return (ulong)Math.Max(0, memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes);
    }

    public bool GetCrashFlag() => crashMarker.IsSet;

    public void ClearCrashFlag() => crashMarker.IsSet = false;

    private void Open(string page) => signalBus.OpenPage(AddressOf(page).ToString());

    private Uri AddressOf(string page) => new(pages, $"{page}.{texts.Current.Code}.html");
}
