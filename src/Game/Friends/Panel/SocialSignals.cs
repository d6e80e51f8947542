namespace MorvaneWorld.Friends;

public sealed class SocialPanelData : GUIPanelData;

public sealed record ToggleAddFriendPanelSignal(bool IsVisible);

public sealed record ToggleManageFriendsPanelSignal(bool IsVisible);

public sealed record ToggleFriendInvitesPanelSignal(bool IsVisible);

/// <param name="Friend">The recipient of the pack. Null when closing.</param>
public sealed record TogglePackagesListSignal(FriendProxy? Friend, bool IsVisible);
