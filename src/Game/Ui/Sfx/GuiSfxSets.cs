namespace MorvaneWorld.Ui;

/// <summary>The sounds of one kind of touch: the click, and the finger's way down and up.</summary>
public sealed record TouchSounds(AudioEventTag[] Click, AudioEventTag[] Down, AudioEventTag[] Up)
{
    public static readonly TouchSounds None = new([], [], []);

    /// <summary>Only the click sounds.</summary>
    public static TouchSounds OnClick(params AudioEventTag[] tags) => new(tags, [], []);

    public AudioEventTag[] Of(PointerInputType input) => input switch
    {
        PointerInputType.Click => Click,
        PointerInputType.Down => Down,
        PointerInputType.Up => Up,
        _ => [],
    };
}

/// <summary>Which sounds the widgets of a group make. Each kind of set serves one kind of listener.</summary>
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

/// <param name="Back">The way back: for the click of a toggle that went off, and for the finger on one that is on.</param>
public sealed record GuiSfxToggle(int GroupId, TouchSounds OnPointer, TouchSounds Back, TouchSounds Disabled)
    : GuiSfxBase(GroupId, OnPointer)
{
    public override AudioEventTag[] GetAudioEventTags(GuiSfxListener listener, PointerInputType inputType, bool interactable)
    {
        if (listener is not GuiSfxToggleListener { AssociatedToggle: { } toggle })
            return [];
        if (!interactable)
            return Disabled.Of(inputType);
        // The click comes after the toggle has turned, the finger's other movements before.
        var goesOn = inputType == PointerInputType.Click ? toggle.IsOn : !toggle.IsOn;
        return (goesOn ? OnPointer : Back).Of(inputType);
    }
}

public sealed record GuiSfxSlot(int GroupId, TouchSounds OnPointer, TouchSounds Empty) : GuiSfxBase(GroupId, OnPointer)
{
    public override AudioEventTag[] GetAudioEventTags(GuiSfxListener listener, PointerInputType inputType, bool interactable) =>
        listener is GuiSfxSlotListener { AssociatedSlot: IGuiSfxToggle slot } ? (slot.IsToggled ? OnPointer : Empty).Of(inputType) : [];
}

/// <param name="Selected">Of a slot that is about to be selected.</param>
public sealed record GuiSfxPrepSlot(int GroupId, TouchSounds OnPointer, TouchSounds Faded, TouchSounds Selected)
    : GuiSfxBase(GroupId, OnPointer)
{
    public override AudioEventTag[] GetAudioEventTags(GuiSfxListener listener, PointerInputType inputType, bool interactable) =>
        listener is GuiSfxPrepSlotListener { AssociatedSlot: { } slot }
            ? (slot.IsFaded ? Faded : slot.IsSelected ? OnPointer : Selected).Of(inputType)
            : [];
}
