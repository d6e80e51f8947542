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
        visibleSeconds = IsVisible() ? visibleSeconds + Host.Current.Clock.UnscaledFrameTime : 0;
        if (visibleSeconds >= PointerInput.ReactionTime)
            MainKey.Press(button);
    }

    /// <summary>A disabled canvas hides its elements, which continue to be updated.</summary>
    private bool IsVisible()
    {
        for (var at = Object; at is not null; at = at.Parent)
        {
            if (at.GetComponent<UiCanvas>() is { Enabled: false })
                return false;
        }

        return true;
    }
}
