namespace MorvaneWorld.Ui;

/// <summary>A switch with a knob that slides between two positions.</summary>
public class SlidingToggle : CustomToggle
{
    private const float FaintText = 0.5f;

    public float TransitionSpeed { get; init; } = 0.25f;

    public Vector2 OnPosition { get; init; }

    public Vector2 OffPosition { get; init; }

    public CanvasGroup? OnCanvasGroup { get; init; }

    public CanvasGroup? OffCanvasGroup { get; init; }

    public Label? Text { get; init; }

    /// <summary>Updates the appearance after the value was set without an event.</summary>
    public void Refresh() => ToggleImages(IsOn);

    public override void ToggleImages(bool isOn)
    {
        Host.Current.Tweens.Kill(this);
        if (Text is { } text)
            Animate(() => text.Alpha, alpha => text.Alpha = alpha, isOn ? 1f : FaintText);
        foreach (var knob in new[] { OffImage, OnImage })
        {
            if (knob is not null)
                Tween.To(() => knob.Rect.AnchoredPosition, at => knob.Rect.AnchoredPosition = at, isOn ? OnPosition : OffPosition,
                    TransitionSpeed)
                    .Unscaled().Of(this);
        }

        if (OffCanvasGroup is { } off)
            Animate(() => off.Alpha, alpha => off.Alpha = alpha, isOn ? 0f : 1f);
        if (OnCanvasGroup is { } on)
            Animate(() => on.Alpha, alpha => on.Alpha = alpha, isOn ? 1f : 0f);
    }

    private void Animate(Func<float> get, Action<float> set, float end) => Tween.To(get, set, end, TransitionSpeed).Unscaled().Of(this);
}
