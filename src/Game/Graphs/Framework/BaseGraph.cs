using System.Collections;

namespace MorvaneWorld.Graphs;

/// <summary>A running script: its nodes and their lifecycle (build, start, end, clean-up). The owner must clean it up.</summary>
public abstract class BaseGraph
{
    private readonly List<Node> nodes = [];
    private Action<string, IResult?>? graphEnd;
    private Action<string, IResult?>? oneTimeGraphEnd;
    private Routine? starting;

    /// <summary>
    /// Raised when the graph has stopped and cannot continue. The owner should end everything it started. Passes the text key of a message
    /// for the player, or null.
    /// </summary>
    public event Action<string>? Failed;

    public string Name { get; init; } = "";

    /// <summary>In the order of the script.</summary>
    public IReadOnlyList<Node> Nodes => nodes;

    /// <summary>All addresses, text keys and monsters that the script refers to.</summary>
    public List<GraphReference> References { get; } = [];

    public Container Container { get; private set; } = null!;

    public SignalBus Signals => Container.Signals;

    public T Resolve<T>() => Container.Resolve<T>();

    public virtual void BuildGraph(Container container)
    {
        Container = container;
        foreach (var node in nodes)
        {
            container.Inject(node);
            (node as IInjectableNode)?.Build(container);
        }
    }

    /// <summary>Returns immediately. The first node is entered in a later frame, after the nodes' assets were loaded.</summary>
    public void StartGraph() => Begin(OnGraphInitialized);

    /// <summary>Runs the same copy again without rebuilding it. Interrupt it first.</summary>
    public void RestartGraph() => Begin(OnGraphRestarted);

    public void AddOnGraphEndAction(Action<string, IResult?> action) => graphEnd += action;

    public void RemoveOnGraphEndAction(Action<string, IResult?> action) => graphEnd -= action;

    /// <summary>Adds a callback for the next end only. It is called before the others.</summary>
    public void AddOneTimerOnGraphEndAction(Action<string, IResult?> action) => oneTimeGraphEnd += action;

    public virtual void OnGraphEnd(string exitName, IResult? result)
    {
        var once = oneTimeGraphEnd;
        oneTimeGraphEnd = null;
        once?.Invoke(exitName, result);
        graphEnd?.Invoke(exitName, result);
    }

    public virtual void CleanUpGraph()
    {
        graphEnd = null;
        oneTimeGraphEnd = null;
        Failed = null;
        StopNodes<ICleanableNode>(node => node.CleanUp());
    }

    /// <summary>Runs code of a node. An exception fails the graph.</summary>
    public void Guard(Action work)
    {
        try
        {
            work();
        }
        catch (Exception exception)
        {
            Fail(exception);
        }
    }

    public void Fail(Exception exception)
    {
        Log.Exception(exception, $"graph {Name}");
        Abort(GraphTexts.Failed);
    }

    public void Fail(string reason)
    {
        Log.Error($"Graph {Name}: {reason}");
        Abort(GraphTexts.Failed);
    }

    /// <summary>Stops the graph for an expected reason, such as a rejection by the server.</summary>
    public void Abort(string messageTerm)
    {
        InterruptNodes();
        Failed?.Invoke(messageTerm);
    }

    public override string ToString() => Name;

    internal void Add(Node node) => nodes.Add(node);

    /// <summary>Cancels a pending start and everything that nodes are waiting for.</summary>
    protected internal virtual void InterruptNodes() => StopNodes<IInterruptableNode>(node => node.Interrupt());

    protected abstract void OnGraphInitialized();

    protected abstract void OnGraphRestarted();

    private void Begin(Action enterFirstNode)
    {
        starting?.Stop();
        // Stores the routine before it does any work, because nodes can stop it while they are initialised.
        starting = RoutineRunner.PlayRoutine(WhenLoaded(enterFirstNode));
        Guard(InitializeNodes);
    }

    private void InitializeNodes()
    {
        foreach (var node in nodes.OfType<IInitializableNode>().TakeWhile(_ => starting is { IsDone: false }))
            node.Initialize();
    }

    /// <summary>Waits only for assets that this graph loads. The map loads models all the time, which must not delay a graph.</summary>
    private IEnumerator WhenLoaded(Action enterFirstNode)
    {
        do
            yield return null;
        while (nodes.Exists(node => node.Lasting.IsLoading));
        Guard(enterFirstNode);
    }

    /// <summary>An exception in one node must not keep the others from being stopped.</summary>
    private void StopNodes<TRole>(Action<TRole> stop)
    {
        starting?.Stop();
        if (Container is null)
            return;
        foreach (var node in nodes)
        {
            try
            {
                node.EndWaits();
                if (node is TRole role)
                    stop(role);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{node} of graph {Name}");
            }
        }
    }
}
