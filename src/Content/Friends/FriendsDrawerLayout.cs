namespace MorvaneWorld.Content.Friends;

/// <summary>
/// Where the game's window is wide, an open drawer is a page of the panel's card, which has the drawer's title and the only way back.
/// </summary>
internal sealed class FriendsDrawerLayout : WindowLayout
{
    private BoxStyle style = null!;
    private Edges padding;
    private Edges margins;

    public required Column Sheet { get; init; }

    /// <summary>The title, and the line below it.</summary>
    public required Column Heading { get; init; }

    public required Button Close { get; init; }

    /// <summary>Another button that sometimes takes the place of <see cref="Close"/>.</summary>
    public Button? Replacement { get; set; }

    protected override void OnCreated()
    {
        style = Sheet.Object.Require<Box>().Style;
        padding = Sheet.Padding;
        margins = new Edges(Sheet.Rect.OffsetMin.X, -Sheet.Rect.OffsetMax.Y, -Sheet.Rect.OffsetMax.X, Sheet.Rect.OffsetMin.Y);
    }

    protected override void Arrange()
    {
        var isWide = ScreenMetrics.IsWide;
        Close.Object.ActiveSelf = !isWide && Replacement?.Object.ActiveSelf != true;
        Heading.Object.ActiveSelf = !isWide;
        Sheet.Object.Require<Box>().Style = isWide ? BoxStyle.Empty : style;
        Sheet.Padding = isWide ? default : padding;
        Sheet.Stretch(isWide ? new Edges(ScreenSide, 0) : margins);
    }
}
