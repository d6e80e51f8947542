using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.Enviro;

/// <summary>
/// Something that is played off the map: a fight, a dialogue, an investigation, a presentation. A graph calls, in this
/// order: <see cref="Load"/>, <see cref="Prepare"/>, <see cref="Start"/> and, after its end, <see cref="Cleanup"/>.
/// </summary>
public interface IEnviroMechanic
{
    event Action? MechanicEnd;

    EnviroMechanicType Type { get; }

    bool ShouldPlayMusic { get; }

    bool IsEpic { get; }

    /// <summary>True while it is still loading or preparing.</summary>
    bool IsBusy { get; }

    void Load();

    /// <summary>Places the actors around <paramref name="startPosition"/>.</summary>
    void Prepare(Vector3 startPosition);

    void Start();

    /// <summary>Stops it and releases everything. May come at any time, even before <see cref="Load"/>; no clean-up follows.</summary>
    void Interrupt();

    void Cleanup();

    /// <summary>The screen starts to fade out; <see cref="Interrupt"/> follows when it is black.</summary>
    void ForceExitRequested();
}

/// <summary>A mechanic that is updated once per frame while it runs and the window has the focus.</summary>
public interface ITickableMechanic
{
    void Tick();
}

/// <summary>Is paused while the window has no focus.</summary>
public interface IPausable
{
    void Pause();

    void Resume();
}
