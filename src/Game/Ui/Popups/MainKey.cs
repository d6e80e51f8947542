namespace MorvaneWorld.Ui;

/// <summary>Return and Space press the main button of whatever is in front, unless another control has the focus.</summary>
public static class MainKey
{
    public static bool IsPressed => Host.Current is { Ui.Focus.IsKeyboardFocus: false, Input: { TextHasFocus: false } input }
        && (input.IsPressed(Key.Return) || input.IsPressed(Key.Space));

    /// <summary>Presses the button if the key was pressed in this frame and nothing covers the button.</summary>
    public static void Press(Button button)
    {
        if (!IsPressed || !Shortcut.IsInFront(button))
            return;
        Shortcut.Click(button);
        MarkHandled();
    }

    /// <summary>One press has one effect, even if it opens or uncovers another main button.</summary>
    public static void MarkHandled()
    {
        Host.Current.Input.MarkHandled(Key.Return);
        Host.Current.Input.MarkHandled(Key.Space);
    }
}
