using MorvaneWorld.Graphs;

namespace MorvaneWorld.Investigations;

/// <summary>Where the path of a point begins. It can say something and offer responses, as any dialog node.</summary>
public sealed class InvestPointNode : Dialogues.DialogNode, IEntryNode
{
    /// <summary>Shown in the place of a speaker's name.</summary>
    public string NameTerm { get; init; } = "";

    public bool InitialActiveState { get; init; } = true;

    public bool ActiveState { get; set; }

    /// <summary>Its path has been followed to the end at least once.</summary>
    public bool WasExamined { get; set; }

    /// <summary>When none of its responses was on offer, it leaves by the first one.</summary>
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

/// <summary>Turns to a camera and keeps the player there. The node is its own signal.</summary>
public sealed class ForceInvestigationCameraNode(int cameraIndex) : Node, IActionNode
{
    public int CameraIndex => cameraIndex;

    public void TriggerAction() => Graph.Signals.SafeFire(this);
}

/// <summary>Ends the investigation. The node is its own signal.</summary>
public sealed class ForceInvestigationEndNode : Node, IActionNode
{
    public void TriggerAction() => Graph.Signals.SafeFire(this);
}

public sealed class EndOfPointInvestigationNode : Node, IActionNode
{
    public void TriggerAction() => (Graph as InvestigationGraph)?.EndOfPointInvestigation();
}

/// <summary>Decides when the end button shows.</summary>
public sealed class CanEndInvestigationNode(IValueChecker? condition) : Node
{
    public bool CheckEndCondition() => condition?.HasDesiredValue(Graph) ?? true;
}
