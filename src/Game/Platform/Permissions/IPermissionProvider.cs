namespace MorvaneWorld.Platform;

public interface IPermissionProvider
{
    /// <summary>Asks the player if necessary, and calls back on the main thread.</summary>
    void GetPermission(Permission permission, Action<bool> onPermissionChecked);

    PermissionState GetPermissionState(Permission permission);
}
