using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Investigations;

/// <summary>The script of one investigation. It has no start: a click on a point begins a path at that point's node.</summary>
public sealed class InvestigationGraph : BaseDialogGraph
{
    public event Action<InvestPointNode, bool>? PointToggled;

    /// <summary>The current point's path is over.</summary>
    public event Action? PointInvestigationCompleted;

    /// <summary>Nothing to do: <see cref="SetPathStart"/> follows.</summary>
    public override void StartDialog()
    {
    }

    public void SetPathStart(InvestPointNode startNode) => Guard(() =>
    {
        startNode.CleanUp();
        SetCurrentNode(startNode);
    });

    public void EndOfPointInvestigation()
    {
        (CurrentNode as TraversableNode)?.Waits.Clear();
        CurrentNode = null;
        PointInvestigationCompleted?.Invoke();
    }

    public void TogglePointActive(InvestPointNode point, bool active) => PointToggled?.Invoke(point, active);

    public bool CanManuallyEnd() => Nodes.OfType<CanEndInvestigationNode>().FirstOrDefault()?.CheckEndCondition() ?? true;

    /// <summary>An end node ends the path, not the investigation.</summary>
    public override void OnGraphEnd(string exitName, IResult? result)
    {
        EndOfPointInvestigation();
        base.OnGraphEnd(exitName, result);
    }

    /// <summary>A start only initializes the nodes.</summary>
    protected override void OnGraphInitialized()
    {
    }

    /// <summary>The player gets the points back.</summary>
    protected override void OnOpenPort(string message)
    {
        base.OnOpenPort(message);
        EndOfPointInvestigation();
    }
}
