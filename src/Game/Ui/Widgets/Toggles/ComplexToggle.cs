namespace MorvaneWorld.Ui;

/// <summary>A toggle that colours its icons and text by state. In a group, the one that is on has the selected state.</summary>
public class ComplexToggle : Toggle
{
    public ColorBlock IconsColors { get; init; } = new();

    public ColorBlock TextColors { get; init; } = new();

    public IReadOnlyList<Image> TargetIcons { get; init; } = [];

    public Label? TargetText { get; init; }

    protected override ControlState FindState() =>
        base.FindState() is var state && Group is not null && IsOn && state != ControlState.Disabled ? ControlState.Selected : state;

    protected override void ShowState(ControlState state, bool atOnce)
    {
        base.ShowState(state, atOnce);
        ColorBlock.Tint(state, atOnce, IconsColors, TargetIcons, TextColors, TargetText);
    }
}
