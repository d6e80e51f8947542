namespace MorvaneWorld.Platform;

public interface IPermissionProvider
{
    /// <summary>Asks the player where that is needed, and calls back on the main thread.</summary>
    void GetPermission(Permission permission, Action<bool> onPermissionChecked);

    PermissionState GetPermissionState(Permission permission);
}
