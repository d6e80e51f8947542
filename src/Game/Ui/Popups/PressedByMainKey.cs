namespace MorvaneWorld.Ui;

/// <summary>Lets <see cref="MainKey"/> press the button on the same object. Disable it if something would be lost by accident.</summary>
public sealed class PressedByMainKey : ButtonInput
{
    public PressedByMainKey() => Visible.Needed = VisibleTime.Reading;

    /// <summary>Ends an animation at once, which the key does first. Returns false if there is none.</summary>
    public Func<bool>? FinishAnimation { get; set; }

    /// <summary>The time begins when nothing covers the button any more, such as the fade from black before a new scene.</summary>
    protected override bool IsVisible => base.IsVisible && (Visible.IsRunning || Shortcut.IsInFront(Button));

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!Visible.IsEnough)
            return;
        if (MainKey.IsPressed && Shortcut.IsInFront(Button) && FinishAnimation?.Invoke() == true)
            MainKey.MarkHandled();
        MainKey.Press(Button);
    }
}
