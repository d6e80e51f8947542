namespace MorvaneWorld.Encounter;

/// <summary>An experience row of a result window, or the total.</summary>
public sealed class XPRewardText : Component, IRewardElement
{
    public required Label Value { get; init; }

    /// <summary>Needs the states "Show" and "Bounce".</summary>
    public required Animator Animator { get; init; }

    public int Experience
    {
        get;
        set
        {
            field = value;
            Value.Text = $"{Texts.Number(value)} {Texts.Translate("COMMON/XP")}";
        }
    }

    public void Hide() => Object.ActiveSelf = false;

    public void PlayRewardAnimation()
    {
        Object.ActiveSelf = true;
        Animator.Play(AnimatorHashes.Show);
        // Otherwise, it would be visible for one frame before it fades in.
        Animator.Advance(0f);
    }

    public void PlayBounce() => Animator.Play(AnimatorHashes.Bounce);
}
