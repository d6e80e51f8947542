namespace MorvaneWorld.Ui;

/// <summary>Lets a key press the button on the same object, whenever a click could.</summary>
public sealed class PressedByKey(Key key) : ButtonInput
{
    protected override void OnUpdate()
    {
        base.OnUpdate();
        // As with the pointer, a press that was meant for what was there before has no effect.
        if (Visible.IsEnough)
            Shortcut.Press(Button, key);
    }
}
