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
