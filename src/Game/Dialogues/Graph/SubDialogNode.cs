using MorvaneWorld.Graphs;

namespace MorvaneWorld.Dialogues;

/// <summary>A dialogue within a dialogue, with a port for each of its exits. It is started by the dialogue core.</summary>
public sealed class SubDialogNode : TraversableNode, IInjectableNode, ICleanableNode
{
    private string selectedExitName = "";

    public SubDialogNode(DialogGraph dialogSubGraph)
    {
        DialogSubGraph = dialogSubGraph;
        Name = dialogSubGraph.Name;
        foreach (var exit in dialogSubGraph.Nodes.OfType<EndGraphNode>().Select(end => end.Name).Distinct())
            AddPort(exit);
    }

    public DialogGraph DialogSubGraph { get; }

    public void Build(Container container)
    {
        DialogSubGraph.BuildGraph(container);
        DialogSubGraph.Failed += Graph.Abort;
    }

    public void SetDialogExit(string exitName) => selectedExitName = exitName;

    public NodePort Exit(string name) =>
        Ports.FirstOrDefault(port => port.Name == name) ?? throw new ArgumentException($"The dialogue {Name} has no exit \"{name}\".");

    public override NodePort GetNextOutputPort() => Exit(selectedExitName);

    public override void EnterNode()
    {
        var facts = (IFactBasedGraph)Graph;
        DialogSubGraph.InitializeGraphData(facts.FactSource, facts.FactSink);
        DialogSubGraph.StartPosition = (Graph as DialogGraph)?.StartPosition ?? default;
        // Prevents duplicate subscriptions when the dialogue returns to this node.
        Waits.OnEnd(DialogSubGraph.InterruptNodes);
    }

    public void CleanUp()
    {
        selectedExitName = "";
        DialogSubGraph.CleanUpGraph();
    }
}
