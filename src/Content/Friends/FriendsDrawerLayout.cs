using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Friends;

/// <summary>Fits a drawer into the panel's card where the game's window is wide, with a close button in its corner.</summary>
internal sealed class FriendsDrawerLayout : WindowLayout
{
    private const float WideSide = 50;

    private Edges padding;
    private Edges margins;

    public required Column Sheet { get; init; }

    public required Button Close { get; init; }

    public required Button Corner { get; init; }

    /// <summary>Another button that sometimes takes the place of <see cref="Close"/>.</summary>
    public Button? Replacement { get; set; }

    protected override void OnCreated()
    {
        padding = Sheet.Padding;
        margins = new Edges(Sheet.Rect.OffsetMin.X, -Sheet.Rect.OffsetMax.Y, -Sheet.Rect.OffsetMax.X, Sheet.Rect.OffsetMin.Y);
    }

    protected override void Arrange()
    {
        var isWide = ScreenMetrics.IsWide;
        Close.Object.ActiveSelf = !isWide && Replacement?.Object.ActiveSelf != true;
        Corner.Object.ActiveSelf = isWide;
        Sheet.Padding = isWide ? padding with { Bottom = padding.Top } : padding;
        Sheet.Stretch(isWide ? new Edges(WideSide, 0) : margins);
    }
}
