namespace MorvaneWorld.Engine.Ui;

/// <summary>Base of interactive elements. Tracks the control's state; <see cref="Look"/>, set by the template, shows it.</summary>
public abstract class Control : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, ISelect, IDeselect
{
    private bool isOver;
    private bool isDown;
    private bool isShown;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Whether the control itself is enabled. <see cref="IsInteractable"/> also depends on the groups above it.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            RefreshState();
        }
    } = true;

    public bool IsInteractable
    {
        get
        {
            if (!Interactable)
                return false;
            for (var at = Rect; at is not null; at = at.ParentRect)
            {
                if (at.CanvasGroup is { TakesInput: false })
                    return false;
            }

            return true;
        }
    }

    /// <summary>Whether Tab moves the focus to this control.</summary>
    public bool TakesFocus { get; set; } = true;

    public ControlState State { get; private set; }

    /// <summary>Shows a state. The second argument is true if the change must not be animated.</summary>
    public Action<ControlState, bool>? Look
    {
        get;
        set
        {
            field = value;
            if (isShown)
                value?.Invoke(State, true);
        }
    }

    /// <summary>Raised after the state has changed.</summary>
    public event Action<ControlState>? StateChanged;

    public virtual void OnPointerEnter(PointerEvent pointer)
    {
        isOver = true;
        RefreshState();
    }

    public virtual void OnPointerExit(PointerEvent pointer)
    {
        isOver = false;
        RefreshState();
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (!IsInteractable)
            return;
        isDown = true;
        Host.Current.Ui.Focus.Select(Object);
        RefreshState();
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        isDown = false;
        RefreshState();
    }

    public virtual void OnSelect() => RefreshState();

    public virtual void OnDeselect() => RefreshState();

    /// <summary>Updates the look to the current state.</summary>
    public void RefreshState() => Refresh(atOnce: false);

    protected virtual ControlState FindState()
    {
        if (!IsInteractable)
            return ControlState.Disabled;
        if (isDown)
            return isOver ? ControlState.Pressed : ControlState.Highlighted;
        // Also below a mouse that rests there while the player uses the keyboard.
        if (Host.Current.Ui.Focus is { IsKeyboardFocus: true } focus && focus.Selected == Object)
            return ControlState.Selected;
        return isOver ? ControlState.Highlighted : ControlState.Normal;
    }

    /// <summary>Overridden by classes that show their state in another way.</summary>
    protected virtual void ShowState(ControlState state, bool atOnce) => Look?.Invoke(state, atOnce);

    protected internal override void OnEnabled() => Refresh(atOnce: true);

    protected internal override void OnDisabled()
    {
        isOver = false;
        isDown = false;
        isShown = false;
        if (Host.Current.Ui.Focus.Selected == Object)
            Host.Current.Ui.Focus.Select(null);
    }

    private void Refresh(bool atOnce)
    {
        // Losing the focus while being destroyed is no change: what shows the state may not exist any more.
        if (!IsRunning)
            return;
        var state = FindState();
        if (isShown && state == State)
            return;
        State = state;
        var isFirst = !isShown;
        isShown = true;
        ShowState(state, atOnce || isFirst);
        StateChanged?.Invoke(state);
    }
}
