namespace MorvaneWorld.Platform;

/// <summary>The few things that the game asks of the system around it.</summary>
public interface ISystemBridge
{
    void OpenAppRatingPage();

    void OpenSettings();

    void OpenStoreAppPage();

    /// <summary>Hands the player a text to send to somebody. A desktop has no share sheet and puts it on the clipboard.</summary>
    void ShowChooser(string message, string subject);

    /// <summary>In bytes.</summary>
    ulong GetAvailableMemory();

    /// <summary>The run before this one ended in a crash.</summary>
    bool GetCrashFlag();

    void ClearCrashFlag();
}
