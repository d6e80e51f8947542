using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>A damage number with its caption. Its animation returns it to the pool.</summary>
public sealed class DamageIndicator : Component, IMonoPoolable
{
    public const string NormalStyle = "Normal";

    /// <summary>Of a text without a number. It stands still.</summary>
    public const string WordStyle = "Word";

    /// <summary>Maximum random offset of the start position, in UI units.</summary>
    private const float Scatter = 20f;

    /// <summary>Factor for the speed of a number when a newer one appears.</summary>
    private const float Haste = 2.6f;

    /// <summary>Needs two layers: one with a state per swipe direction for the movement, and one with a state per style.</summary>
    public required Animator Animator { get; init; }
    public required Label Text { get; init; }
    public required Label AdditionalText { get; init; }

    public void Show(string message, SwipeDirection direction, DamageIndicatorAppend? caption)
    {
        var chance = Host.Current.Chance;
        var (sin, cos) = MathF.SinCos(chance.Range(0f, MathF.Tau));
        this.Rect.AnchoredPosition += new Vector2(cos, sin) * Scatter * MathF.Sqrt(chance.Next());
        Text.Text = message;
        AdditionalText.Text = caption is null ? "" : Texts.Translate(caption.Term);
        Show();
        Animator.Speed = chance.Range(0.7f, 1.3f);
        Animator.Play(AnimatorHashes.HashByDirection[direction == SwipeDirection.None ? SwipeDirection.Up : direction], layer: 0);
        Animator.Play(caption?.Style ?? NormalStyle, layer: 1);
        Animator.Advance(0f);
    }

    public void ShowWord(string word)
    {
        Text.Text = "";
        AdditionalText.Text = word;
        Show();
        Animator.Speed = 1f;
        Animator.Play(WordStyle, layer: 0);
        Animator.Play(WordStyle, layer: 1);
        Animator.Advance(0f);
    }

    /// <summary>Removes the caption and lets the number disappear sooner.</summary>
    public void GiveWay()
    {
        AdditionalText.Text = "";
        Animator.Speed *= Haste;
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
