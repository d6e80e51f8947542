using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Investigations;

/// <summary>A timeline of the scene. It is started by one node of the graph.</summary>
public sealed class InvestigationAnimationEvent : Component
{
    private bool isRunning;

    /// <summary>Raised once per start, also if the timeline is missing or keeps its last frame.</summary>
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
