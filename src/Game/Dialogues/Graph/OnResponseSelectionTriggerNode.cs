using MorvaneWorld.Graphs;

namespace MorvaneWorld.Dialogues;

/// <summary>Fires its actions when one response of one node is chosen, before the conversation moves on.</summary>
public sealed class OnResponseSelectionTriggerNode(DialogNode precedingNode, int responseIndex) : BaseTriggerNode
{
    public override void Initialize()
    {
        var graph = (IDialogGraph)Graph;
        graph.ResponseSelected += OnResponseSelected;
        Lasting.OnEnd(() => graph.ResponseSelected -= OnResponseSelected);
    }

    private void OnResponseSelected(int index)
    {
        if (Graph.CurrentNode == precedingNode && index == responseIndex)
            TriggerActions();
    }
}
