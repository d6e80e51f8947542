namespace MorvaneWorld.Ui;

/// <summary>How long the player has been able to see something. What they press too early was meant for what was there before.</summary>
public sealed class VisibleTime
{
    /// <summary>So many frames must show it, however slow they are. Otherwise they count in full.</summary>
    private const int MinFrames = 3;

    /// <summary>In seconds.</summary>
    public float Needed { get; set; } = PointerInput.ReactionTime;

    public float Seconds { get; private set; }

    /// <summary>Whether it can be pressed.</summary>
    public bool IsEnough => Seconds >= Needed;

    /// <summary>Something else appears, or the player has not read it yet.</summary>
    public void Restart() => Seconds = 0;

    /// <summary>To be called in every frame.</summary>
    public void Update(bool isVisible) =>
        Seconds = isVisible ? Seconds + Math.Min((float)Host.Current.Clock.Elapsed, Needed / MinFrames) : 0;
}
