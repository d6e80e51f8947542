namespace MorvaneWorld.Ui;

/// <summary>
/// Shows a sheet as a card in the middle of a wide window: as high as its content, with space above and below. Content that would make it
/// higher than wide stands in two columns, and scrolls inside if it is still too long. In other windows the sheet keeps its place at the lower
/// edge.
/// </summary>
/// <remarks>A sheet that is mostly one long text has a <see cref="Spread"/> instead: only the text stands in two columns.</remarks>
public sealed class SheetCard : WindowCard
{
    /// <summary>Height of the content from which a card has two columns.</summary>
    private const float MaxColumn = 900;

    /// <summary>Height of the content from which these columns are as wide as a single one.</summary>
    private const float MaxNarrowColumn = 1400;

    private const float NarrowColumn = 720;

    /// <summary>Height of the <see cref="Spread"/> from which it has two columns.</summary>
    private const float MaxSpreadColumn = 600;

    /// <summary>The border and background of the card, behind the content.</summary>
    public required Box Frame { get; init; }

    /// <summary>What stays in the corners of the card while its content scrolls.</summary>
    public required RectTransform Corners { get; init; }

    public required ScrollableWindowScaler Scaler { get; init; }

    /// <summary>The part of the content that is divided; everything else is as wide as the card.</summary>
    public SplitColumn? Spread { get; set; }

    /// <summary>The width of the content while the <see cref="Spread"/> has one column. By default, it is as wide as in a narrow window.</summary>
    public float? UnsplitWidth { get; set; }

    public override float Width => View.Rect.Width;

    private SplitColumn Content => Scaler.ContentLayout;

    private ScrollView View => Scaler.ScrollRect;

    /// <summary>Updates the size after the layout of the content.</summary>
    public void Fit()
    {
        var isWide = ScreenMetrics.IsWide;
        Frame.Object.ActiveSelf = isWide;
        Scaler.BackgroundLayout.Object.Require<Box>().Enabled = !isWide;
        var rim = Frame.Style.RimWidth;
        View.Object.Require<Mask>().CornerRadius = isWide ? Frame.Style.Corner - rim : 0;
        var column = ScreenMetrics.WIDTH - Content.Padding.Horizontal;
        if (!isWide)
            Join();
        else if (Spread is not null)
            Split(Spread.HeightOfColumn(column - Spread.Padding.Horizontal) > MaxSpreadColumn, column, UnsplitWidth ?? column);
        else
            SplitContent(Content.HeightOfColumn(column), column);
        if (!isWide)
        {
            View.Rect.SetMargins(0, Scaler.ScrollRectBottomOffset);
            KeepInView();
            return;
        }

        var margin = MarginAround(Scaler.BackgroundLayout.Rect.Size.Y, View.Rect.ParentRect!.Size.Y);
        View.Rect.SetMargins(margin, margin);
        Frame.Rect.SetMargins(margin - rim, margin - rim);
        KeepInView();
    }

    /// <summary>Returns to one column.</summary>
    public void Join() => SetColumns(false, ScreenMetrics.WIDTH);

    protected override void OnCreated()
    {
        View.Scrolled.Add(_ => KeepInView());
        Content.OnArranged = () =>
        {
            if (ScreenMetrics.IsWide)
                Fit();
        };
    }

    protected override void Arrange() => Scaler.ScaleAndRefreshWindowContents(resetScroll: true);

    private void SplitContent(float height, float column) => Split(
        Content.FirstHalf is { } first ? first.Object.ActiveSelf : height > MaxColumn,
        height > MaxNarrowColumn ? column : NarrowColumn,
        column);

    /// <param name="half">The width of each of two columns.</param>
    /// <param name="single">The width of a single one.</param>
    private void Split(bool isSplit, float half, float single) =>
        SetColumns(isSplit, (isSplit ? 2 * half + Content.Gutter : single) + Content.Padding.Horizontal);

    private void SetColumns(bool isSplit, float width)
    {
        var divided = Spread ?? Content;
        if (divided.IsSplit == isSplit && View.Rect.SizeDelta.X == width)
            return;
        divided.IsSplit = isSplit;
        View.Rect.SizeDelta = View.Rect.SizeDelta with { X = width };
        Frame.Rect.SizeDelta = Frame.Rect.SizeDelta with { X = width };
        Host.Current.Ui.RebuildNow();
    }

    /// <summary>Moves the corners, and the shorter column, against the content.</summary>
    private void KeepInView()
    {
        var pixel = Host.Current.Ui.PixelSize;
        var scrolled = ScreenMetrics.IsWide ? MathF.Max(0, MathF.Round(View.Content!.AnchoredPosition.Y * pixel) / pixel) : 0;
        Corners.AnchoredPosition = new Vector2(0, -scrolled);
        Content.View = (scrolled, View.Rect.Size.Y - Scaler.BackgroundLayout.Padding.Bottom);
    }
}
