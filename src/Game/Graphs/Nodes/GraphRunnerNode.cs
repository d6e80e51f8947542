namespace MorvaneWorld.Graphs;

/// <summary>
/// Runs another behaviour graph as one step. It has an output port for each exit of that graph. The inner result is ignored.
/// </summary>
public sealed class GraphRunnerNode : TraversableNode, IInterruptableNode
{
    private string takenExitName = "";

    public GraphRunnerNode(BehaviourGraph graphToRun)
    {
        GraphToRun = graphToRun;
        Name = graphToRun.Name;
        foreach (var exit in graphToRun.Nodes.OfType<EndGraphNode>().Select(end => end.Name).Distinct())
            AddPort(exit);
    }

    public BehaviourGraph GraphToRun { get; }

    public NodePort Exit(string name) =>
        Ports.FirstOrDefault(port => port.Name == name) ?? throw new ArgumentException($"The graph {Name} has no exit \"{name}\".");

    /// <summary>Returns a value that the inner script provides with <c>g.Output</c>.</summary>
    public Out<T> Output<T>(string name) =>
        GraphToRun.Nodes.OfType<DataOutputNode<T>>().FirstOrDefault(output => output.Name == name)?.DataProvider
        ?? throw new ArgumentException($"The graph {Name} has no output \"{name}\" of type {typeof(T).Name}.");

    public override NodePort GetNextOutputPort() => Exit(takenExitName);

    public override void EnterNode()
    {
        GraphToRun.Context = this.Behaviour.Context;
        GraphToRun.BuildGraph(Graph.Container);
        GraphToRun.OverrideFactDb(this.Behaviour);
        GraphToRun.Failed += Graph.Abort;
        GraphToRun.AddOnGraphEndAction((exitName, _) =>
        {
            takenExitName = exitName;
            MoveOn();
        });
        Waits.OnEnd(GraphToRun.CleanUpGraph);
        GraphToRun.StartGraph();
    }

    public void Interrupt() => GraphToRun.Interrupt();
}

/// <summary>A value that a sub-graph provides to its outer graph.</summary>
public sealed class DataOutputNode<T>(Out<T> dataProvider) : Node
{
    public Out<T> DataProvider => dataProvider;
}
