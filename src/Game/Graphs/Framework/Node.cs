namespace MorvaneWorld.Graphs;

/// <summary>One step of a graph. What it can do is said by the roles that it implements; services come through <c>Construct</c>.</summary>
public abstract class Node
{
    private readonly List<NodePort> ports = [];

    protected Node() => (Name, Lasting) = (GetType().Name, new Waits(this));

    public string Name { get; init; }

    public TraversableGraph Graph { get; internal set; } = null!;

    public IReadOnlyList<NodePort> Ports => ports;

    /// <summary>What passing this node needs of the screen and does to it. Only the checker reads it.</summary>
    public StageChange StageChange { get; init; }

    /// <summary>File and line of the script that added it; known only while the checker runs.</summary>
    public string Source { get; internal set; } = "";

    /// <summary>Loads and subscriptions that last until the graph is interrupted or cleaned up.</summary>
    public Waits Lasting { get; }

    public override string ToString() => Name;

    internal virtual void EndWaits() => Lasting.Clear();

    protected NodePort AddPort(string name)
    {
        ports.Add(new NodePort(this, name));
        return ports[^1];
    }
}
