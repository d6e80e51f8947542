namespace MorvaneWorld.Ui;

public enum PointerInputType
{
    Click = 0,
    Down = 1,
    Up = 2,
}

/// <param name="Interactable">Whether the widget is enabled.</param>
public sealed record PlayGuiSfxSignal(GuiSfxListener GuiSfxListener, PointerInputType InputType, bool Interactable);

/// <summary>Reports the pointer events of a widget, for which sounds are selected by its group.</summary>
public class GuiSfxListener : Component, IPointerClick, IPointerDown, IPointerUp, ISubmit
{
    [Inject] private SignalBus? signalBus = null;

    /// <summary>Group of widgets with the same sounds.</summary>
    public int GroupId { get; set; }

    protected virtual bool IsInteractable => true;

    public void OnPointerClick(PointerEvent pointer) => PlaySfx(PointerInputType.Click);

    public void OnPointerDown(PointerEvent pointer) => PlaySfx(PointerInputType.Down);

    public void OnPointerUp(PointerEvent pointer) => PlaySfx(PointerInputType.Up);

    /// <summary>Plays what a press and release of the pointer would play.</summary>
    public void OnSubmit()
    {
        PlaySfx(PointerInputType.Down);
        PlaySfx(PointerInputType.Up);
        PlaySfx(PointerInputType.Click);
    }

    private void PlaySfx(PointerInputType input) => signalBus?.Fire(new PlayGuiSfxSignal(this, input, IsInteractable));
}

public sealed class GuiSfxButtonListener : GuiSfxListener
{
    /// <summary>Overrides the button's own state.</summary>
    public bool? OverriddenInteractable { get; set; }

    public Button? AssociatedButton => GetComponent<Button>();

    protected override bool IsInteractable => OverriddenInteractable ?? AssociatedButton?.Interactable ?? true;
}

public sealed class GuiSfxToggleListener : GuiSfxListener
{
    public Toggle? AssociatedToggle => GetComponent<Toggle>();

    protected override bool IsInteractable => AssociatedToggle?.Interactable ?? true;
}

/// <summary>A widget with two states that is not a toggle, such as a slot that may contain an item.</summary>
public interface IGuiSfxToggle
{
    bool IsToggled { get; }
}

public sealed class GuiSfxSlotListener : GuiSfxListener
{
    /// <summary>The slot. By default found on the same object.</summary>
    public Component? AssociatedSlot
    {
        get => field ?? GetComponent<IGuiSfxToggle>() as Component;
        set;
    }
}

/// <summary>A slot that can be selected, and is faded while it cannot.</summary>
public interface IGuiSfxSelectable
{
    bool IsSelected { get; }

    bool IsFaded { get; }
}

public sealed class GuiSfxPrepSlotListener : GuiSfxListener
{
    public IGuiSfxSelectable? AssociatedSlot => GetComponent<IGuiSfxSelectable>();
}
