namespace MorvaneWorld.Enviro;

/// <summary>Fired when the player leaves the running mechanic.</summary>
public sealed record OnEncounterSurrender(bool ShouldFade = true);

/// <summary>
/// Fired when the scene could not be loaded. The enviro module returns to the map; the graph that waits for <see cref="EnviroReady"/> must
/// end and show a message.
/// </summary>
public sealed record EnviroLoadFailed;

/// <summary>Fired when the screen starts to fade out after a surrender or for an AR switch.</summary>
public sealed record EnviroExitRequested;

/// <summary>Fired when that fade is complete. The slot then interrupts its mechanic.</summary>
public sealed record EnviroMechanicInterruptFade;

/// <summary>Fired by the graph node that loads a mechanic, when its assets have loaded.</summary>
public sealed record EnviroMechanicLoadedSignal(EnviroMechanicType Type);

/// <summary>Fired before the queued mechanic starts.</summary>
public sealed record EnviroMechanicReady(EnviroMechanicType Type);

public sealed record EnviroMechanicCleanedUp;

/// <summary>Fired when a mechanic has placed its actor.</summary>
public sealed record EnviroActorSpawned(Vector3 SpawnPosition);

/// <summary>Fired before the enviro is loaded for the fights of a nest.</summary>
public sealed record NestFightStarted;

public sealed record ToggleEnviroLightSignal(bool Enabled);

public sealed record ToggleARMode(bool ARActive);

/// <summary>Sets the target that an arrow points to in AR while it is out of view.</summary>
public sealed record SetARTarget(Transform Target);

/// <param name="Target">Null removes any target.</param>
public sealed record ClearARTarget(Transform? Target = null);
