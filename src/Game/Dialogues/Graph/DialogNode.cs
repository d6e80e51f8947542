/*
 * Holds a line's messages and its responses, each with an output port and an optional condition.
 * The dialogue core shows what GetResponses returns; the selection comes back through the graph's
 * ResponseSelected event as an index, which GetNextOutputPort turns into a port. Add responses
 * before the node is entered, because EnterNode subscribes only if there are some.
 */
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Dialogues;

/// <summary>Shows messages and offers responses. The dialogue core decides when the graph continues.</summary>
public class DialogNode : TraversableNode, IDialogPart, ISubTimelineUser, ICleanableNode
{
    private readonly List<Response> responses = [];
    /// <summary>
    /// Runs parallel to the responses: one index must give a response, its condition and its port,
    /// so both lists may only grow together.
    /// </summary>
    private readonly List<(IValueChecker? Condition, NodePort Output)> choices = [];
    private int? selectedResponseIndex;

    public DialogNode() => FollowingNode = AddPort(NodePort.FollowingNode);

    /// <summary>Used if no response was offered.</summary>
    public NodePort FollowingNode { get; }

    public bool UseGlobalTags { get; init; }

    public IReadOnlyList<Response> Responses => responses;

    public IReadOnlyList<StatementComponent> MessageComponents { get; init; } = [new()];

    public bool GenderSpecificTimeline { get; init; }

    public string SequencePath { get; init; } = "";

    public string SubTimelineSequencePath { get; init; } = "";

    /// <returns>The port for this response.</returns>
    public NodePort AddResponse(Response response, IValueChecker? condition = null)
    {
        choices.Add((condition, AddPort($"Output_{responses.Count}")));
        responses.Add(response);
        return choices[^1].Output;
    }

    /// <summary>
    /// Hidden responses are left out here but still count in the selected index: if the second of
    /// three is hidden, picking the last one gives 2 and leads to Output_2.
    /// </summary>
    public IReadOnlyList<Response> GetResponses() => [.. responses.Where((_, i) => choices[i].Condition?.HasDesiredValue(Graph) ?? true)];

    public override NodePort GetNextOutputPort() => selectedResponseIndex is { } index ? choices[index].Output : FollowingNode;

    public override void EnterNode()
    {
        // A dialogue can return to this node.
        selectedResponseIndex = null;
        if (responses.Count == 0)
            return;
        var graph = (IDialogGraph)Graph;
        graph.ResponseSelected += OnResponseSelected;
        Waits.OnEnd(() => graph.ResponseSelected -= OnResponseSelected);
    }

    public void CleanUp() => selectedResponseIndex = null;

    private void OnResponseSelected(int index) => selectedResponseIndex = index;
}
