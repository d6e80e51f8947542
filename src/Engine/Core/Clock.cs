namespace MorvaneWorld.Engine;

/// <summary>
/// The clocks of a running game. Game time is scaled by <see cref="TimeScale"/>, the others are not. All of them stop while the window is
/// minimised or hidden.
/// </summary>
public sealed class Clock(ITimeSource source)
{
    /// <summary>One frame never counts for more than this, so that a long one jumps over nothing important.</summary>
    public const float LongestFrame = 0.1f;

    /// <summary>Length of a fixed tick, and of a physics step.</summary>
    public const float FixedStep = 0.02f;

    private double lastFrame = source.Seconds;
    private double awaySince = double.NaN;
    private double timeAway = source.Seconds;
    private bool firstAfterReturn = true;

    public float TimeScale { get; set; } = 1f;

    public int FrameNumber { get; private set; }

    /// <summary>Sum of the scaled frames.</summary>
    public double GameTime { get; private set; }

    /// <summary>Length of this frame times <see cref="TimeScale"/>.</summary>
    public float FrameTime { get; private set; }

    /// <summary>Length of this frame, whatever the time scale.</summary>
    public float UnscaledFrameTime { get; private set; }

    /// <summary>Sum of the unscaled frames.</summary>
    public double ScreenTime { get; private set; }

    /// <summary>Seconds since the start without those spent away; moves within a frame too.</summary>
    public double RealTime => (IsAway ? awaySince : source.Seconds) - timeAway;

    public DateTimeOffset UtcNow => source.UtcNow;

    public bool IsAway => !double.IsNaN(awaySince);

    /// <summary>The length of the pass that just began, as the machine measured it. Fixed ticks are made of this.</summary>
    public double Elapsed { get; private set; }

    /// <summary>How long the game was away before it returned last.</summary>
    public double LastAbsence { get; private set; }

    internal void BeginPass()
    {
        var now = source.Seconds;
        Elapsed = Math.Max(0, now - lastFrame);
        lastFrame = now;
    }

    internal void BeginFrame()
    {
        UnscaledFrameTime = firstAfterReturn ? 0f : (float)Math.Min(Elapsed, LongestFrame);
        firstAfterReturn = false;
        FrameTime = UnscaledFrameTime * TimeScale;
        GameTime += FrameTime;
        ScreenTime += UnscaledFrameTime;
        FrameNumber++;
    }

    internal void Leave() => awaySince = source.Seconds;

    internal void Return()
    {
        LastAbsence = source.Seconds - awaySince;
        timeAway += LastAbsence;
        awaySince = double.NaN;
        firstAfterReturn = true;
    }
}
