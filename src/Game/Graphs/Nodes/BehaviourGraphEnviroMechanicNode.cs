using System.Collections;
using MorvaneWorld.Enviro;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Graphs;

/// <summary>Puts a mechanic into the enviro's slot, loads, prepares and starts it, and moves on when it has ended.</summary>
public abstract class BehaviourGraphEnviroMechanicNode : StepNode
{
    protected BehaviourGraphEnviroMechanicNode() => StageChange = new(
        Sets: StageState.SlotTaken, Clears: StageState.OnBlack, Needs: StageState.InEnviro, Forbids: StageState.SlotTaken);

    /// <summary>A new one at each entry: a mechanic is used once, and a loop may come back here.</summary>
    public IEnviroMechanic EnviroMechanic { get; private set; } = null!;

    protected EnviroMechanicModule Slot => Graph.Resolve<EnviroMechanicModule>();

    public override void EnterNode()
    {
        EnviroMechanic = BuildMechanic();
        Slot.QueueMechanicForStart(EnviroMechanic);
        // The slot is about to interrupt the mechanic; the graph itself is restarted or ended only later.
        Waits.Subscribe<EnviroExitRequested>(Waits.Clear);
        Waits.Run(LoadAndPrepare(), OnMechanicReady);
    }

    protected abstract IEnviroMechanic BuildMechanic();

    protected virtual void PrepareMechanic() => EnviroMechanic.Prepare(Graph.Resolve<IEnviroData>().StartPosition);

    protected virtual void OnMechanicReady()
    {
        // The slot's signal, not the mechanic's event: the next node may empty the slot, which must have seen the end by then.
        Waits.Subscribe<EnviroMechanicEnded>(MoveOn);
        Slot.StartQueuedMechanic();
    }

    private IEnumerator LoadAndPrepare()
    {
        var (assets, slot) = (Graph.Resolve<IAddressablesManager>(), Slot);
        var isReady = Wait.Until(() => !assets.IsBusy && !EnviroMechanic.IsBusy && !slot.IsPaused);
        yield return null;
        EnviroMechanic.Load();
        yield return isReady;
        Graph.Signals.SafeFire(new EnviroMechanicLoadedSignal(EnviroMechanic.Type));
        yield return null;
        PrepareMechanic();
        yield return isReady;
        yield return null;
    }
}
