namespace MorvaneWorld.Ui;

/// <summary>Lets <see cref="MainKey"/> press the button on the same object. Disable it if something would be lost by accident.</summary>
public sealed class PressedByMainKey : ButtonInput
{
    /// <summary>So many frames must show the button, however slow they are. Otherwise they count in full.</summary>
    private const int MinFrames = 3;

    /// <summary>Begins when nothing covers the button any more, such as the fade from black before a new scene.</summary>
    private float readableSeconds;

    /// <summary>
    /// Earlier presses are ignored, because they were meant for what was there before. Longer for a button that appears after lines, which the
    /// same keys skip.
    /// </summary>
    public float ReadingTime { get; set; } = PointerInput.ReactionTime;

    /// <summary>
    /// Whether an earlier press restarts the <see cref="ReadingTime"/>, so that nobody who skips lines quickly presses the button, too.
    /// </summary>
    public bool WaitsForPause { get; set; }

    /// <summary>Ends an animation at once, which the key does first. Returns false if there is none.</summary>
    public Func<bool>? FinishAnimation { get; set; }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        readableSeconds = 0;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var isReadable = VisibleSeconds > 0 && (readableSeconds > 0 || Shortcut.IsInFront(Button));
        readableSeconds = isReadable ? readableSeconds + Math.Min((float)Host.Current.Clock.Elapsed, ReadingTime / MinFrames) : 0;
        if (readableSeconds < ReadingTime)
        {
            if (WaitsForPause && MainKey.IsPressed)
                readableSeconds = 0;
            return;
        }

        if (MainKey.IsPressed && Shortcut.IsInFront(Button) && FinishAnimation?.Invoke() == true)
            MainKey.MarkHandled();
        MainKey.Press(Button);
    }
}
