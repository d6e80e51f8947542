using MorvaneWorld.Graphs;

namespace MorvaneWorld.Content.Investigations;

/// <summary>A node switcher for scenes without a server. It skips nodes with <see cref="TestExclusiveAttribute"/>.</summary>
public sealed class TestNodeSwitcher : INodeSwitcher
{
    private readonly NodeSwitcher usual = new();

    public Node? GetToTheNextNode(IReadOnlyList<Node> connectedNodes)
    {
        var next = usual.GetToTheNextNode(connectedNodes);
        return next is ITraversableNode skipped && next.GetType().IsDefined(typeof(TestExclusiveAttribute), inherit: true)
            ? GetToTheNextNode(skipped.GetNextOutputPort().Connections)
            : next;
    }
}
