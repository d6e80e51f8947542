using MorvaneWorld.Graphs;

namespace MorvaneWorld.Investigations;

/// <summary>The first node of a point's path. Like other dialog nodes, it can show messages and offer responses.</summary>
public sealed class InvestPointNode : Dialogues.DialogNode, IEntryNode
{
    /// <summary>The localization term that is shown instead of a speaker's name.</summary>
    public string NameTerm { get; init; } = "";

    public bool InitialActiveState { get; init; } = true;

    public bool ActiveState { get; set; }

    /// <summary>Whether its path has been completed at least once.</summary>
    public bool WasExamined { get; set; }

    /// <summary>If no response was offered, continues at the port of the first response.</summary>
    public override NodePort GetNextOutputPort() =>
        base.GetNextOutputPort() is var port && port == FollowingNode && Responses.Count > 0 ? Ports[1] : port;
}

/// <summary>Plays a timeline of the scene.</summary>
public sealed class FireTimelineAnimationNode(bool waitForAnimationEnd) : StepNode
{
    private InvestigationAnimationEvent? animationEvent;

    public void SetOnSceneAnimationEvent(InvestigationAnimationEvent onScene) => animationEvent = onScene;

    public override void EnterNode()
    {
        var animation = animationEvent ?? throw new InvalidOperationException($"The scene has no animation \"{Name}\".");
        if (waitForAnimationEnd)
        {
            animation.AnimationEnded += MoveOn;
            Waits.OnEnd(() => animation.AnimationEnded -= MoveOn);
        }

        animation.StartAnimation();
        if (!waitForAnimationEnd)
            MoveOn();
    }
}

public sealed class PointToggleEnableNode(bool active, params InvestPointNode[] pointsToToggle) : Node, IActionNode
{
    public void TriggerAction()
    {
        foreach (var point in pointsToToggle)
            (Graph as InvestigationGraph)?.TogglePointActive(point, active);
    }
}

/// <summary>Selects a camera and prevents the player from leaving it. The node is also the signal that it fires.</summary>
public sealed class ForceInvestigationCameraNode(int cameraIndex) : Node, IActionNode
{
    public int CameraIndex => cameraIndex;

    public void TriggerAction() => Graph.Signals.SafeFire(this);
}

/// <summary>Ends the investigation. The node is also the signal that it fires.</summary>
public sealed class ForceInvestigationEndNode : Node, IActionNode
{
    public void TriggerAction() => Graph.Signals.SafeFire(this);
}

public sealed class EndOfPointInvestigationNode : Node, IActionNode
{
    public void TriggerAction() => (Graph as InvestigationGraph)?.EndOfPointInvestigation();
}

/// <summary>Defines when the end button is visible.</summary>
public sealed class CanEndInvestigationNode(IValueChecker? condition) : Node
{
    public bool CheckEndCondition() => condition?.HasDesiredValue(Graph) ?? true;
}
