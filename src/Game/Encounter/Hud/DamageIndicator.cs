using MorvaneWorld.Combat;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Encounter;

/// <summary>A damage number with its caption. Its animation returns it to the pool.</summary>
public sealed class DamageIndicator : Component, IMonoPoolable
{
    public const string NormalStyle = "Normal";

    /// <summary>Maximum random offset of the start position, in UI units.</summary>
    private const float Scatter = 70f;

    /// <summary>Needs two layers: one with a state per swipe direction for the movement, and one with a state per style.</summary>
    public required Animator Animator { get; init; }
    public required Label Text { get; init; }
    public required Label AdditionalText { get; init; }

    public void Show(string message, SwipeDirection direction, DamageCaption? caption)
    {
        var chance = Host.Current.Chance;
        var (sin, cos) = MathF.SinCos(chance.Range(0f, MathF.Tau));
        this.Rect.AnchoredPosition += new Vector2(cos, sin) * Scatter * MathF.Sqrt(chance.Next());
        Text.Text = message;
        AdditionalText.Text = caption is null ? "" : Texts.Translate(caption.Term);
        Show();
        Animator.Speed = chance.Range(0.7f, 1.3f);
        Animator.Play(direction == SwipeDirection.None ? nameof(SwipeDirection.Up) : direction.ToString(), layer: 0);
        Animator.Play(caption?.Style ?? NormalStyle, layer: 1);
        Animator.Advance(0f);
    }

    public bool IsReusable() => !Object.ActiveSelf;

    public void Show() => Object.ActiveSelf = true;

    public void Hide() => Object.ActiveSelf = false;

    public void ReturnToPool() => Hide();

    void IMonoPoolable.OnCreated() => Hide();

    void IMonoPoolable.Set(object? data)
    {
    }
}
