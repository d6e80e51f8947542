using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Graphs;

/// <summary>Data of the encounter that a graph belongs to. Shared by all graphs of a chain and their sub-graphs.</summary>
public sealed record EncounterContext
{
    public Vector3 OnMapStartPosition { get; init; }

    /// <summary>The map view that the player tapped.</summary>
    public Transform? LookAt { get; init; }

    public IReadOnlyList<IPoiInstance> InjectedPOIs { get; init; } = [];

    public NestInstance? NestInstance { get; init; }

    public int QuestNodeId { get; init; }

    public long QuestNodeInstanceId { get; init; }

    /// <summary>The result of the previous graph of the chain.</summary>
    public IResult? PreviousResult { get; init; }
}

/// <summary>The script of an encounter. Changed facts are saved only when the server has accepted the end of its quest step.</summary>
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

    /// <summary>Stops all nodes and discards changed facts. Neither ends the graph nor cleans it up.</summary>
    public void Interrupt()
    {
        if (!sharesFacts)
            facts?.FactsToUpdate.Clear();
        InterruptNodes();
    }

    /// <summary>Makes this a sub-graph. Its facts are sent to the server with the outer graph's end request.</summary>
    public void OverrideFactDb(BehaviourGraph outer)
    {
        facts = outer.facts;
        sharesFacts = true;
    }

    /// <summary>Contains a copy of every fact that the graph has read or written.</summary>
    public EndBGRequest CreateEndBehaviourGraphRequest(string endName) =>
        new(Context.QuestNodeInstanceId, endName, new Dictionary<int, int>(facts.FactsToUpdate));

    /// <summary>Returns the current node if it is of type T. Running sub-graphs are searched too.</summary>
    public T? CurrentNodeOfType<T>()
        where T : class => CurrentNode as T ?? (CurrentNode as GraphRunnerNode)?.GraphToRun.CurrentNodeOfType<T>();

    /// <summary>Nothing else continues a behaviour graph, so the player would be stuck.</summary>
    protected override void OnOpenPort(string message) => Fail(message);
}

public static class BehaviourNodes
{
    extension(Node node)
    {
        /// <summary>The behaviour graph of a node that can only be used in one.</summary>
        public BehaviourGraph Behaviour => (BehaviourGraph)node.Graph;
    }
}
