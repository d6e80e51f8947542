using MorvaneWorld.Poi;
using MorvaneWorld.Protocol;
using MorvaneWorld.Story;

namespace MorvaneWorld.Graphs;

/// <summary>What a graph knows of the encounter it belongs to. The graphs of a chain, and their sub-graphs, share one.</summary>
public sealed record EncounterContext
{
    public Vector3 OnMapStartPosition { get; init; }

    /// <summary>The view on the map that was tapped.</summary>
    public Transform? LookAt { get; init; }

    public IReadOnlyList<IPoiInstance> InjectedPOIs { get; init; } = [];

    public NestInstance? NestInstance { get; init; }

    public int QuestNodeId { get; init; }

    public long QuestNodeInstanceId { get; init; }

    /// <summary>The result of the previous graph of the chain.</summary>
    public IResult? PreviousResult { get; init; }
}

/// <summary>The graph of an encounter. The facts that it writes count only once the server has accepted its quest end.</summary>
public sealed class BehaviourGraph : TraversableGraph, IFactBasedGraph, IInterruptableGraph
{
    private ChangesTrackingFactDatabase facts = null!;
    private bool sharesFacts;

    public EncounterContext Context { get; set; } = new();

    public IFactSink FactSink => facts;

    public IFactSource FactSource => facts;

    public override void BuildGraph(Container container)
    {
        facts = new ChangesTrackingFactDatabase(container.Resolve<IFactDatabaseModule>().FactSource);
        base.BuildGraph(container);
    }

    /// <summary>Stops every node and forgets the changed facts. The graph neither ends nor is cleaned up.</summary>
    public void Interrupt()
    {
        if (!sharesFacts)
            facts?.FactsToUpdate.Clear();
        InterruptNodes();
    }

    /// <summary>Makes this a sub-graph: its facts reach the server with the outer graph's end request.</summary>
    public void OverrideFactDb(BehaviourGraph outer) => (facts, sharesFacts) = (outer.facts, true);

    /// <summary>Holds a copy of every fact that the graph has read or written.</summary>
    public EndBGRequest CreateEndBehaviourGraphRequest(string endName) =>
        new(Context.QuestNodeInstanceId, endName, new Dictionary<int, int>(facts.FactsToUpdate));

    /// <summary>The current node as a T, looked for in running sub-graphs too.</summary>
    public T? CurrentNodeOfType<T>()
        where T : class => CurrentNode as T ?? (CurrentNode as GraphRunnerNode)?.GraphToRun.CurrentNodeOfType<T>();

    /// <summary>Nothing outside moves a behaviour graph on, so staying would leave the player stuck.</summary>
    protected override void OnOpenPort(string message) => Fail(message);
}

public static class BehaviourNodes
{
    extension(Node node)
    {
        /// <summary>For nodes that only make sense in a behaviour graph.</summary>
        public BehaviourGraph Behaviour => (BehaviourGraph)node.Graph;
    }
}
