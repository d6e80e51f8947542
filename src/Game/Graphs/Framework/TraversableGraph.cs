namespace MorvaneWorld.Graphs;

/// <summary>A graph with one current node at a time. It runs from its start node to an end node, whose name is the exit.</summary>
public class TraversableGraph : BaseGraph
{
    private INodeSwitcher nodeSwitcher = null!;

    /// <summary>Raised when the current node has changed, except for the first node of a start or restart.</summary>
    public event Action<ITraversableNode>? NodeEnter;

    public event Action<ITraversableNode>? NodeExit;

    public bool IsRestarted { get; private set; }

    /// <summary>Null before the start and after an interruption. After the end it is the last node that was current.</summary>
    public ITraversableNode? CurrentNode { get; protected set; }

    public override void BuildGraph(Container container)
    {
        base.BuildGraph(container);
        nodeSwitcher = container.Resolve<INodeSwitcher>();
        IsRestarted = false;
    }

    /// <summary>For code outside of the graph that continues its current node. Nodes call their own <c>MoveOn</c>.</summary>
    public void GoToTheNextNode() => Guard(() =>
    {
        if (CurrentNode is not { } current)
            return;
        var port = current.GetNextOutputPort();
        var next = nodeSwitcher.GetToTheNextNode(port.Connections);
        // An action of the port may have stopped or redirected the graph.
        if (CurrentNode == current && (next is not null || !port.IsDeadEnd))
            SetCurrentNode(next);
    });

    public void SetCurrentNode(Node? node)
    {
        if (CurrentNode is { } previous)
        {
            (previous as TraversableNode)?.Waits.Clear();
            NodeExit?.Invoke(previous);
        }

        switch (node)
        {
            case EndGraphNode end:
                OnGraphEnd(end.Name, end.Result);
                break;
            case ITraversableNode traversable:
                CurrentNode = traversable;
                NodeEnter?.Invoke(traversable);
                if (CurrentNode == traversable && node is not RevisitNodeNode)
                    traversable.EnterNode();
                break;
            case null:
                OnOpenPort($"{CurrentNode} in {Name} graph doesn't have following node connected.");
                break;
            default:
                throw new NotSupportedException($"{node} is not supported in TraversableGraph.");
        }
    }

    public override void CleanUpGraph()
    {
        CurrentNode = null;
        base.CleanUpGraph();
    }

    protected internal override void InterruptNodes()
    {
        CurrentNode = null;
        base.InterruptNodes();
    }

    /// <summary>The current node does not change.</summary>
    protected virtual void OnOpenPort(string message) => Log.Error(message);

    protected override void OnGraphInitialized() => Enter(Nodes.OfType<StartGraphNode>().First());

    /// <summary>Skips steps that the player has already completed, without running actions or raising events.</summary>
    protected override void OnGraphRestarted()
    {
        IsRestarted = true;
        ITraversableNode node = Nodes.OfType<StartGraphNode>().First();
        var passed = new HashSet<ITraversableNode>();
        while (node is IRestartRedundantNode)
        {
            if (!passed.Add(node))
            {
                Fail($"the restart does not advance beyond {node}.");
                return;
            }

            node = node.GetNextOutputPort().Connections.OfType<ITraversableNode>().LastOrDefault() ?? node;
        }

        Enter(node);
    }

    private void Enter(ITraversableNode node)
    {
        CurrentNode = node;
        node.EnterNode();
    }
}
