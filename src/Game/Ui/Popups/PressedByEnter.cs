namespace MorvaneWorld.Ui;

/// <summary>Lets Enter press the button on the same object.</summary>
public sealed class PressedByEnter : Component
{
    private Button button = null!;

    protected override void OnStarted() => button = Object.Require<Button>();

    protected override void OnUpdate() => EnterKey.Press(button);
}
