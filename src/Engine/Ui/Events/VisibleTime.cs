namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// How long the player has been able to see something. Presses that come too early were meant for what was there before: they are ignored for
/// a time, or until the player has paused for a third of it.
/// </summary>
public sealed class VisibleTime
{
    /// <summary>In seconds, for anything. Nobody reacts faster to something that appears where they have just clicked.</summary>
    public const float Shortest = 0.3f;

    /// <summary>For pages that are closed, lines, answers, and whatever Return and Space press.</summary>
    public const float Reading = 1.1f;

    /// <summary>For what is paid, used up, thrown away, left or chosen for good.</summary>
    public const float Deciding = 1.7f;

    /// <summary>So many frames must show it, however slow they are. Otherwise they count in full.</summary>
    private const int MinFrames = 3;

    /// <summary>
    /// The frame that creates something is often slow, and the next one measures its length. Until then, the player sees the old picture.
    /// </summary>
    private const int FramesUntilSeen = 2;

    private int frames;
    private bool isEnough;

    /// <summary>One of the times above.</summary>
    public float Needed { get; set; } = Shortest;

    public float Seconds { get; private set; }

    /// <summary>Whether it was visible in the last update, and nothing has restarted the time since.</summary>
    public bool IsRunning => frames > 0;

    /// <summary>Whether the player has moved the pointer there since it appeared. The shortest time is then enough.</summary>
    public bool IsAimed { get; set; }

    /// <summary>Whether it can be pressed.</summary>
    public bool IsEnough => isEnough || IsAimed && Seconds >= Shortest;

    /// <summary>Something else appears, or the player has not read it yet.</summary>
    /// <param name="isDrawn">Whether the last frame has already shown it.</param>
    public void Restart(bool isDrawn = false)
    {
        frames = isDrawn ? 1 : 0;
        Seconds = 0;
        isEnough = IsAimed = false;
    }

    /// <summary>To be called in every frame.</summary>
    public void Update(bool isVisible)
    {
        if (!isVisible)
            Restart();
        else if (++frames > FramesUntilSeen)
            Seconds += Math.Min((float)Host.Current.Clock.Elapsed, Needed / MinFrames);
        var pause = Math.Min(Seconds, Host.Current.Input.Pause);
        isEnough |= Seconds >= Needed || pause >= Math.Max(Needed / 3, Shortest);
    }
}
