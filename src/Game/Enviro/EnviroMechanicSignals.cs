namespace MorvaneWorld.Enviro;

/// <summary>What an encounter consists of; several at once where a choice is described.</summary>
[Flags]
public enum EnviroMechanicType
{
    Unspecified = 1,
    Presentation = 2,
    Dialog = 4,
    Fight = 8,
    Investigation = 16,
}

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

/// <summary>The scene of an encounter is being loaded; the map still shows.</summary>
public sealed record EnviroEntering;

/// <summary>The scene of an encounter stands and is all there is to see.</summary>
public sealed record EnviroReady;

/// <summary>The encounter is over and its scene gone.</summary>
public sealed record EnviroUnloaded(EnviroMechanicType MechanicType = EnviroMechanicType.Unspecified);
