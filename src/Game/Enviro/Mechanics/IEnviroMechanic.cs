namespace MorvaneWorld.Enviro;

/// <summary>
/// An activity in a scene away from the map: a fight, a dialogue, an investigation or a presentation. A graph calls, in this order: <see
/// cref="Load"/>, <see cref="Prepare"/>, <see cref="Start"/> and, after its end, <see cref="Cleanup"/>.
/// </summary>
public interface IEnviroMechanic
{
    event Action? MechanicEnd;

    EnviroMechanicType Type { get; }

    bool ShouldPlayMusic { get; }

    bool IsEpic { get; }

    /// <summary>True while loading or preparing.</summary>
    bool IsBusy { get; }

    void Load();

    /// <summary>Places the actors around <paramref name="startPosition"/>.</summary>
    void Prepare(Vector3 startPosition);

    void Start();

    /// <summary>
    /// Stops the mechanic and releases everything. Can be called at any time, even before <see cref="Load"/>. <see cref="Cleanup"/> is not
    /// called afterwards.
    /// </summary>
    void Interrupt();

    void Cleanup();

    /// <summary>Called when the screen starts to fade out. <see cref="Interrupt"/> is called when it is black.</summary>
    void ForceExitRequested();
}

/// <summary>A mechanic that is updated once per frame while it is running and not paused.</summary>
public interface ITickableMechanic
{
    void Tick();
}

/// <summary>Can be paused, for example while the window is not focused. See <see cref="EnviroMechanicModule.IsPaused"/>.</summary>
public interface IPausable
{
    void Pause();

    void Resume();
}
