namespace MorvaneWorld.Ui;

/// <summary>A button that also raises events for dragging and dropping.</summary>
public class UpDownButton : ButtonBase, IBeginDrag, IDrag, IEndDrag, IDrop
{
    public Action? OnDragBegin { get; set; }

    public Action? OnDragEnd { get; set; }

    public Action? OnDragging { get; set; }

    public Action? OnDropped { get; set; }

    public void OnBeginDrag(PointerEvent pointer) => Tell(OnDragBegin);

    public void OnEndDrag(PointerEvent pointer) => Tell(OnDragEnd);

    public void OnDrag(PointerEvent pointer) => Tell(OnDragging);

    public void OnDrop(PointerEvent pointer) => Tell(OnDropped);

    private void Tell(Action? callback)
    {
        if (Interactable)
            callback?.Invoke();
    }
}
