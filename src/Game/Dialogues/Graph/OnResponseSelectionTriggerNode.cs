using MorvaneWorld.Graphs;

namespace MorvaneWorld.Dialogues;

/// <summary>Triggers its actions when the player selects a certain response, before the dialogue continues.</summary>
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
