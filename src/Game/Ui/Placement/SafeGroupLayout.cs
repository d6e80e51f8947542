namespace MorvaneWorld.Ui;

/// <summary>Pads a layout by as much as the system covers of the screen's edges.</summary>
public sealed class SafeGroupLayout : Component, ISafeAreaSupport
{
    private Edges? basePadding;

    /// <summary>Without one, the first below this object.</summary>
    public LayoutGroup? LayoutGroup { get; init; }

    public bool ChangeBottomPadding { get; init; }

    public bool ChangeTopPadding { get; init; }

    public void RefreshPadding()
    {
        var group = LayoutGroup ?? Object.GetComponentInChildren<LayoutGroup>(includeInactive: true)!;
        var padding = basePadding ??= group.Padding;
        group.Padding = padding with
        {
            Top = padding.Top + (ChangeTopPadding ? (int)ScreenMetrics.TopSafeOffset : 0),
            Bottom = padding.Bottom + (ChangeBottomPadding ? (int)ScreenMetrics.BottomSafeOffset : 0),
        };
    }

    protected override void OnStarted() => RefreshPadding();
}
