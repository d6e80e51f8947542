namespace MorvaneWorld.Combat;

/// <summary>Progress of the finisher in real seconds, and its value when the player tapped.</summary>
public sealed class FinisherClock(FinisherSettings settings)
{
    private float tappedAt;

    public float Progress { get; private set; }

    /// <summary>Reduced almost to 0 by the tutorial.</summary>
    public float Speed { get; set; } = 1;

    public bool HasWindowOpened => Progress > WindowStart;

    public bool HasWindowClosed => Progress > WindowEnd;

    public bool IsOver => Progress >= settings.Duration + settings.EndOffsetDuration;

    /// <summary>
    /// Uses the time of the last tap: the brain evaluates it two steps later, which is half the window at a low frame rate.
    /// </summary>
    public bool IsProperFinisher => tappedAt > WindowStart && tappedAt < WindowEnd;

    private float WindowStart => settings.Duration - settings.WindowDuration / 2;

    private float WindowEnd => settings.Duration + settings.WindowDuration / 2;

    public void Restart()
    {
        Progress = 0;
        tappedAt = 0;
        Speed = 1;
    }

    public void Advance(float seconds) => Progress += Speed * seconds;

    public void Tap() => tappedAt = Progress;
}
