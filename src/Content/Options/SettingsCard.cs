namespace MorvaneWorld.Content.Options;

/// <summary>Shows the settings in two columns where the game's window is wide, in a card as high as they are.</summary>
internal sealed class SettingsCard : WindowCard
{
    /// <summary>Around the panel in a narrow window. Leaves space for banners at the top, such as "copied".</summary>
    private static readonly Edges Margins = new(44, 216, 44, 90);

    public required RectTransform Panel { get; init; }

    public required ScrollView List { get; init; }

    public required SplitColumn Content { get; init; }

    /// <summary>Closes the window by a click beside the card.</summary>
    public required Component Outside { get; init; }

    /// <summary>For a narrow window, which stands for a phone, it makes no sense.</summary>
    public required SceneObject FullScreen { get; init; }

    public override float Width => Panel.Width;

    protected override void OnCreated() => Content.OnArranged = FitHeight;

    protected override void Arrange()
    {
        var isWide = ScreenMetrics.IsWide;
        Content.IsSplit = isWide;
        Outside.Enabled = isWide;
        FullScreen.ActiveSelf = isWide;
        var column = ScreenMetrics.WIDTH - Margins.Horizontal;
        var width = isWide ? 2 * column + Content.Gutter : column;
        Panel.FillHeight(-width / 2, width / 2, Panel.OffsetMin.Y, -Panel.OffsetMax.Y);
        Host.Current.Ui.AfterLayout(FitHeight);
    }

    private void FitHeight()
    {
        if (IsDestroyed)
            return;
        // The sizes of panel and list must belong together.
        Host.Current.Ui.RebuildNow();
        if (!ScreenMetrics.IsWide)
        {
            Panel.SetMargins(Margins.Top, Margins.Bottom);
            return;
        }

        var margin = MarginAround(Panel.Height - List.Viewport.Height + List.Content!.Height, this.Rect.Height);
        Panel.SetMargins(margin, margin);
    }
}
