using MorvaneWorld.Graphs;

namespace MorvaneWorld.Content.Investigations;

/// <summary>The game's node switcher for scenes without a server: it passes over nodes that are marked as test-exclusive.</summary>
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
