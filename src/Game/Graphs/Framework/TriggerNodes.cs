namespace MorvaneWorld.Graphs;

/// <summary>Runs the actions on its port when an event occurs in its graph. Does not change the current node.</summary>
public abstract class BaseTriggerNode : Node, ITriggerNode, IInitializableNode
{
    protected BaseTriggerNode()
    {
        FollowingNode = AddPort(NodePort.FollowingNode);
        FollowingNode.IsDeadEnd = true;
    }

    public NodePort FollowingNode { get; }

    /// <summary>Subscribe here, and unsubscribe through <see cref="Node.Lasting"/>. Otherwise a restart would subscribe twice.</summary>
    public abstract void Initialize();

    protected void TriggerActions()
    {
        foreach (var action in FollowingNode.Connections.OfType<IActionNode>())
            action.TriggerAction();
    }
}

public sealed class OnNodeEnterTriggerNode(ITraversableNode watched) : BaseTriggerNode
{
    public override void Initialize()
    {
        Graph.NodeEnter += OnNode;
        Lasting.OnEnd(() => Graph.NodeEnter -= OnNode);
    }

    private void OnNode(ITraversableNode node)
    {
        if (node == watched)
            TriggerActions();
    }
}

public sealed class OnNodeExitTriggerNode(ITraversableNode watched) : BaseTriggerNode
{
    public override void Initialize()
    {
        Graph.NodeExit += OnNode;
        Lasting.OnEnd(() => Graph.NodeExit -= OnNode);
    }

    private void OnNode(ITraversableNode node)
    {
        if (node == watched)
            TriggerActions();
    }
}
