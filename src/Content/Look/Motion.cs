namespace MorvaneWorld.Content.Look;

/// <summary>Entrance animations: elements rise and fade in, lists one after the other.</summary>
public static class Motion
{
    public const float Short = 0.12f;
    public const float Appearing = 0.2f;
    public const float Leaving = 0.14f;
    public const float BetweenRows = 0.03f;
    private const float Rise = 24f;

    /// <summary>Plays the entrance animation whenever the element is activated, after a delay.</summary>
    public static T Appears<T>(this T element, float delay = 0f)
        where T : Component => element.With(new Entrance { Delay = delay });

    /// <summary>Plays the entrance animations of a list's elements one after the other.</summary>
    public static void AppearInTurn(IEnumerable<Component> elements)
    {
        var delay = 0f;
        foreach (var element in elements)
        {
            element.Appears(delay);
            delay = Math.Min(delay + BetweenRows, 0.4f);
        }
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
