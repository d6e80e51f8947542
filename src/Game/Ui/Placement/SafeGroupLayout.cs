namespace MorvaneWorld.Ui;

/// <summary>Adds the reserved areas of the screen to the padding of a layout.</summary>
public sealed class SafeGroupLayout : Component, ISafeAreaSupport
{
    private Edges? basePadding;

    /// <summary>By default, the first layout group below this object.</summary>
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
