namespace MorvaneWorld.Enviro;

public sealed record EnviroMechanicStarted(EnviroMechanicType Type, bool IsEpic, bool ShouldPlayMusic);

public sealed record EnviroMechanicEnded(EnviroMechanicType Type);

/// <summary>Fired when a mechanic was interrupted. Contains its type.</summary>
public sealed record EnviroMechanicInterrupted(Type MechanicType);

/// <summary>Fired when the scene of an encounter has loaded.</summary>
public sealed record BackgroundLoaded;

public sealed record BackgroundUnloaded;

/// <summary>Fired when a scene with its own camera is displayed.</summary>
public sealed record ARSceneLoaded(Engine.Drawing.Camera SceneCamera);

public sealed record ARSceneUnloaded;
