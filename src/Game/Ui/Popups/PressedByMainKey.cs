namespace MorvaneWorld.Ui;

/// <summary>Lets <see cref="MainKey"/> press the button on the same object. Disable it if something would be lost by accident.</summary>
public sealed class PressedByMainKey : Component
{
    private Button button = null!;
    private float visibleSeconds;

    protected override void OnStarted() => button = Object.Require<Button>();

    protected override void OnEnabled() => visibleSeconds = 0;

    protected override void OnUpdate()
    {
        // As with the pointer, a press that was meant for what was there before has no effect.
        var isShown = UserInterface.IsShown((RectTransform)Transform, out _);
        visibleSeconds = isShown ? visibleSeconds + Host.Current.Clock.UnscaledFrameTime : 0;
        if (visibleSeconds >= PointerInput.ReactionTime)
            MainKey.Press(button);
    }
}
