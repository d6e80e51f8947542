namespace MorvaneWorld.Platform;

/// <summary>Functions of the operating system that the game uses.</summary>
public interface ISystemBridge
{
    void OpenAppRatingPage();

    void OpenSettings();

    /// <summary>Whether the game has a page where it can be updated. In somebody else's world that page would be theirs, and offer any program.</summary>
    bool HasStoreAppPage { get; }

    void OpenStoreAppPage();

    /// <summary>Whether the system can pass a text on to other programs.</summary>
    bool HasShareSheet { get; }

    /// <summary>Opens the share sheet with a text. Without one, the text is copied to the clipboard.</summary>
    void ShowChooser(string message, string subject);

    /// <summary>In bytes.</summary>
    ulong GetAvailableMemory();

    /// <summary>Whether the previous run crashed.</summary>
    bool GetCrashFlag();

    void ClearCrashFlag();
}
