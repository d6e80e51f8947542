namespace MorvaneWorld.GlobalSignals;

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

/// <summary>The scene of an encounter is being loaded; the map still shows.</summary>
public sealed record EnviroEntering;

/// <summary>The scene of an encounter stands and is all there is to see.</summary>
public sealed record EnviroReady;

/// <summary>The encounter is over and its scene gone.</summary>
public sealed record EnviroUnloaded(EnviroMechanicType MechanicType = EnviroMechanicType.Unspecified);
