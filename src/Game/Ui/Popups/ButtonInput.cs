namespace MorvaneWorld.Ui;

/// <summary>Base of components that decide what presses the button on the same object, depending on how long it has been visible.</summary>
public abstract class ButtonInput : Component
{
    protected Button Button { get; private set; } = null!;

    protected VisibleTime Visible { get; } = new();

    protected virtual bool IsVisible => UserInterface.IsShown((RectTransform)Transform, out var alpha) && alpha > 0;

    protected override void OnStarted() => Button = Object.Require<Button>();

    protected override void OnEnabled() => Visible.Restart();

    protected override void OnUpdate() => Visible.Update(IsVisible);
}
