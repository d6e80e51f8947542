namespace MorvaneWorld.Ui;

/// <summary>
/// Shows a sheet as a card in the middle of a wide window: as high as its content, with space above and below. Longer content scrolls inside.
/// In other windows the sheet keeps its place at the lower edge.
/// </summary>
public sealed class SheetCard : Component
{
    private const float MinMargin = 100;

    private (bool IsWide, Vector2 Screen) fitted;

    /// <summary>The border and background of the card, behind the content.</summary>
    public required Box Frame { get; init; }

    public required ScrollableWindowScaler Scaler { get; init; }

    /// <summary>Updates the height after the layout of the content.</summary>
    public void Fit()
    {
        var isWide = ScreenMetrics.IsWide;
        var view = Scaler.ScrollRect.Rect;
        fitted = (isWide, Host.Current.Screen.Size);
        Frame.Object.ActiveSelf = isWide;
        Scaler.BackgroundLayout.Object.Require<Box>().Enabled = !isWide;
        var rim = Frame.Style.RimWidth;
        view.Object.Require<Mask>().CornerRadius = isWide ? Frame.Style.Corner - rim : 0;
        if (!isWide)
        {
            SetMargins(view, 0, Scaler.ScrollRectBottomOffset);
            return;
        }

        var spare = view.ParentRect!.Size.Y - Scaler.BackgroundLayout.Rect.Size.Y;
        var margin = MathF.Max(MinMargin, MathF.Round(spare / 2));
        SetMargins(view, margin, margin);
        SetMargins(Frame.Rect, margin - rim, margin - rim);
    }

    protected override void OnLateUpdate()
    {
        if (fitted != (ScreenMetrics.IsWide, Host.Current.Screen.Size))
            Scaler.ScaleAndRefreshWindowContents(resetScroll: true);
        else if (fitted.IsWide)
            Fit();
    }

    private static void SetMargins(RectTransform rect, float top, float bottom)
    {
        rect.OffsetMin = rect.OffsetMin with { Y = bottom };
        rect.OffsetMax = rect.OffsetMax with { Y = -top };
    }
}
