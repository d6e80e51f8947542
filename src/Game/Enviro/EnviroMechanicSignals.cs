using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.Enviro;

public sealed record EnviroMechanicStarted(EnviroMechanicType Type, bool IsEpic, bool ShouldPlayMusic);

public sealed record EnviroMechanicEnded(EnviroMechanicType Type);

/// <summary>It ended before its end; the class of the mechanic.</summary>
public sealed record EnviroMechanicInterrupted(Type MechanicType);

/// <summary>The scene of an encounter stands.</summary>
public sealed record BackgroundLoaded;

public sealed record BackgroundUnloaded;

/// <summary>A scene with a camera of its own shows the world.</summary>
public sealed record ARSceneLoaded(Engine.Drawing.Camera SceneCamera);

public sealed record ARSceneUnloaded;
