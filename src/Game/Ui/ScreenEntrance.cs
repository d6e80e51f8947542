namespace MorvaneWorld.Ui;

/// <summary>
/// Shows a screen with an animation, and fades it out while another screen takes its place. Nothing else may set its opacity. It moves up a
/// little and fades in; only the canvas moves, so nothing is repainted.
/// </summary>
public sealed class ScreenEntrance : Component
{
    private Tween? tween;

    /// <summary>What takes the place of this screen.</summary>
    private CanvasGroup? next;

    public float Seconds { get; init; } = 0.2f;

    public float Rise { get; init; } = 24f;

    /// <summary>Also true while it fades out.</summary>
    public bool IsPlaying => tween is { IsDone: false } || next is not null && Group.Alpha > 0f;

    /// <summary>This screen, or what takes its place.</summary>
    public CanvasGroup Front => next ?? Group;

    private CanvasGroup Group => field ??= GetComponent<CanvasGroup>() ?? Object.Add<CanvasGroup>();

    /// <summary>A screen that was still fading out goes on from there.</summary>
    public void Play()
    {
        var part = next is null ? 0f : Group.Alpha;
        next = null;
        tween?.Kill();
        SetProgress(part);
        tween = Tween.To(() => part, t => SetProgress(part = t), 1f, Seconds).Ease(Ease.OutCubic).Unscaled().Of(this);
    }

    /// <summary>Shows the screen without the animation.</summary>
    public void Finish()
    {
        tween?.Kill();
        next = null;
        SetProgress(1f);
    }

    /// <summary>Fades out as the other screen appears.</summary>
    public void GiveWayTo(CanvasGroup screen)
    {
        if (screen == next)
            return;
        tween?.Kill();
        next = screen;
    }

    /// <summary>
    /// It fades out late enough that the bright map does not shine through both screens, and early enough that their shades do not add up.
    /// </summary>
    protected override void OnLateUpdate()
    {
        if (next is not null)
            Group.Alpha = Math.Min(Group.Alpha, 1f - MathF.Pow(next.Alpha, 3f));
    }

    private void SetProgress(float part)
    {
        Group.Alpha = part;
        this.Rect.AnchoredPosition = new Vector2(0, -Rise * (1f - part));
    }
}
