namespace MorvaneWorld.Ui;

/// <summary>The opening animation of a screen: it moves up a little and fades in. Only the canvas moves, so nothing is repainted.</summary>
public sealed class ScreenEntrance : Component
{
    private CanvasGroup group = null!;
    private Tween? tween;

    public float Seconds { get; init; } = 0.2f;

    public float Rise { get; init; } = 24f;

    public void Play()
    {
        group ??= GetComponent<CanvasGroup>() ?? Object.Add<CanvasGroup>();
        tween?.Kill();
        var part = 0f;
        SetProgress(0f);
        tween = Tween.To(() => part, t => SetProgress(part = t), 1f, Seconds).Ease(Ease.OutCubic).Unscaled().Of(this);
    }

    private void SetProgress(float part)
    {
        group.Alpha = part;
        this.Rect.AnchoredPosition = new Vector2(0, -Rise * (1f - part));
    }
}
