using MorvaneWorld.Core;

namespace MorvaneWorld.GlobalSignals;

/// <summary>An encounter scene covers the map.</summary>
public sealed record HideMap;

/// <summary>The encounter scene is gone.</summary>
public sealed record ShowMap;

public sealed record MapLoadedSignal;

/// <summary>To be done once, when the map shows next.</summary>
public sealed record OnNextMapShowSignal(Action OnMapShow);

/// <summary>The player walked so many metres.</summary>
public sealed record DistanceWalkedSignal(int Distance);

/// <summary>Shows or hides the interface of an encounter at once, without waiting for its fade.</summary>
public sealed record DirectFadeEnviroUi(bool Value) : SimpleSignal<bool>(Value);
