namespace MorvaneWorld.Ui;

/// <summary>
/// Shows a panel of one column as a card in the middle of a wide window, with the map around it. Any other panel fills its canvas. Where all
/// its pages are visible, they end above the lower edge.
/// </summary>
public sealed class PanelCard : WindowCard
{
    private const float MinHeight = 800;
    private const float MaxHeight = 2100;
    private const float BelowPages = 36;

    private float heightForList = MaxHeight;
    private string? title;

    public required UiCanvas Canvas { get; init; }

    /// <summary>The opaque background of a panel that is no card. It blocks the pointer beside a card too.</summary>
    public required Graphic Ground { get; init; }

    /// <summary>Closes the panel by a click beside the card.</summary>
    public required Component Outside { get; init; }

    /// <summary>The border and background of the card, behind the content.</summary>
    public required Box Frame { get; init; }

    public required Mask Content { get; init; }

    public required Label Title { get; init; }

    public required float CardWidth { get; init; }

    /// <summary>The card is only as high as this needs to show all of its content.</summary>
    public ScrollView? List { get; init; }

    public override float Width => IsCard ? CardWidth : ScreenMetrics.WIDTH * Canvas.ShownWidth;

    /// <summary>
    /// An open drawer takes the place of the card's content. The card has the drawer's title meanwhile, and is fitted to the length of its
    /// list.
    /// </summary>
    public (string Title, ScrollView List)? Drawer
    {
        get;
        set
        {
            field = value;
            ShowTitle();
            FitToList();
        }
    }

    private bool IsCard => ScreenMetrics.IsWide && Canvas.Columns == 1;

    /// <summary>Follows the length of the list. Call it after the layout.</summary>
    public void FitToList()
    {
        if (!IsCard || !IsActiveAndEnabled || (Drawer?.List ?? List) is not { Content: { } content } list)
            return;
        Host.Current.Ui.RebuildNow();
        var height = MathF.Ceiling(Content.Rect.Size.Y - list.Viewport.Size.Y + content.Size.Y);
        if (height == heightForList)
            return;
        heightForList = height;
        Arrange();
    }

    protected override void Arrange()
    {
        ShowTitle();
        var isCard = IsCard;
        var showsPages = Canvas.ShownColumns > 1;
        var most = MathF.Min(MaxHeight, Canvas.Rect.Size.Y - 2 * MinMargin);
        var height = MathF.Min(most, MathF.Max(MinHeight, heightForList));
        Canvas.Area = isCard ? CanvasArea.Window : CanvasArea.Screen;
        Ground.Alpha = isCard || showsPages ? 0 : 1;
        Outside.Enabled = isCard;
        Frame.Object.ActiveSelf = isCard;
        Content.Enabled = isCard || showsPages;
        Content.CornerRadius = Frame.Style.Corner - Frame.Style.RimWidth;
        if (!isCard)
        {
            Content.Rect.Stretch(new Edges(0, 0, 0, showsPages ? BelowPages : 0));
            return;
        }

        Place(Content.Rect, 0);
        Place(Frame.Rect, Frame.Style.RimWidth);

        void Place(RectTransform rect, float rim)
        {
            rect.AnchorMin = rect.AnchorMax = rect.Pivot = Anchor.Center;
            rect.AnchoredPosition = Vector2.Zero;
            rect.SizeDelta = new Vector2(CardWidth + 2 * rim, height + 2 * rim);
        }
    }

    private void ShowTitle()
    {
        title ??= Title.Text;
        Title.Text = IsCard && Drawer is { } drawer ? drawer.Title : title;
    }
}
