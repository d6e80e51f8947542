namespace MorvaneWorld.Ui;

/// <summary>Something under this path of the interface, such as "Main", "Bestiary", "rare", is new to the player.</summary>
public sealed record RegisterUnreadNotificationEvent<T>(IReadOnlyList<string> ContainerIDs, T ID);

public sealed record UnregisterUnreadNotificationEvent<T>(IReadOnlyList<string> ContainerIDs, T ID);

/// <summary>Exactly these are unread at this path from now on.</summary>
public sealed record ReplaceUnreadNotificationsEvent(IReadOnlyList<string> ContainerIDs, IReadOnlyList<string> IDs);

/// <summary>Something there waits to be claimed.</summary>
/// <param name="IsPersistent">Still marked after a restart.</param>
public sealed record RegisterClaimNotificationEvent<T>(IReadOnlyList<string> ContainerIDs, T ID, bool IsPersistent = false);

public sealed record UnregisterClaimNotificationEvent<T>(IReadOnlyList<string> ContainerIDs, T ID);
