using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Engine.Ui;

namespace MorvaneWorld.Engine;

/// <summary>
/// Tweens for user interface elements. They ignore the time scale, so that windows open at normal speed during slow motion.
/// </summary>
public static class InterfaceTweens
{
    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        Tween.To(() => group.Alpha, a => group.Alpha = a, alpha, seconds).Of(group).Unscaled();

    /// <summary>Fades the group in or out and stops earlier tweens of it. It blocks the pointer only while it is fully visible.</summary>
    public static Tween ToggleTween(this CanvasGroup group, bool isEnabled, float seconds)
    {
        Host.Current.Tweens.Kill(group);
        group.BlocksPointer = false;
        return group.FadeTo(isEnabled ? 1f : 0f, seconds).OnComplete(() => group.BlocksPointer = isEnabled);
    }

    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Tween.To(() => graphic.Alpha, a => graphic.Alpha = a, alpha, seconds).Of(graphic).Unscaled();

    public static Tween ColorTo(this Graphic graphic, Color color, float seconds) =>
        Tween.To(() => graphic.Color, c => graphic.Color = c, color, seconds, Color.Lerp).Of(graphic).Unscaled();

    public static Tween SlideTo(this RectTransform rect, Vector2 position, float seconds) =>
        Tween.To(() => rect.AnchoredPosition, p => rect.AnchoredPosition = p, position, seconds).Of(rect.Object).Unscaled();

    /// <summary>Scrolls to a position; 1 is the top.</summary>
    public static Tween ScrollTo(this ScrollView view, float position, float seconds) =>
        Tween.To(() => view.VerticalPosition, p => view.VerticalPosition = p, position, seconds).Of(view).Unscaled();
}
