using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace MorvaneWorld.Graphs;

/// <summary>
/// Builds a graph from top to bottom. It tracks the open ports: a new step is connected to them and its own port becomes the open one,
/// while an action is attached to them and leaves them open. Branches that do not end are merged. Features add their methods as extensions.
/// </summary>
public sealed class GraphBuilder
{
    private List<NodePort> open = [];

    /// <param name="recordsSources">Whether nodes store the script line that added them. Slow; used by the checker.</param>
    public GraphBuilder(TraversableGraph graph, bool recordsSources = false)
    {
        Graph = graph;
        RecordsSources = recordsSources;
        Then(new StartGraphNode());
    }

    public TraversableGraph Graph { get; }

    public bool RecordsSources { get; }

    /// <summary>False when all paths have ended.</summary>
    public bool HasOpenPorts => open.Count > 0;

    /// <summary>Adds a node without connecting it, such as one that only provides values or whose path is started from outside.</summary>
    public TNode Add<TNode>(TNode node)
        where TNode : Node
    {
        node.Graph = Graph;
        node.Source = Source();
        Graph.Add(node);
        return node;
    }

    public GraphBuilder Then(StepNode node)
    {
        Fork(node);
        open = [node.FollowingNode];
        return this;
    }

    /// <summary>Adds a node with several output ports. No port is open afterwards; continue with <see cref="From"/>.</summary>
    public TNode Fork<TNode>(TNode node)
        where TNode : Node
    {
        Connect(Add(node));
        open = [];
        return node;
    }

    /// <summary>Builds a branch that starts at a port. Its open ports are added to the ports that were open before.</summary>
    public GraphBuilder From(NodePort port, Action? branch = null)
    {
        var before = open;
        open = [port];
        branch?.Invoke();
        open = [.. before, .. open];
        return this;
    }

    /// <summary>Attaches an action or trigger to the open ports.</summary>
    public GraphBuilder Attach(Node node)
    {
        Connect(Add(node));
        return this;
    }

    /// <summary>Adds a short action, named after the calling builder method.</summary>
    public GraphBuilder Do(Action action, StageChange change = default, [CallerMemberName] string name = "") =>
        Attach(new ActionNode(_ => action()) { Name = name, StageChange = change });

    /// <summary>Adds an action that fires a signal.</summary>
    public GraphBuilder Fire<TSignal>(TSignal signal, [CallerMemberName] string name = "") =>
        Do(() => Graph.Signals.SafeFire(signal), name: name);

    public void End(string exitName, Out<IResult?>? result = null) => Fork(new EndGraphNode(result) { Name = exitName });

    /// <summary>Ends all paths that are still open.</summary>
    public void EndIfOpen(string exitName)
    {
        if (open.Count > 0)
            End(exitName);
    }

    /// <summary>Intentionally stops the path without ending the graph.</summary>
    public void Stop()
    {
        open.ForEach(port => port.IsDeadEnd = true);
        open = [];
    }

    public GraphBuilder If(IValueChecker condition, Action then, Action? otherwise = null)
    {
        var branch = Fork(new BranchingNode(condition));
        return From(branch.WhenTrueNode, then).From(branch.WhenFalseNode, otherwise);
    }

    /// <summary>Adds a jump target for <see cref="GoTo"/>.</summary>
    public MarkNode Mark()
    {
        var mark = new MarkNode();
        Then(mark);
        return mark;
    }

    public void GoTo(Node node)
    {
        Connect(node);
        open = [];
    }

    /// <summary>Waits until code outside the graph continues it.</summary>
    public GraphBuilder Wait() => Then(new RevisitNodeNode());

    public GraphBuilder Await(params IObservable[] nodes) => Then(new WaitUntil(nodes, expectedValue: true));

    /// <summary>Runs these actions whenever the last added step is entered, from any node.</summary>
    public GraphBuilder OnEnter(Action actions) => On(new OnNodeEnterTriggerNode(LastStep()), actions);

    /// <summary>Runs these actions whenever the last added step is left, through any port.</summary>
    public GraphBuilder OnExit(Action actions) => On(new OnNodeExitTriggerNode(LastStep()), actions);

    /// <summary>Adds a trigger with its actions. Open ports do not change.</summary>
    public GraphBuilder On(BaseTriggerNode trigger, Action actions)
    {
        var before = open;
        From(Add(trigger).FollowingNode, actions);
        open = before;
        return this;
    }

    /// <summary>A random number chosen once per copy of the graph. The maximum is exclusive.</summary>
    public GraphValue RandomInt(int minValue, int maxValue)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(minValue, maxValue);
        var number = Out.Once(() => Host.Current.Chance.Range(minValue, maxValue));
        return new(_ => number.Value);
    }

    /// <summary>Tells the checker that the script refers to this address, text key or monster.</summary>
    public string Needs(ReferenceKind kind, string value)
    {
        Graph.References.Add(new GraphReference(kind, value, Source()));
        return value;
    }

    private ITraversableNode LastStep() => Graph.Nodes.OfType<ITraversableNode>().Last();

    private void Connect(Node node) => open.ForEach(port => port.Connect(node));

    /// <summary>Builder methods are in this assembly and scripts are not, so the first frame outside of it is the script's line.</summary>
    private string Source()
    {
        if (!RecordsSources)
            return "";
        var frame = new StackTrace(fNeedFileInfo: true).GetFrames()
            .FirstOrDefault(frame => frame.GetFileName() is not null && frame.GetMethod()?.Module != typeof(GraphBuilder).Module);
        return frame is null ? "" : $"{Path.GetFileName(frame.GetFileName())}:{frame.GetFileLineNumber()}";
    }
}
