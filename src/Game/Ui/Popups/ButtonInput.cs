namespace MorvaneWorld.Ui;

/// <summary>Base of components that decide what presses the button on the same object, depending on how long it has been visible.</summary>
public abstract class ButtonInput : Component
{
    protected Button Button { get; private set; } = null!;

    protected float VisibleSeconds { get; private set; }

    protected override void OnStarted() => Button = Object.Require<Button>();

    protected override void OnEnabled() => VisibleSeconds = 0;

    protected override void OnUpdate()
    {
        var isShown = UserInterface.IsShown((RectTransform)Transform, out _);
        VisibleSeconds = isShown ? VisibleSeconds + Host.Current.Clock.UnscaledFrameTime : 0;
    }
}
