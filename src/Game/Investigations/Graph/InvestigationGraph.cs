using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Investigations;

/// <summary>The graph of an investigation. It has no start node: a click on a point starts a path at the point's node.</summary>
public sealed class InvestigationGraph : BaseDialogGraph
{
    public event Action<InvestPointNode, bool>? PointToggled;

    /// <summary>Raised when the path of the current point has ended.</summary>
    public event Action? PointInvestigationCompleted;

    /// <summary>Has no effect. <see cref="SetPathStart"/> is called afterwards.</summary>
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

    /// <summary>An end node ends the current path, not the investigation.</summary>
    public override void OnGraphEnd(string exitName, IResult? result)
    {
        EndOfPointInvestigation();
        base.OnGraphEnd(exitName, result);
    }

    /// <summary>Starting the graph only initializes its nodes.</summary>
    protected override void OnGraphInitialized()
    {
    }

    /// <summary>A path without a next node ends, so that the player can select other points.</summary>
    protected override void OnOpenPort(string message)
    {
        base.OnOpenPort(message);
        EndOfPointInvestigation();
    }
}
