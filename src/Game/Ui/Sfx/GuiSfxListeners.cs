namespace MorvaneWorld.Ui;

public enum PointerInputType
{
    Click = 0,
    Down = 1,
    Up = 2,
}

/// <param name="Interactable">Whether the widget does anything when it is touched.</param>
public sealed record PlayGuiSfxSignal(GuiSfxListener GuiSfxListener, PointerInputType InputType, bool Interactable);

/// <summary>
/// Lets a widget sound without code of its own: tells of every touch, and the sound set of its group chooses the sounds.
/// </summary>
public class GuiSfxListener : Component, IPointerClick, IPointerDown, IPointerUp
{
    private SignalBus? signalBus;

    /// <summary>Of widgets that sound alike.</summary>
    public int GroupId { get; set; }

    protected virtual bool IsInteractable => true;

    public void Construct(SignalBus bus) => signalBus = bus;

    public void OnPointerClick(PointerEvent pointer) => Tell(PointerInputType.Click);

    public void OnPointerDown(PointerEvent pointer) => Tell(PointerInputType.Down);

    public void OnPointerUp(PointerEvent pointer) => Tell(PointerInputType.Up);

    private void Tell(PointerInputType input) => signalBus?.Fire(new PlayGuiSfxSignal(this, input, IsInteractable));
}

public sealed class GuiSfxButtonListener : GuiSfxListener
{
    /// <summary>Answers in place of the button whether it can be pressed.</summary>
    public bool? OverriddenInteractable { get; set; }

    public Button? AssociatedButton => GetComponent<Button>();

    protected override bool IsInteractable => OverriddenInteractable ?? AssociatedButton?.Interactable ?? true;
}

public sealed class GuiSfxToggleListener : GuiSfxListener
{
    public Toggle? AssociatedToggle => GetComponent<Toggle>();

    protected override bool IsInteractable => AssociatedToggle?.Interactable ?? true;
}

/// <summary>Something that is on or off without being a toggle: a slot that holds an item or none.</summary>
public interface IGuiSfxToggle
{
    bool IsToggled { get; }
}

public sealed class GuiSfxSlotListener : GuiSfxListener
{
    /// <summary>The slot itself, unless another component answers for it.</summary>
    public Component? AssociatedSlot
    {
        get => field ?? GetComponent<IGuiSfxToggle>() as Component;
        set;
    }
}

/// <summary>A slot that can be chosen, and that looks faded while it cannot.</summary>
public interface IGuiSfxSelectable
{
    bool IsSelected { get; }

    bool IsFaded { get; }
}

public sealed class GuiSfxPrepSlotListener : GuiSfxListener
{
    public IGuiSfxSelectable? AssociatedSlot => GetComponent<IGuiSfxSelectable>();
}
