namespace MorvaneWorld.Ui;

/// <summary>
/// Shows a drawer with items as a card in a wide window, only as high as its items: beside the panel it belongs to, or directly above a slot
/// of a panel that is a bar. In other windows the drawer keeps its place at the lower edge. Belongs on the canvas of the drawer.
/// </summary>
public sealed class DrawerCard : WindowLayout
{
    /// <summary>Space between the card and the panel.</summary>
    private const float Distance = 32;

    private const float MinMargin = 40;

    private const float MinTop = 100;

    /// <summary>
    /// The icons of active modifiers hang in the upper left corner. A card that leaves this width free stands beside them, any other one below
    /// the first ones.
    /// </summary>
    private const float Icons = 120;

    private const float BelowIcons = 520;

    /// <summary>A card becomes this narrow to stand beside the icons.</summary>
    private const float MinWidthBesideIcons = 740;

    /// <summary>
    /// From the middle of the window to the card, if not everything fits into the bar: the longest name of a monster stands between them.
    /// </summary>
    private const float NameReach = 400;

    private const float ColumnWidth = 1045;
    private const float TwoColumnsWidth = 1400;
    private const float MaxWidth = 1700;

    /// <summary>More items stand in two columns if there is room.</summary>
    private const int MaxInColumn = 4;

    /// <summary>Height of an empty list, for a note.</summary>
    private const float EmptyHeight = 240;

    private static readonly Edges CardPadding = new(56, 44, 56, 52);

    private Edges padding;
    private Edges margins;
    private BoxStyle style = null!;
    private float minTop;
    private (float Distance, bool IsLeft) knownEdge;

    public required UiCanvas Canvas { get; init; }

    /// <summary>The panel that the drawer belongs to.</summary>
    public required RectTransform Neighbour { get; init; }

    /// <summary>Set if the panel is a bar along the lower edge of a wide window: the card opens above this part of it.</summary>
    public RectTransform? Slot { get; set; }

    /// <summary>The background with the content.</summary>
    public required Column Sheet { get; init; }

    /// <summary>How the background of the card looks.</summary>
    public required BoxStyle Style { get; init; }

    public required ScrollView List { get; init; }

    public required Grid Items { get; init; }

    /// <summary>Closes a drawer that is as wide as the screen, by a click beside the screen.</summary>
    public required Component BesideScreen { get; init; }

    /// <summary>In the corner of the card.</summary>
    public required Button Close { get; init; }

    /// <summary>Closes the card by a click beside it.</summary>
    public required Component Outside { get; init; }

    /// <summary>What the card does not need.</summary>
    public required IReadOnlyList<Component> NarrowParts { get; init; }

    /// <summary>
    /// Free space above and below the card, which shows all of its items if there is room. Unless it stands above the panel, they have the
    /// same lower edge.
    /// </summary>
    public (float Top, float Bottom) Margins
    {
        get
        {
            var whole = Canvas.Rect.ScreenRect;
            var panel = Neighbour.ScreenRect;
            var edge = Slot is null ? panel.Y : panel.Top;
            var bottom = MathF.Round((edge - whole.Y) / Host.Current.Ui.UnitSize) + (Slot is null ? 0 : Distance);
            var items = Items.Rect.Size.Y > 0 ? Items.Rect.Size.Y : EmptyHeight;
            var height = MathF.Ceiling(Sheet.Rect.Size.Y - List.Viewport.Size.Y + items);
            return (MathF.Max(minTop, Canvas.Rect.Size.Y - bottom - height), bottom);
        }
    }

    /// <summary>Distance from the middle of the window to where the card begins, and the side on which it extends.</summary>
    private (float Distance, bool IsLeft) Edge => Slot is null ? (Neighbour.Size.X / 2 + Distance, true) : EdgeOf(Slot);

    /// <summary>Adapts the card to its items. Call it before the drawer opens.</summary>
    public void Fit()
    {
        Arrange();
        Host.Current.Ui.RebuildNow();
    }

    /// <summary>
    /// Keeps an open card beside the panel, or above its slot. In a resized window these have their new places only after the layout, when
    /// the card has already been arranged.
    /// </summary>
    public void Follow()
    {
        if (ScreenMetrics.IsWide && knownEdge != Edge)
            Arrange();
    }

    protected override void OnCreated()
    {
        padding = Sheet.Padding;
        style = Sheet.Object.Require<Box>().Style;
        margins = new Edges(Sheet.Rect.OffsetMin.X, -Sheet.Rect.OffsetMax.Y, -Sheet.Rect.OffsetMax.X, Sheet.Rect.OffsetMin.Y);
    }

    protected override void Arrange()
    {
        var isCard = ScreenMetrics.IsWide;
        Canvas.Order = isCard ? CanvasOrder.Windows : null;
        Canvas.Area = isCard ? CanvasArea.Window : CanvasArea.Screen;
        BesideScreen.Enabled = !isCard;
        Close.Object.ActiveSelf = Outside.Object.ActiveSelf = isCard;
        foreach (var part in NarrowParts)
            part.Object.ActiveSelf = !isCard;
        Sheet.Object.Require<Box>().Style = isCard ? Style : style;
        Sheet.Padding = isCard ? CardPadding : padding;
        if (!isCard)
        {
            Items.Columns = 1;
            Sheet.Rect.Stretch(margins);
            return;
        }

        var outer = ScreenMetrics.WIDTH * Host.Current.Screen.Widening / 2 - MinMargin;
        knownEdge = Edge;
        var (inner, isLeft) = knownEdge;
        if (Slot is not null && !ScreenMetrics.FitsOneRow)
            inner = NameReach;
        var room = outer - inner;
        var isSplit = room >= TwoColumnsWidth && Items.Transform.Children.Count(item => item.Object.ActiveSelf) > MaxInColumn;
        var width = MathF.Min(room - Icons >= MinWidthBesideIcons ? room - Icons : room, isSplit ? MaxWidth : ColumnWidth);
        var left = isLeft ? -inner - width : inner;
        minTop = room - width >= Icons ? MinTop : BelowIcons;
        Items.Columns = isSplit ? 2 : 1;
        Sheet.Rect.FillHeight(left, left + width);
    }

    /// <summary>Distance from the middle of the window to the edge of the slot where its card begins, and the side of both.</summary>
    private static (float Distance, bool IsLeft) EdgeOf(RectTransform slot)
    {
        var place = slot.ScreenRect;
        var middle = Host.Current.Screen.Width / 2f;
        var isLeft = place.Center.X < middle;
        return ((isLeft ? middle - place.Right : place.X - middle) / Host.Current.Ui.UnitSize, isLeft);
    }
}
