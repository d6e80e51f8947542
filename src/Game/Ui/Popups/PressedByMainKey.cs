namespace MorvaneWorld.Ui;

/// <summary>Lets <see cref="MainKey"/> press the button on the same object. Disable it if something would be lost by accident.</summary>
public sealed class PressedByMainKey : ButtonInput
{
    /// <summary>
    /// Earlier presses are ignored, because they were meant for what was there before. Longer for a button that appears after lines, which the
    /// same keys skip.
    /// </summary>
    public float ReadingTime { get; set; } = PointerInput.ReactionTime;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (VisibleSeconds >= ReadingTime)
            MainKey.Press(Button);
    }
}
