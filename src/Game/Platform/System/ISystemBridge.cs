namespace MorvaneWorld.Platform;

/// <summary>Functions of the operating system that the game uses.</summary>
public interface ISystemBridge
{
    void OpenAppRatingPage();

    void OpenSettings();

    void OpenStoreAppPage();

    /// <summary>Shares a text. A desktop has no share sheet, so the text is copied to the clipboard.</summary>
    void ShowChooser(string message, string subject);

    /// <summary>In bytes.</summary>
    ulong GetAvailableMemory();

    /// <summary>Whether the previous run crashed.</summary>
    bool GetCrashFlag();

    void ClearCrashFlag();
}
