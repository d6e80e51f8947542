namespace MorvaneWorld.Ui;

/// <summary>Lets <see cref="MainKey"/> press the button on the same object. Disable it if something would be lost by accident.</summary>
public sealed class PressedByMainKey : ButtonInput
{
    /// <summary>The usual reading time, while <see cref="IgnoreOnce"/> replaces it.</summary>
    private float? usualTime;

    /// <summary>
    /// Earlier presses are ignored, because they were meant for what was there before. Longer for a button that appears after lines, which the
    /// same keys skip.
    /// </summary>
    public float ReadingTime
    {
        get => Visible.Needed;
        set => Visible.Needed = value;
    }

    /// <summary>Ends an animation at once, which the key does first. Returns false if there is none.</summary>
    public Func<bool>? FinishAnimation { get; set; }

    /// <summary>The time begins when nothing covers the button any more, such as the fade from black before a new scene.</summary>
    protected override bool IsVisible => base.IsVisible && (Visible.IsRunning || Shortcut.IsInFront(Button));

    /// <summary>Begins another reading time, which replaces the usual one until it is over or the button is hidden.</summary>
    public void IgnoreOnce(float seconds)
    {
        usualTime ??= ReadingTime;
        ReadingTime = seconds;
        Visible.Restart();
    }

    protected override void OnUpdate()
    {
        var wasVisible = Visible.IsRunning;
        base.OnUpdate();
        var isHidden = wasVisible && !Visible.IsRunning;
        if (usualTime is { } usual && (Visible.IsEnough || isHidden))
        {
            usualTime = null;
            ReadingTime = usual;
        }

        if (!Visible.IsEnough)
            return;
        if (MainKey.IsPressed && Shortcut.IsInFront(Button) && FinishAnimation?.Invoke() == true)
            MainKey.MarkHandled();
        MainKey.Press(Button);
    }
}
