namespace MorvaneWorld.Graphs;

public interface INodeSwitcher
{
    /// <summary>Runs the actions among the connected nodes, and returns the next current node.</summary>
    Node? GetToTheNextNode(IReadOnlyList<Node> connectedNodes);
}

/// <summary>Actions run in the order of connection. An end node takes precedence over other nodes.</summary>
public sealed class NodeSwitcher : INodeSwitcher
{
    public Node? GetToTheNextNode(IReadOnlyList<Node> connectedNodes)
    {
        Node? next = null;
        foreach (var node in connectedNodes)
        {
            if (node is IActionNode action)
                action.TriggerAction();
            else if (node is not ITriggerNode && next is not EndGraphNode)
                next = node;
        }

        return next;
    }
}
