namespace MorvaneWorld.Content.Look;

/// <summary>Controls of the same group have the same sounds.</summary>
public static class SoundGroups
{
    /// <summary>For controls whose action plays a sound.</summary>
    public const int None = -1;
    public const int Select = 0;
    public const int Button = 1;
    public const int Deselect = 2;
    public const int Toggle = 3;
    public const int Slot = 4;
    public const int PreparationSlot = 5;
    public const int Answer = 6;

    /// <summary>For buttons that act when they are pressed, not when they are released.</summary>
    public const int OnPress = 7;
}

public static partial class Widgets
{
    /// <summary>Adds the sounds of a group to a button.</summary>
    public static Button Heard(this Button button, int group = SoundGroups.Button) => Heard<GuiSfxButtonListener, Button>(button, group);

    /// <summary>Adds the sounds of an item slot, which is silent while it is empty.</summary>
    public static Button HeardAsSlot(this Button button) => Heard<GuiSfxSlotListener, Button>(button, SoundGroups.Slot);

    public static Toggle Heard(this Toggle toggle, int group = SoundGroups.Toggle) => Heard<GuiSfxToggleListener, Toggle>(toggle, group);

    private static T Heard<TListener, T>(T control, int group)
        where TListener : GuiSfxListener, new()
        where T : Control
    {
        (control.GetComponent<TListener>() ?? control.Object.Add<TListener>()).GroupId = group;
        return control;
    }
}
