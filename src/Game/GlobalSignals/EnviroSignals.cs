namespace MorvaneWorld.GlobalSignals;

/// <summary>The types of mechanics that an encounter can run. Flags, so that a filter can contain several.</summary>
[Flags]
public enum EnviroMechanicType
{
    Unspecified = 1,
    Presentation = 2,
    Dialog = 4,
    Fight = 8,
    Investigation = 16,
}

/// <summary>Fired when an encounter starts to load its scene. The map is still visible.</summary>
public sealed record EnviroEntering;

/// <summary>Fired when the scene of an encounter is loaded, and its mechanic can start.</summary>
public sealed record EnviroReady;

/// <summary>Fired when an encounter has ended and its scene was unloaded.</summary>
public sealed record EnviroUnloaded(EnviroMechanicType MechanicType = EnviroMechanicType.Unspecified);
