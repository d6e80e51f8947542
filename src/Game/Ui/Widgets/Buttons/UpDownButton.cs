/*
 * Forwards drag and drop events to settable callbacks, checking Interactable anew at each event. A
 * button disabled during a drag therefore raises no OnDragEnd, so cleanup for work begun in
 * OnDragBegin must not depend on it alone.
 */
namespace MorvaneWorld.Ui;

/// <summary>A button that also raises events for dragging and dropping.</summary>
public class UpDownButton : ButtonBase, IBeginDrag, IDrag, IEndDrag, IDrop
{
    public Action? OnDragBegin { get; set; }

    public Action? OnDragEnd { get; set; }

    public Action? OnDragging { get; set; }

    public Action<PointerEvent>? OnDropped { get; set; }

    public void OnBeginDrag(PointerEvent pointer) => Raise(OnDragBegin);

    public void OnEndDrag(PointerEvent pointer) => Raise(OnDragEnd);

    public void OnDrag(PointerEvent pointer) => Raise(OnDragging);

    public void OnDrop(PointerEvent pointer)
    {
        if (Interactable)
            OnDropped?.Invoke(pointer);
    }

    private void Raise(Action? callback)
    {
        if (Interactable)
            callback?.Invoke();
    }
}
