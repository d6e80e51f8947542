using MorvaneWorld.Platform;

namespace MorvaneWorld.GlobalSignals;

/// <summary>Somebody should explain to the player what a permission is for, and ask.</summary>
public sealed record AskUserForPermission(Permission Permission);

/// <summary>How it ended.</summary>
public sealed record RequestPermissionResult(Permission Permission, bool HasPermission);

/// <summary>The player's answer to the explanation: whether they want to go to the settings.</summary>
public sealed record UserInputGrantPermission(Permission Permission, bool AgreedToProcess);
