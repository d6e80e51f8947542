using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Animation;
using MorvaneWorld.Engine.Ui;

namespace MorvaneWorld.Content.Look;

/// <summary>How things come: they rise a little and fade in. Lists follow one after the other.</summary>
public static class Motion
{
    public const float Short = 0.12f;
    public const float Appearing = 0.2f;
    public const float Leaving = 0.14f;
    public const float BetweenRows = 0.03f;
    private const float Rise = 24f;

    /// <summary>Comes in whenever it is switched on, after a delay.</summary>
    public static T Appears<T>(this T element, float delay = 0f)
        where T : Component => element.With(new Entrance { Delay = delay });

    /// <summary>
    /// The three movements of windows, begun by the triggers "Show", "Hide" and "Close". At the end of each the method of that
    /// name is called on the components beside the animator. On a canvas with an order nothing is painted anew meanwhile.
    /// </summary>
    public static T Comes<T>(this T element, string? onShown = null, string? onHidden = null, string? onClosed = null)
        where T : Component
    {
        var group = element.GetComponent<CanvasGroup>() ?? element.Object.Add<CanvasGroup>();
        var rect = element.Rect;
        (group.Alpha, rect.Shift) = (0f, new(0, -Rise));
        var plan = AnimatorPlan.ByTriggers(
            Move("Show", 1f, 0f, Appearing, Ease.OutCubic, onShown),
            Move("Hide", 0f, -Rise, Leaving, Ease.InQuad, onHidden),
            Move("Close", 0f, -Rise, Leaving, Ease.InQuad, onClosed));
        return element.With(new Animator(plan) { IsUnscaled = true });

        Clip Move(string name, float alpha, float height, float seconds, Func<float, float> ease, string? atEnd)
        {
            var clip = new Clip(name, seconds)
                .To(() => group.Alpha, value => group.Alpha = value, alpha, ease: ease)
                .To(() => rect.Shift.Y, value => rect.Shift = new(0, value), height, ease: ease);
            return atEnd is null ? clip : clip.Call(seconds, atEnd);
        }
    }

    /// <summary>The elements of a list, one after the other.</summary>
    public static void AppearInTurn(IEnumerable<Component> elements)
    {
        var delay = 0f;
        foreach (var element in elements)
        {
            element.Appears(delay);
            delay = Math.Min(delay + BetweenRows, 0.4f);
        }
    }

    /// <summary>A number that runs to its new value.</summary>
    public static Tween CountTo(this Label label, long from, long to, Func<long, string> write, float seconds = 0.6f)
    {
        Host.Current.Tweens.Kill(label);
        var part = 0f;
        return Tween.To(() => part, t => label.Text = write(from + (long)Math.Round((to - from) * (double)(part = t))), 1f, seconds).Ease(Ease.OutCubic).Unscaled().Of(label);
    }

    private sealed class Entrance : Component
    {
        private CanvasGroup? group;

        public float Delay { get; init; }

        protected override void OnEnabled()
        {
            group ??= GetComponent<CanvasGroup>() ?? Object.Add<CanvasGroup>();
            Host.Current.Tweens.Kill(this);
            Show(0f);
            var part = 0f;
            Tween.To(() => part, t => Show(part = t), 1f, Appearing).Delay(Delay).Ease(Ease.OutCubic).Unscaled().Of(this);
        }

        protected override void OnDisabled()
        {
            Host.Current.Tweens.Kill(this);
            Show(1f);
        }

        private void Show(float part)
        {
            group!.Alpha = part;
            this.Rect.Shift = new(0, -Rise * (1f - part));
        }
    }
}
