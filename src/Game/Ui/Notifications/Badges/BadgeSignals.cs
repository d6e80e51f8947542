namespace MorvaneWorld.Ui;

/// <summary>Marks an item as new to the player, at a path of the interface such as "Main", "Bestiary", "rare".</summary>
public sealed record RegisterUnreadNotificationEvent<T>(IReadOnlyList<string> ContainerIDs, T ID);

public sealed record UnregisterUnreadNotificationEvent<T>(IReadOnlyList<string> ContainerIDs, T ID);

/// <summary>Replaces all unread items at this path.</summary>
public sealed record ReplaceUnreadNotificationsEvent(IReadOnlyList<string> ContainerIDs, IReadOnlyList<string> IDs);

/// <summary>Marks an item at this path as claimable.</summary>
/// <param name="IsPersistent">Whether the badge is saved for the next start.</param>
public sealed record RegisterClaimNotificationEvent<T>(IReadOnlyList<string> ContainerIDs, T ID, bool IsPersistent = false);

public sealed record UnregisterClaimNotificationEvent<T>(IReadOnlyList<string> ContainerIDs, T ID);
