namespace MorvaneWorld.Ui;

/// <summary>Lets <see cref="MainKey"/> press the button on the same object. Disable it if something would be lost by accident.</summary>
public sealed class PressedByMainKey : ButtonInput
{
    protected override void OnUpdate()
    {
        base.OnUpdate();
        // As with the pointer, a press that was meant for what was there before has no effect.
        if (VisibleSeconds >= PointerInput.ReactionTime)
            MainKey.Press(Button);
    }
}
