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

/// <summary>The encounter is over and its scene gone.</summary>
public sealed record EnviroUnloaded;

/// <summary>A scene with a camera of its own shows the world.</summary>
public sealed record ARSceneLoaded(Engine.Drawing.Camera SceneCamera);

public sealed record ARSceneUnloaded;
