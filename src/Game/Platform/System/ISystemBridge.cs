namespace MorvaneWorld.Platform;

/// <summary>The few things that the game asks of the system around it.</summary>
public interface ISystemBridge
{
    void OpenAppRatingPage();

    void OpenSettings();

    void OpenStoreAppPage();

    ulong GetAvailableMemory();

    /// <summary>The run before this one ended in a crash.</summary>
    bool GetCrashFlag();

    void ClearCrashFlag();
}
