namespace MorvaneWorld.Graphs;

public interface INodeSwitcher
{
    /// <summary>Fires the actions among the nodes of a port, and picks the node that takes the token.</summary>
    Node? GetToTheNextNode(IReadOnlyList<Node> connectedNodes);
}

/// <summary>Actions fire in the order of wiring; an end node wins over any other.</summary>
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
