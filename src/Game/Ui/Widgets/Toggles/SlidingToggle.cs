/*
 * Shows on and off by moving or fading those optional parts that are set. ToggleImages replaces
 * the switching of images in the base class: both images stay active and slide to the same
 * position. The Animate overloads set the end value at once while IsInstant is true, and otherwise
 * start a tween that belongs to this toggle.
 */
namespace MorvaneWorld.Ui;

/// <summary>A switch with a knob that slides between two positions, or a tick that fades.</summary>
public class SlidingToggle : CustomToggle
{
    private const float FaintText = 0.5f;

    /// <summary>In seconds.</summary>
    public float TransitionSpeed { get; init; } = 0.25f;

    public Vector2 OnPosition { get; init; }

    public Vector2 OffPosition { get; init; }

    public CanvasGroup? OnCanvasGroup { get; init; }

    public CanvasGroup? OffCanvasGroup { get; init; }

    public CanvasGroup? Tick { get; init; }

    public Label? Text { get; init; }

    /// <summary>
    /// Sets the parts at once if no value has been shown yet, because IsInstant starts as true;
    /// later it animates.
    /// </summary>
    public void Refresh() => ToggleImages(IsOn);

    public override void ToggleImages(bool isOn)
    {
        // Tweens of the previous change would pull the same parts the other way. The new ones read
        // their start through the getters, so they continue from where the parts are.
        Host.Current.Tweens.Kill(this);
        if (Text is { } text)
            Animate(() => text.Alpha, alpha => text.Alpha = alpha, isOn ? 1f : FaintText);
        foreach (var knob in (Graphic?[])[OffImage, OnImage])
        {
            if (knob is not null)
                Animate(() => knob.Rect.AnchoredPosition, at => knob.Rect.AnchoredPosition = at, isOn ? OnPosition : OffPosition);
        }

        if (OffCanvasGroup is { } off)
            Animate(() => off.Alpha, alpha => off.Alpha = alpha, isOn ? 0f : 1f);
        if (OnCanvasGroup is { } on)
            Animate(() => on.Alpha, alpha => on.Alpha = alpha, isOn ? 1f : 0f);
        if (Tick is { } tick)
            Animate(() => tick.Alpha, alpha => tick.Alpha = alpha, isOn ? 1f : 0f);
    }

    private void Animate(Func<float> get, Action<float> set, float end)
    {
        if (IsInstant)
            set(end);
        else
            Tween.To(get, set, end, TransitionSpeed).Unscaled().Of(this);
    }

    private void Animate(Func<Vector2> get, Action<Vector2> set, Vector2 end)
    {
        if (IsInstant)
            set(end);
        else
            Tween.To(get, set, end, TransitionSpeed).Unscaled().Of(this);
    }
}
