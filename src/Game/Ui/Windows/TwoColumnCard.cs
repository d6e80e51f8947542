namespace MorvaneWorld.Ui;

/// <summary>
/// Shows a window with a long list as a card with two columns where the window of the game is wide. Belongs on a canvas that is laid out over
/// the window.
/// </summary>
public sealed class TwoColumnCard : WindowLayout
{
    public required RectTransform Panel { get; init; }

    /// <summary>Around the panel in a narrow window.</summary>
    public required Edges Margins { get; init; }

    /// <summary>Of the panel in a wide window, if it has room for it.</summary>
    public required float Height { get; init; }

    public required SplitColumn Content { get; init; }

    /// <summary>Shown in a wide window only.</summary>
    public required SceneObject WideOnly { get; init; }

    protected override void Arrange()
    {
        const float margin = 90;
        var column = ScreenMetrics.WIDTH - Margins.Horizontal;
        var spare = MathF.Max(2 * margin, this.Rect.Height - Height) / 2;
        var (top, bottom) = IsWide ? (spare, spare) : (Margins.Top, Margins.Bottom);
        var width = IsWide ? 2 * column + Content.Gutter : column;
        Panel.AnchorMin = Anchor.Bottom;
        Panel.AnchorMax = Anchor.Top;
        Panel.OffsetMin = new Vector2(-width / 2, bottom);
        Panel.OffsetMax = new Vector2(width / 2, -top);
        Content.IsSplit = IsWide;
        WideOnly.ActiveSelf = IsWide;
    }
}
