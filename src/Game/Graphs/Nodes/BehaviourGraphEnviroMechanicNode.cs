using System.Collections;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Graphs;

/// <summary>Loads, prepares and starts a mechanic in the enviro's slot, and continues when it has ended.</summary>
public abstract class BehaviourGraphEnviroMechanicNode : StepNode
{
    protected BehaviourGraphEnviroMechanicNode() => StageChange = new(
        Sets: StageState.SlotTaken, Clears: StageState.OnBlack, Needs: StageState.InEnviro, Forbids: StageState.SlotTaken);

    /// <summary>Created at each entry, because a mechanic can be used only once and a loop may enter this node again.</summary>
    public IEnviroMechanic EnviroMechanic { get; private set; } = null!;

    protected EnviroMechanicModule Slot => Graph.Resolve<EnviroMechanicModule>();

    public override void EnterNode()
    {
        EnviroMechanic = BuildMechanic();
        Slot.QueueMechanicForStart(EnviroMechanic);
        // The slot will interrupt the mechanic, but the graph is restarted or ended only later.
        Waits.Subscribe<EnviroExitRequested>(Waits.Clear);
        Waits.Run(LoadAndPrepare(), OnMechanicReady);
    }

    protected abstract IEnviroMechanic BuildMechanic();

    protected virtual void PrepareMechanic() => EnviroMechanic.Prepare(Graph.Resolve<IEnviroData>().StartPosition);

    protected virtual void OnMechanicReady()
    {
        // Uses the slot's signal instead of the mechanic's event. The next node may clear the slot, which must have handled the end first.
        Waits.Subscribe<EnviroMechanicEnded>(MoveOn);
        Slot.StartQueuedMechanic();
    }

    private IEnumerator LoadAndPrepare()
    {
        var assets = Graph.Resolve<IAddressablesManager>();
        var slot = Slot;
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
