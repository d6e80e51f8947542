namespace MorvaneWorld.Graphs;

/// <summary>
/// A node that can be the current node. It starts its work in <see cref="EnterNode"/>, and calls <see cref="MoveOn"/> when done.
/// </summary>
public abstract class TraversableNode : Node, ITraversableNode
{
    protected TraversableNode() => Waits = new Waits(this);

    /// <summary>Everything the node waits for. Cancelled when the node is left, for whatever reason.</summary>
    public Waits Waits { get; }

    public abstract NodePort GetNextOutputPort();

    public abstract void EnterNode();

    internal override void EndWaits()
    {
        Waits.Clear();
        base.EndWaits();
    }

    /// <summary>Has no effect unless this is the current node, so that a late callback cannot move the graph on.</summary>
    protected void MoveOn()
    {
        if (Graph.CurrentNode == this)
            Graph.GoToTheNextNode();
    }
}

/// <summary>A traversable node with one output port.</summary>
public abstract class StepNode : TraversableNode
{
    protected StepNode() => FollowingNode = AddPort(NodePort.FollowingNode);

    public NodePort FollowingNode { get; }

    public sealed override NodePort GetNextOutputPort() => FollowingNode;
}
