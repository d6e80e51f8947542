namespace MorvaneWorld.Graphs;

/// <summary>An output port of a node: the actions attached to it, and the next node.</summary>
public sealed class NodePort(Node node, string name)
{
    public const string FollowingNode = "FollowingNode";

    private readonly List<Node> connections = [];

    public Node Node => node;

    public string Name => name;

    /// <summary>In the order in which they were connected.</summary>
    public IReadOnlyList<Node> Connections => connections;

    /// <summary>Intentionally not connected: the graph waits, and code outside of it continues.</summary>
    public bool IsDeadEnd { get; set; }

    public void Connect(Node next) => connections.Add(next);
}
