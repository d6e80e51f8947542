using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.Enviro;

/// <summary>The player gives up and leaves the running mechanic.</summary>
public sealed record OnEncounterSurrender(bool ShouldFade = true);

/// <summary>
/// The scene could not be entered. The enviro module returns to the map by itself; the graph that
/// waits for <see cref="EnviroReady"/> has to end, and tells the player.
/// </summary>
public sealed record EnviroLoadFailed;

/// <summary>The screen starts to fade out for a surrender or an AR switch.</summary>
public sealed record EnviroExitRequested;

/// <summary>That fade is black: the slot interrupts its mechanic.</summary>
public sealed record EnviroMechanicInterruptFade;

/// <summary>The queued mechanic has its assets. Fired by the graph node that loads it.</summary>
public sealed record EnviroMechanicLoadedSignal(EnviroMechanicType Type);

/// <summary>The queued mechanic is about to start.</summary>
public sealed record EnviroMechanicReady(EnviroMechanicType Type);

public sealed record EnviroMechanicCleanedUp;

/// <summary>A mechanic has placed its actor.</summary>
public sealed record EnviroActorSpawned(Vector3 SpawnPosition);

/// <summary>A nest's chain of fights begins; fired before its enviro is loaded.</summary>
public sealed record NestFightStarted;

public sealed record ToggleEnviroLightSignal(bool Enabled);

public sealed record ToggleARMode(bool ARActive);

/// <summary>In AR an arrow points at the target while it is out of view.</summary>
public sealed record SetARTarget(Transform Target);

/// <param name="Target">Null clears whichever target is set.</param>
public sealed record ClearARTarget(Transform? Target = null);
