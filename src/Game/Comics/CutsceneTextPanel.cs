namespace MorvaneWorld.Comics;

/// <summary>A caption box. Its object is inactive after it has been faded out.</summary>
public sealed class CutsceneTextPanel : WindowLayout
{
    public const float Width = 880, Margin = 44;

    /// <summary>In a wide window, a text up to this width stays on one line.</summary>
    private const float MaxLineWidth = 1180;

    private const float FadeInDuration = 0.45f, FadeOutDuration = 0.25f;

    private Tween? fade;

    public required CanvasGroup Group { get; init; }

    public required Label TextLabel { get; init; }

    public void Show(string text)
    {
        fade?.Kill();
        TextLabel.Text = text;
        Arrange();
        Group.Alpha = 0;
        Object.ActiveSelf = true;
        fade = Group.FadeTo(1, FadeInDuration);
    }

    public void Hide()
    {
        fade?.Kill();
        fade = Group.FadeTo(0, FadeOutDuration).OnComplete(() => Object.ActiveSelf = false);
    }

    protected override void Arrange()
    {
        var isWide = ScreenMetrics.IsWide;
        TextLabel.AvoidsShortEnd = isWide;
        var oneLine = TextLabel.Rect.PreferredWidth + 2 * Margin;
        this.Width(isWide && oneLine <= MaxLineWidth ? oneLine : Width);
    }
}
