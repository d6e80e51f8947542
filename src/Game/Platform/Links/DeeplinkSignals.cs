namespace MorvaneWorld.Platform;

/// <summary>The player followed a friend's invitation. Contains the friend's id in its shuffled form.</summary>
public sealed record DeeplinkFriendInviteSignal(string Value) : SimpleSignal<string>(Value);

/// <summary>The number of the panel to open.</summary>
public sealed record DeeplinkOpenPanelSignal(int Value) : SimpleSignal<int>(Value);
