namespace MorvaneWorld.Ui;

/// <summary>Base of components that decide what presses the button on the same object, depending on how long it has been visible.</summary>
public abstract class ButtonInput : Component
{
    protected Button Button { get; private set; } = null!;

    protected float VisibleSeconds { get; private set; }

    protected override void OnStarted() => Button = Object.Require<Button>();

    protected override void OnEnabled() => VisibleSeconds = 0;

    protected override void OnUpdate() => VisibleSeconds = IsVisible() ? VisibleSeconds + Host.Current.Clock.UnscaledFrameTime : 0;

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
