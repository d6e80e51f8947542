/*
 * Answers questions about the platform with fixed values, without asking the device; requests to
 * open a page or the settings are only logged. GetPermission and RunTestWithKnownHosts run their
 * callbacks before they return, so a caller must be ready for the answer within the call.
 */
using MorvaneWorld.Engine;

namespace MorvaneWorld.Platform;

/// <summary>Everything is allowed.</summary>
public sealed class GrantedPermissions : IPermissionProvider
{
    public void GetPermission(Permission permission, Action<bool> onPermissionChecked) => onPermissionChecked(true);

    public PermissionState GetPermissionState(Permission permission) => PermissionState.Granted;
}

/// <summary>The network is always there.</summary>
public sealed class SteadyConnection : IConnectionTester
{
    public bool HasNetwork => true;

    public void RunTestWithKnownHosts(Action<bool> testResultCallback) => testResultCallback(true);
}

/// <summary>A system that only writes down what it was asked for.</summary>
public sealed class QuietSystem : ISystemBridge
{
    public void OpenAppRatingPage() => Log.Info("The rating page opens.");

    public void OpenSettings() => Log.Info("The system's settings open.");

    public void OpenStoreAppPage() => Log.Info("The store's page opens.");

    /// <summary>
    /// A constant, not a measurement, so a caller that compares it with a minimum sees no memory
    /// available.
    /// </summary>
    public ulong GetAvailableMemory() => 0;

    public bool GetCrashFlag() => false;

    public void ClearCrashFlag()
    {
    }
}
