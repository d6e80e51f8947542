namespace MorvaneWorld.Ui;

/// <summary>Colours its icon and text by state. It stays selected until its group or code selects another button.</summary>
public class ComplexButton : ButtonBase
{
    private ComplexButtonsGroup? group;

    public bool IsStartAsSelected { get; init; }

    public ColorBlock IconColors { get; init; } = new();

    public ColorBlock TextColors { get; init; } = new();

    public Image? TargetIcon { get; init; }

    public Label? TargetText { get; init; }

    public bool IsSelected { get; private set; }

    /// <summary>Selects the button, regardless of the pointer and the keyboard focus.</summary>
    public void Select()
    {
        IsSelected = true;
        RefreshState();
    }

    public void Deselect()
    {
        IsSelected = false;
        RefreshState();
    }

    public override void OnSelect()
    {
        group?.OnButtonPress(this);
        base.OnSelect();
    }

    protected override void OnCreated() => group = Object.GetComponentInParents<ComplexButtonsGroup>();

    protected override ControlState FindState() =>
        base.FindState() is var state && IsSelected && state != ControlState.Disabled ? ControlState.Selected : state;

    protected override void OnDoStateTransition(ControlState state, bool instant)
    {
        base.OnDoStateTransition(state, instant);
        ColorBlock.Tint(state, instant, IconColors, TargetIcon is null ? [] : [TargetIcon], TextColors, TargetText);
    }
}
