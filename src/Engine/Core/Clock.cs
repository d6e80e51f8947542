namespace MorvaneWorld.Engine;

/// <summary>
/// The clocks of a running game. Game time is scaled by <see cref="TimeScale"/>, the others are not. All of them stop while the window is
/// minimised or hidden.
/// </summary>
public sealed class Clock(ITimeSource source)
{
    /// <summary>Maximum length of a frame. After a longer one, game time falls behind instead of jumping.</summary>
    public const float MaxFrameTime = 0.1f;

    /// <summary>Length of a fixed tick, and of a physics step.</summary>
    public const float FixedStep = 0.02f;

    private double lastFrame = source.Seconds;
    private double suspendedSince = double.NaN;
    private double suspendedTime = source.Seconds;
    private bool isFirstAfterResume = true;

    public float TimeScale { get; set; } = 1f;

    public int FrameNumber { get; private set; }

    /// <summary>Sum of the scaled frames.</summary>
    public double GameTime { get; private set; }

    /// <summary>Length of this frame, scaled by <see cref="TimeScale"/>.</summary>
    public float FrameTime { get; private set; }

    /// <summary>Length of this frame, not scaled.</summary>
    public float UnscaledFrameTime { get; private set; }

    /// <summary>Sum of the unscaled frames.</summary>
    public double ScreenTime { get; private set; }

    /// <summary>Seconds since the start, without the time while suspended. Also advances within a frame.</summary>
    public double RealTime => (IsSuspended ? suspendedSince : source.Seconds) - suspendedTime;

    public DateTimeOffset UtcNow => source.UtcNow;

    public bool IsSuspended => !double.IsNaN(suspendedSince);

    /// <summary>The measured length of this pass of the game loop, which determines the number of fixed ticks.</summary>
    public double Elapsed { get; private set; }

    /// <summary>How long the last suspension lasted.</summary>
    public double LastSuspension { get; private set; }

    internal void BeginPass()
    {
        var now = source.Seconds;
        Elapsed = Math.Max(0, now - lastFrame);
        lastFrame = now;
    }

    internal void BeginFrame()
    {
        UnscaledFrameTime = isFirstAfterResume ? 0f : (float)Math.Min(Elapsed, MaxFrameTime);
        isFirstAfterResume = false;
        FrameTime = UnscaledFrameTime * TimeScale;
        GameTime += FrameTime;
        ScreenTime += UnscaledFrameTime;
        FrameNumber++;
    }

    internal void Suspend() => suspendedSince = source.Seconds;

    internal void Resume()
    {
        LastSuspension = source.Seconds - suspendedSince;
        suspendedTime += LastSuspension;
        suspendedSince = double.NaN;
        isFirstAfterResume = true;
    }
}
