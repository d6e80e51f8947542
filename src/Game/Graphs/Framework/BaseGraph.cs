using System.Collections;
using MorvaneWorld.Core;

namespace MorvaneWorld.Graphs;

/// <summary>
/// One run of a script: its nodes and their life cycle (build, start, end, clean-up). A graph does not clean itself up; its
/// owner does.
/// </summary>
public abstract class BaseGraph
{
    private readonly List<Node> nodes = [];
    private Action<string, IResult?>? graphEnd;
    private Action<string, IResult?>? oneTimeGraphEnd;
    private Routine? starting;

    /// <summary>The graph has stopped and cannot go on; its owner should end whatever it began. Carries the term of a message.</summary>
    public event Action<string>? Failed;

    public string Name { get; init; } = "";

    /// <summary>In the order of the script.</summary>
    public IReadOnlyList<Node> Nodes => nodes;

    /// <summary>The addresses, terms and monsters that the script names.</summary>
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

    /// <summary>Returns at once; the first node is entered in a later frame, when the nodes' assets have arrived.</summary>
    public void StartGraph() => Begin(OnGraphInitialized);

    /// <summary>Runs the same copy again without building it anew. Interrupt it first.</summary>
    public void RestartGraph() => Begin(OnGraphRestarted);

    public void AddOnGraphEndAction(Action<string, IResult?> action) => graphEnd += action;

    public void RemoveOnGraphEndAction(Action<string, IResult?> action) => graphEnd -= action;

    /// <summary>Told at the next end only, before the other callbacks.</summary>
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
        (graphEnd, oneTimeGraphEnd, Failed) = (null, null, null);
        StopNodes<ICleanableNode>(node => node.CleanUp());
    }

    /// <summary>Runs a node's work; an exception fails the graph.</summary>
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

    /// <summary>Stops for a reason that is no fault of the program, such as a refusal of the server.</summary>
    public void Abort(string messageTerm)
    {
        InterruptNodes();
        Failed?.Invoke(messageTerm);
    }

    public override string ToString() => Name;

    internal void Add(Node node) => nodes.Add(node);

    /// <summary>Stops a start that is under way, and everything that the nodes wait for.</summary>
    protected internal virtual void InterruptNodes() => StopNodes<IInterruptableNode>(node => node.Interrupt());

    protected abstract void OnGraphInitialized();

    protected abstract void OnGraphRestarted();

    private void Begin(Action enterFirstNode)
    {
        starting?.Stop();
        // The routine's first part is empty, so that it can be stopped by whatever the nodes do while they initialise.
        starting = RoutineRunner.PlayRoutine(WhenLoaded(enterFirstNode));
        Guard(InitializeNodes);
    }

    private void InitializeNodes()
    {
        foreach (var node in nodes.OfType<IInitializableNode>().TakeWhile(_ => starting is { IsDone: false }))
            node.Initialize();
    }

    /// <summary>Waits for this graph's own loads only: the map loads models all the time, and a tap must not wait for them.</summary>
    private IEnumerator WhenLoaded(Action enterFirstNode)
    {
        do
            yield return null;
        while (nodes.Exists(node => node.Lasting.IsLoading));
        Guard(enterFirstNode);
    }

    /// <summary>A node that throws here must not keep the others from letting go.</summary>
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
