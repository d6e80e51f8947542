namespace MorvaneWorld.Graphs;

/// <summary>A node that holds the token: it does its work in <see cref="EnterNode"/> and calls <see cref="MoveOn"/> when done.</summary>
public abstract class TraversableNode : Node, ITraversableNode
{
    protected TraversableNode() => Waits = new Waits(this);

    /// <summary>What the node waits for. All of it ends when the token leaves, however it leaves.</summary>
    public Waits Waits { get; }

    public abstract NodePort GetNextOutputPort();

    public abstract void EnterNode();

    internal override void EndWaits()
    {
        Waits.Clear();
        base.EndWaits();
    }

    /// <summary>Does nothing unless this node holds the token, so a late callback cannot move the graph.</summary>
    protected void MoveOn()
    {
        if (Graph.CurrentNode == this)
            Graph.GoToTheNextNode();
    }
}

/// <summary>A traversable node with one way out.</summary>
public abstract class StepNode : TraversableNode
{
    protected StepNode() => FollowingNode = AddPort(NodePort.FollowingNode);

    public NodePort FollowingNode { get; }

    public sealed override NodePort GetNextOutputPort() => FollowingNode;
}
