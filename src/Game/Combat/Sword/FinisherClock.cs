namespace MorvaneWorld.Combat;

/// <summary>How far the finisher has come, in real seconds, and where it stood when the player tapped.</summary>
public sealed class FinisherClock(FinisherSettings settings)
{
    private float tappedAt;

    public float Progress { get; private set; }

    /// <summary>The tutorial nearly stops it.</summary>
    public float Speed { get; set; } = 1;

    public bool HasWindowOpened => Progress > WindowStart;

    public bool HasWindowClosed => Progress > WindowEnd;

    public bool IsOver => Progress >= settings.Duration + settings.EndOffsetDuration;

    /// <summary>Judged by the last tap: the brain decides two steps later, which at a low frame rate is half the window.</summary>
    public bool IsProperFinisher => tappedAt > WindowStart && tappedAt < WindowEnd;

    private float WindowStart => settings.Duration - settings.WindowDuration / 2;

    private float WindowEnd => settings.Duration + settings.WindowDuration / 2;

    public void Restart() => (Progress, tappedAt, Speed) = (0, 0, 1);

    public void Advance(float seconds) => Progress += Speed * seconds;

    public void Tap() => tappedAt = Progress;
}
