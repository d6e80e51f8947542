namespace MorvaneWorld.GlobalSignals;

/// <summary>Requests a popup that explains why a permission is needed, and asks the player for it.</summary>
public sealed record AskUserForPermission(Permission Permission);

/// <summary>Fired when the request for a permission has ended.</summary>
public sealed record RequestPermissionResult(Permission Permission, bool HasPermission);

/// <summary>The player's answer in that popup: whether to open the system's settings.</summary>
public sealed record UserInputGrantPermission(Permission Permission, bool AgreedToProcess);
