namespace MorvaneWorld.Combat;

/// <summary>What a fight shows on the monster's model: blood, sparks and the flash of a hit.</summary>
public sealed class TargetMonoExtension : Component
{
    public Animator GetAnimator() => Object.Require<Animator>();

    public void PlaySwordHit(SwipeDirection direction, HitType hitType)
    {
    }
}
