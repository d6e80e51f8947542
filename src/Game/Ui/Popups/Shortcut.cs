namespace MorvaneWorld.Ui;

/// <summary>Keys that do what a click on a button does. Return and Space are handled by <see cref="MainKey"/>.</summary>
public static class Shortcut
{
    /// <summary>The number from 1 to 9 whose key was pressed in this frame.</summary>
    public static int? PressedNumber
    {
        get
        {
            for (var number = 1; number <= 9; number++)
            {
                if (IsPressed(KeyOf(number)))
                    return number;
            }

            return null;
        }
    }

    /// <summary>Whether the key was pressed in this frame, and neither for a text field nor together with Control or Alt.</summary>
    public static bool IsPressed(Key key) => Host.Current.Input is { TextHasFocus: false } input && input.IsPressed(key)
        && !input.IsHeld(Key.LeftControl) && !input.IsHeld(Key.RightControl) && !input.IsHeld(Key.LeftAlt) && !input.IsHeld(Key.RightAlt);

    /// <summary>Whether a click on the centre of the button would reach it.</summary>
    public static bool IsInFront(Button button)
    {
        var hits = new List<RectTransform>();
        Host.Current.Ui.HitTest(button.Rect.ScreenRect.Center, hits);
        return hits is [var front, ..] && front.Object.GetComponentInParents<Button>() == button;
    }

    /// <summary>Presses the button if the key was pressed in this frame and nothing covers the button.</summary>
    public static void Press(Button button, Key key)
    {
        if (!IsPressed(key) || !IsInFront(button))
            return;
        Click(button);
        Host.Current.Input.MarkHandled(key);
    }

    /// <summary>Does what a click on the button does, with its sounds.</summary>
    public static void Click(Button button)
    {
        var sounds = button.Object.GetComponent<GuiSfxListener>();
        if (button.PressByInput())
            sounds?.OnSubmit();
    }

    /// <summary>Plays the sounds of a click on the button.</summary>
    public static void PlaySound(Button button) => button.Object.GetComponent<GuiSfxListener>()?.OnSubmit();

    public static Key KeyOf(int number) => Key.D0 + number;
}
