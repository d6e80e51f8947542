using MorvaneWorld.Data;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Graphs;

/// <summary>Shows a monster or a character. It never moves on: the player leaves, and that interrupts the graph.</summary>
public sealed class PresentationNode(Out<IPresentationData> subject) : BehaviourGraphEnviroMechanicNode
{
    protected override IEnviroMechanic BuildMechanic()
    {
        var data = subject.Value;
        if (data.Slug.Length == 0)
            data.Slug = Graph.Resolve<IIntStorage<Monster>>().Get(data.PoiInstanceType).Slug;
        return Graph.Container.Create<Presentation>(data);
    }

    /// <summary>A presentation that ends by itself has failed: its model is missing.</summary>
    protected override void OnMechanicReady()
    {
        Waits.Subscribe<EnviroMechanicEnded>(() => Graph.Abort(GraphTexts.Failed));
        Slot.StartQueuedMechanic();
    }
}
