namespace MorvaneWorld.Ui;

/// <summary>The opening animation of a screen: it moves up a little and fades in. Only the canvas moves, so nothing is repainted.</summary>
public sealed class ScreenEntrance : Component
{
    private Tween? tween;

    public float Seconds { get; init; } = 0.2f;

    public float Rise { get; init; } = 24f;

    public bool IsPlaying => tween is { IsDone: false };

    private CanvasGroup Group => field ??= GetComponent<CanvasGroup>() ?? Object.Add<CanvasGroup>();

    public void Play()
    {
        tween?.Kill();
        var part = 0f;
        SetProgress(0f);
        tween = Tween.To(() => part, t => SetProgress(part = t), 1f, Seconds).Ease(Ease.OutCubic).Unscaled().Of(this);
    }

    /// <summary>
    /// Call it in each frame to fade this screen out while the next one appears: late enough that the bright map does not shine through both,
    /// and early enough that their shades do not add up.
    /// </summary>
    public void GiveWayTo(ScreenEntrance next) => Group.Alpha = Math.Min(Group.Alpha, 1f - MathF.Pow(next.Group.Alpha, 3f));

    private void SetProgress(float part)
    {
        Group.Alpha = part;
        this.Rect.AnchoredPosition = new Vector2(0, -Rise * (1f - part));
    }
}
