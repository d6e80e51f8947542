/*
 * Base for mechanics that EnviroMechanicModule queues, starts and then cleans up or interrupts,
 * with End reporting completion through MechanicEnd.
 */
namespace MorvaneWorld.Enviro;

public abstract class EnviroMechanic : IEnviroMechanic
{
    public event Action? MechanicEnd;

    public abstract EnviroMechanicType Type { get; }

    public abstract bool ShouldPlayMusic { get; }

    public abstract bool IsEpic { get; }

    public virtual bool IsBusy { get; protected set; }

    public abstract void Load();

    public abstract void Prepare(Vector3 startPosition);

    public abstract void Start();

    public abstract void Cleanup();

    public abstract void Interrupt();

    public virtual void ForceExitRequested()
    {
    }

    /// <summary>
    /// May be called during Start; the module then announces the end after the start.
    /// </summary>
    public virtual void End() => MechanicEnd?.Invoke();
}
