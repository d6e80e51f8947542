namespace MorvaneWorld.Graphs;

/// <summary>A way out of a node: the actions that hang on it, and the node that takes the token next.</summary>
public sealed class NodePort(Node node, string name)
{
    public const string FollowingNode = "FollowingNode";

    private readonly List<Node> connections = [];

    public Node Node => node;

    public string Name => name;

    /// <summary>In the order of wiring.</summary>
    public IReadOnlyList<Node> Connections => connections;

    /// <summary>Leads nowhere on purpose: the token rests, and something outside the graph goes on.</summary>
    public bool IsDeadEnd { get; set; }

    public void Connect(Node next) => connections.Add(next);
}
