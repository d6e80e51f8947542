namespace MorvaneWorld.Ui;

/// <summary>A button that also raises events for pressing and releasing the pointer, and for clicks while it is disabled.</summary>
public class ButtonBase : Button
{
    public Action? OnDisabledClick { get; set; }

    public Action? OnDown { get; set; }

    public Action? OnUp { get; set; }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (Interactable)
            OnDown?.Invoke();
        else
            OnDisabledClick?.Invoke();
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        if (Interactable)
            OnUp?.Invoke();
    }

    protected virtual void OnDoStateTransition(ControlState state, bool instant) => base.ShowState(state, instant);

    protected sealed override void ShowState(ControlState state, bool atOnce) => OnDoStateTransition(state, atOnce);
}
