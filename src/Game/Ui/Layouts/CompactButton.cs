namespace MorvaneWorld.Ui;

/// <summary>In a wide window, a button does not fill its row or column, but is only as wide as its text needs.</summary>
public sealed class CompactButton : WindowLayout
{
    private const float MinWidth = 460;

    private float share;

    /// <summary>Instead of the usual one, in all windows.</summary>
    public float? FixedWidth
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    protected override void OnCreated() => share = this.Rect.Grow;

    protected override void Arrange()
    {
        var isWide = ScreenMetrics.IsWide;
        this.AtLeast(FixedWidth ?? (isWide ? MinWidth : 0), 0).Grow(isWide || FixedWidth is not null ? 0 : share);
        if (share == 0)
            this.Across(isWide ? Align.Center : Align.Stretch);
    }
}
