using MorvaneWorld.Core;

namespace MorvaneWorld.Ui;

/// <summary>This shows the unread marks of its place from now on, and is told of them at once.</summary>
public sealed record RegisterUnreadNotificationContainer(IContainer<UnreadNotification> Container);

public sealed record UnregisterUnreadNotificationContainer(IContainer<UnreadNotification> Container);

/// <summary>The same for marks at what waits to be claimed.</summary>
public sealed record RegisterNotificationContainer(IContainer<ClaimNotification> Container);

public sealed record UnregisterClaimNotificationContainer(IContainer<ClaimNotification> Container);

/// <summary>Asks for a place; <see cref="SendUnclaimedNotificationBranch"/> answers at once.</summary>
public sealed record GetUnclaimedNotification(IReadOnlyList<string> Value) : SimpleSignal<IReadOnlyList<string>>(Value);

public sealed record SendUnclaimedNotificationBranch(Branch<ClaimNotification> Value) : SimpleSignal<Branch<ClaimNotification>>(Value);
