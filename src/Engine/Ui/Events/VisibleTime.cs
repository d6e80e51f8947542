namespace MorvaneWorld.Engine.Ui;

/// <summary>How long the player has been able to see something. What they press too early was meant for what was there before.</summary>
public sealed class VisibleTime
{
    /// <summary>So many frames must show it, however slow they are. Otherwise they count in full.</summary>
    private const int MinFrames = 3;

    /// <summary>
    /// The frame that creates something is often slow, and the next one measures its length. Until then, the player sees the old picture.
    /// </summary>
    private const int FramesUntilSeen = 2;

    private int frames;

    /// <summary>In seconds.</summary>
    public float Needed { get; set; } = PointerInput.ReactionTime;

    public float Seconds { get; private set; }

    /// <summary>Whether it was visible in the last update, and nothing has restarted the time since.</summary>
    public bool IsRunning => frames > 0;

    /// <summary>Whether it can be pressed.</summary>
    public bool IsEnough => Seconds >= Needed;

    /// <summary>Something else appears, or the player has not read it yet.</summary>
    /// <param name="isDrawn">Whether the last frame has already shown it.</param>
    public void Restart(bool isDrawn = false)
    {
        frames = isDrawn ? 1 : 0;
        Seconds = 0;
    }

    /// <summary>To be called in every frame.</summary>
    public void Update(bool isVisible)
    {
        frames = isVisible ? frames + 1 : 0;
        Seconds = frames > FramesUntilSeen ? Seconds + Math.Min((float)Host.Current.Clock.Elapsed, Needed / MinFrames) : 0;
    }
}
