/*
 * Answers permission requests from a single state shared by all permissions, without asking
 * anybody, and calls back before GetPermission returns.
 */
namespace MorvaneWorld.Platform;

/// <summary>On a desktop all permissions are granted, unless a developer command denies them.</summary>
public sealed class PermissionProvider : IPermissionProvider
{
    private PermissionState state = PermissionState.Granted;

    public void GetPermission(Permission permission, Action<bool> onPermissionChecked) =>
        onPermissionChecked(state == PermissionState.Granted);

    public PermissionState GetPermissionState(Permission permission) => state;

    public void SetPermissionState(PermissionState newState) => state = newState;

    /// <summary>
    /// Takes the number of a PermissionState: 3 denies, 2 grants. With 0 or 1, GetPermission also
    /// answers false.
    /// </summary>
    [Command("SetLocationPermission", "Sets location permission to be returned next time asked")]
    public void SetLocationPermission(int permissionState) => SetPermissionState((PermissionState)permissionState);
}
