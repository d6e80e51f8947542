using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace MorvaneWorld.Graphs;

/// <summary>
/// Wires a graph from top to bottom. It keeps the open ports: a step is connected to them and its own port becomes the open one;
/// an action hangs on them and leaves them open. Branches that do not end run together again. Features add verbs as extensions.
/// </summary>
public sealed class GraphBuilder
{
    private List<NodePort> open = [];

    /// <param name="recordsSources">Nodes remember the line that added them. Slow: for the checker.</param>
    public GraphBuilder(TraversableGraph graph, bool recordsSources = false)
    {
        (Graph, RecordsSources) = (graph, recordsSources);
        Then(new StartGraphNode());
    }

    public TraversableGraph Graph { get; }

    public bool RecordsSources { get; }

    /// <summary>False once every path has ended.</summary>
    public bool HasOpenPorts => open.Count > 0;

    /// <summary>Adds a node without connecting it: one that only offers values, or at which a path is begun from outside.</summary>
    public TNode Add<TNode>(TNode node)
        where TNode : Node
    {
        (node.Graph, node.Source) = (Graph, Source());
        Graph.Add(node);
        return node;
    }

    public GraphBuilder Then(StepNode node)
    {
        Fork(node);
        open = [node.FollowingNode];
        return this;
    }

    /// <summary>Adds a node with several ways out. No port is open afterwards: go on with <see cref="From"/>.</summary>
    public TNode Fork<TNode>(TNode node)
        where TNode : Node
    {
        Connect(Add(node));
        open = [];
        return node;
    }

    /// <summary>Wires a branch that begins at a port. What it leaves open joins the ports that were open before.</summary>
    public GraphBuilder From(NodePort port, Action? branch = null)
    {
        var before = open;
        open = [port];
        branch?.Invoke();
        open = [.. before, .. open];
        return this;
    }

    /// <summary>Hangs an action or a trigger on the open ports.</summary>
    public GraphBuilder Hang(Node node)
    {
        Connect(Add(node));
        return this;
    }

    /// <summary>An action of a line or two, named after the verb that adds it.</summary>
    public GraphBuilder Do(Action action, StageChange change = default, [CallerMemberName] string name = "") =>
        Hang(new ActionNode(_ => action()) { Name = name, StageChange = change });

    /// <summary>An action that fires a signal.</summary>
    public GraphBuilder Fire<TSignal>(TSignal signal, [CallerMemberName] string name = "") =>
        Do(() => Graph.Signals.SafeFire(signal), name: name);

    public void End(string exitName, Out<IResult?>? result = null) => Fork(new EndGraphNode(result) { Name = exitName });

    /// <summary>Ends the paths that have not ended yet, if there are any.</summary>
    public void EndIfOpen(string exitName)
    {
        if (open.Count > 0)
            End(exitName);
    }

    /// <summary>The path stops here on purpose, without ending the graph.</summary>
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

    /// <summary>A place to come back to with <see cref="GoTo"/>.</summary>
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

    /// <summary>Rests until something outside moves the graph on.</summary>
    public GraphBuilder Rest() => Then(new RevisitNodeNode());

    public GraphBuilder Await(params IObservable[] nodes) => Then(new WaitUntil(nodes, expectedValue: true));

    /// <summary>These actions fire whenever the token enters the step that was added last, from wherever it comes.</summary>
    public GraphBuilder OnEnter(Action actions) => On(new OnNodeEnterTriggerNode(LastStep()), actions);

    /// <summary>These actions fire whenever the token leaves the step that was added last, by whichever port.</summary>
    public GraphBuilder OnExit(Action actions) => On(new OnNodeExitTriggerNode(LastStep()), actions);

    /// <summary>Adds a trigger with the actions that it fires. The open ports stay as they are.</summary>
    public GraphBuilder On(BaseTriggerNode trigger, Action actions)
    {
        var before = open;
        From(Add(trigger).FollowingNode, actions);
        open = before;
        return this;
    }

    /// <summary>A number drawn once for each copy of the graph; the upper end is left out.</summary>
    public GraphValue RandomInt(int minValue, int maxValue)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(minValue, maxValue);
        var number = Out.Once(() => Host.Current.Chance.Range(minValue, maxValue));
        return new(_ => number.Value);
    }

    /// <summary>Tells the checker that the script relies on this address, term or monster.</summary>
    public string Needs(ReferenceKind kind, string value)
    {
        Graph.References.Add(new GraphReference(kind, value, Source()));
        return value;
    }

    private ITraversableNode LastStep() => Graph.Nodes.OfType<ITraversableNode>().Last();

    private void Connect(Node node) => open.ForEach(port => port.Connect(node));

    /// <summary>Verbs live in this assembly and scripts do not, so the first frame outside it is the script's line.</summary>
    private string Source()
    {
        if (!RecordsSources)
            return "";
        var frame = new StackTrace(fNeedFileInfo: true).GetFrames()
            .FirstOrDefault(frame => frame.GetFileName() is not null && frame.GetMethod()?.Module != typeof(GraphBuilder).Module);
        return frame is null ? "" : $"{Path.GetFileName(frame.GetFileName())}:{frame.GetFileLineNumber()}";
    }
}
