namespace MorvaneWorld.GlobalSignals;

/// <summary>Fired when the scene of an encounter covers the map.</summary>
public sealed record HideMap;

/// <summary>Fired when the map is visible again after an encounter.</summary>
public sealed record ShowMap;

public sealed record MapLoadedSignal;

/// <summary>Runs an action once, when the map is next visible.</summary>
public sealed record OnNextMapShowSignal(Action? OnMapShow);

/// <summary>Fired when the player has walked this distance, in metres, since the last signal.</summary>
public sealed record DistanceWalkedSignal(int Distance);

/// <summary>Shows or hides the user interface of an encounter.</summary>
public sealed record DirectFadeEnviroUi(bool Value) : SimpleSignal<bool>(Value);
