namespace MorvaneWorld.Ui;

/// <summary>The sounds for a click and for pressing and releasing the pointer.</summary>
public sealed record TouchSounds(AudioEventTag[] Click, AudioEventTag[] Down, AudioEventTag[] Up)
{
    public static readonly TouchSounds None = new([], [], []);

    /// <summary>Sounds for clicks only.</summary>
    public static TouchSounds OnClick(params AudioEventTag[] tags) => new(tags, [], []);

    public AudioEventTag[] Of(PointerInputType input) => input switch
    {
        PointerInputType.Click => Click,
        PointerInputType.Down => Down,
        PointerInputType.Up => Up,
        _ => [],
    };
}

/// <summary>The sounds of a group of widgets. Derived types are for other kinds of listeners.</summary>
public record GuiSfxBase(int GroupId, TouchSounds OnPointer)
{
    public virtual AudioEventTag[] GetAudioEventTags(GuiSfxListener listener, PointerInputType inputType, bool interactable) =>
        OnPointer.Of(inputType);
}

public sealed record GuiSfxButton(int GroupId, TouchSounds OnPointer, TouchSounds Disabled) : GuiSfxBase(GroupId, OnPointer)
{
    public override AudioEventTag[] GetAudioEventTags(GuiSfxListener listener, PointerInputType inputType, bool interactable) =>
        listener is GuiSfxButtonListener ? (interactable ? OnPointer : Disabled).Of(inputType) : [];
}

/// <param name="Back">Sounds for switching the toggle off.</param>
public sealed record GuiSfxToggle(int GroupId, TouchSounds OnPointer, TouchSounds Back, TouchSounds Disabled)
    : GuiSfxBase(GroupId, OnPointer)
{
    public override AudioEventTag[] GetAudioEventTags(GuiSfxListener listener, PointerInputType inputType, bool interactable)
    {
        if (listener is not GuiSfxToggleListener { AssociatedToggle: { } toggle })
            return [];
        if (!interactable)
            return Disabled.Of(inputType);
        // The click event comes after the toggle has changed, the others before.
        var goesOn = inputType == PointerInputType.Click ? toggle.IsOn : !toggle.IsOn;
        return (goesOn ? OnPointer : Back).Of(inputType);
    }
}

public sealed record GuiSfxSlot(int GroupId, TouchSounds OnPointer, TouchSounds Empty) : GuiSfxBase(GroupId, OnPointer)
{
    public override AudioEventTag[] GetAudioEventTags(GuiSfxListener listener, PointerInputType inputType, bool interactable) =>
        listener is GuiSfxSlotListener { AssociatedSlot: IGuiSfxToggle slot } ? (slot.IsToggled ? OnPointer : Empty).Of(inputType) : [];
}

/// <param name="Selected">Sounds for a slot that is about to be selected.</param>
public sealed record GuiSfxPrepSlot(int GroupId, TouchSounds OnPointer, TouchSounds Faded, TouchSounds Selected)
    : GuiSfxBase(GroupId, OnPointer)
{
    public override AudioEventTag[] GetAudioEventTags(GuiSfxListener listener, PointerInputType inputType, bool interactable) =>
        listener is GuiSfxPrepSlotListener { AssociatedSlot: { } slot }
            ? (slot.IsFaded ? Faded : slot.IsSelected ? OnPointer : Selected).Of(inputType)
            : [];
}
