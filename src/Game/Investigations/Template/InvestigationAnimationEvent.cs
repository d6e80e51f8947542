using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Investigations;

/// <summary>A timeline of the scene, which one node of the graph starts.</summary>
public sealed class InvestigationAnimationEvent : Component
{
    private bool isRunning;

    /// <summary>Raised once for each start, also for a timeline that holds its end or is missing.</summary>
    public event Action? AnimationEnded;

    public required FireTimelineAnimationNode ConnectedNode { get; init; }

    public required TimelineDirector Playable { get; init; }

    public void StartAnimation()
    {
        Playable.Stop();
        Playable.Play();
        isRunning = true;
    }

    public void SetPaused(bool isPaused)
    {
        if (isPaused)
            Playable.Pause();
        else if (Playable.State == DirectorState.Paused)
            Playable.Play();
    }

    protected override void OnCreated() => ConnectedNode.SetOnSceneAnimationEvent(this);

    protected override void OnLateUpdate()
    {
        if (!isRunning || (Playable.State != DirectorState.Stopped && Playable.Time < Playable.Duration))
            return;
        isRunning = false;
        AnimationEnded?.Invoke();
    }
}
