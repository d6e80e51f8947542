namespace MorvaneWorld.Ui;

/// <summary>Counts steps of a sixtieth of a second, so that what is defined in frames has the same speed at any frame rate.</summary>
public struct StepCounter
{
    /// <summary>Frame times are rounded, so a step may begin this much early.</summary>
    private const float Tolerance = 0.01f;

    private float rest;

    /// <summary>The length of the current frame in steps.</summary>
    public static float FrameLength => Host.Current.Clock.UnscaledFrameTime * 60f;

    /// <summary>Number of steps that end in this frame. Call once per frame.</summary>
    public int Next()
    {
        rest += FrameLength;
        var steps = (int)(rest + Tolerance);
        rest -= steps;
        return steps;
    }
}
