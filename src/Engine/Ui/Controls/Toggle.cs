namespace MorvaneWorld.Engine.Ui;

/// <summary>An on/off switch. In a group at most one is on.</summary>
public class Toggle : Control, IPointerClick, ISubmit
{
    private bool isOn;
    private ToggleGroup? group;

    /// <summary>Setting a new value raises the change event.</summary>
    public bool IsOn
    {
        get => isOn;
        set => Set(value, tell: true);
    }

    public ToggleGroup? Group
    {
        get => group;
        set
        {
            group?.Remove(this);
            group = value;
            group?.Add(this);
        }
    }

    public Listeners<bool> Changed { get; set; } = new();

    /// <summary>Shows the value. The second argument is true if the change must not be animated.</summary>
    public Action<bool, bool>? ShowValue
    {
        get;
        set
        {
            field = value;
            value?.Invoke(isOn, true);
        }
    }

    /// <summary>Whether a press changes it. In most groups, the one that is on stays on.</summary>
    internal bool CanFlip => group is null || group.MayTurnOff(this);

    public void SetQuietly(bool value) => Set(value, tell: false);

    public virtual void OnPointerClick(PointerEvent pointer) => Flip();

    public void OnSubmit() => Flip();

    public void Flip()
    {
        if (IsActiveAndEnabled && IsInteractable)
            IsOn = !isOn;
    }

    protected internal override void OnDestroyed() => group?.Remove(this);

    private void Set(bool value, bool tell)
    {
        if (isOn == value || !CanFlip)
            return;
        isOn = value;
        if (value)
            group?.TurnOthersOff(this, tell);
        ShowValue?.Invoke(value, !IsActive);
        if (tell)
            Changed.Invoke(value);
    }

    private bool IsActive => Object is not null && IsActiveAndEnabled;
}
