namespace MorvaneWorld.Platform;

/// <summary>Permissions that the player may grant or deny.</summary>
public enum Permission
{
    None = 0,
    Location = 1,
    Camera = 2,
    Gallery = 3,
    SystemNotifications = 4,
    AppTracking = 5,
}

public enum PermissionState
{
    Unknown = 0,
    ShouldAskUser = 1,
    Granted = 2,
    Denied = 3,
}
