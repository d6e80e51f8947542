namespace MorvaneWorld.Ui;

/// <summary>Registers a view of unread items, which is updated immediately.</summary>
public sealed record RegisterUnreadNotificationContainer(IContainer<UnreadNotification> Container);

public sealed record UnregisterUnreadNotificationContainer(IContainer<UnreadNotification> Container);

/// <summary>Registers a view of claimable items.</summary>
public sealed record RegisterNotificationContainer(IContainer<ClaimNotification> Container);

public sealed record UnregisterClaimNotificationContainer(IContainer<ClaimNotification> Container);

/// <summary>Requests a branch. <see cref="SendUnclaimedNotificationBranch"/> is fired immediately.</summary>
public sealed record GetUnclaimedNotification(IReadOnlyList<string> Value) : SimpleSignal<IReadOnlyList<string>>(Value);

public sealed record SendUnclaimedNotificationBranch(Branch<ClaimNotification> Value) : SimpleSignal<Branch<ClaimNotification>>(Value);
