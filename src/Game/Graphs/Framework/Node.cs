namespace MorvaneWorld.Graphs;

/// <summary>
/// A node of a graph. Its capabilities are defined by the interfaces that it implements. Services are injected through <c>Construct</c>.
/// </summary>
public abstract class Node
{
    private readonly List<NodePort> ports = [];

    protected Node()
    {
        Name = GetType().Name;
        Lasting = new Waits(this);
    }

    public string Name { get; init; }

    public TraversableGraph Graph { get; internal set; } = null!;

    public IReadOnlyList<NodePort> Ports => ports;

    /// <summary>What this node requires of the screen and how it changes it. Used only by the checker.</summary>
    public StageChange StageChange { get; init; }

    /// <summary>File and line of the script that added the node. Set only for the checker.</summary>
    public string Source { get; internal set; } = "";

    /// <summary>Loads and subscriptions that stay active until the graph is interrupted or cleaned up.</summary>
    public Waits Lasting { get; }

    public override string ToString() => Name;

    internal virtual void EndWaits() => Lasting.Clear();

    protected NodePort AddPort(string name)
    {
        ports.Add(new NodePort(this, name));
        return ports[^1];
    }
}
