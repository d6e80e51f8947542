/*
 * Answers the system bridge's calls with log lines and fixed values, so a page can run without the
 * device's own functions. It keeps no state, and clearing the crash flag changes no later answer.
 */
namespace MorvaneWorld.Content.Gallery;

/// <summary>Only logs the calls.</summary>
internal sealed class FakeSystemBridge : ISystemBridge
{
    public bool HasShareSheet => false;

    public bool HasStoreAppPage => true;

    public void OpenAppRatingPage() => Log.Info("Application rating opened.");

    public void OpenSettings() => Log.Info("System settings opened.");

    public void OpenStoreAppPage() => Log.Info("Application page opened.");

    public void ShowChooser(string message, string subject) => Log.Info(nameof(ShowChooser));

    /// <summary>
    /// Reports 0 whatever the machine has.
    /// </summary>
    public ulong GetAvailableMemory()
    {
        Log.Info(nameof(GetAvailableMemory));
        return 0;
    }

    public bool GetCrashFlag()
    {
        Log.Info(nameof(GetCrashFlag));
        return false;
    }

    public void ClearCrashFlag() => Log.Info(nameof(ClearCrashFlag));
}
