using MorvaneWorld.Enviro;

namespace MorvaneWorld.Graphs;

/// <summary>Shows a monster or character. It does not continue by itself: when the player leaves, the graph is interrupted.</summary>
public sealed class PresentationNode(Out<IPresentationData> subject) : BehaviourGraphEnviroMechanicNode
{
    protected override IEnviroMechanic BuildMechanic()
    {
        var data = subject.Value;
        if (data.Slug.Length == 0)
            data.Slug = Graph.Resolve<IIntStorage<Monster>>().Get(data.PoiInstanceType).Slug;
        return Graph.Container.Create<Presentation>(data);
    }

    /// <summary>A presentation only ends by itself if its model is missing.</summary>
    protected override void OnMechanicReady()
    {
        Waits.Subscribe<EnviroMechanicEnded>(() => Graph.Abort(GraphTexts.Failed));
        Slot.StartQueuedMechanic();
    }
}
