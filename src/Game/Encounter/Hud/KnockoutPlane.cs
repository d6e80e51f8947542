namespace MorvaneWorld.Encounter;

/// <summary>Darkens the screen briefly when the player is hit at low health.</summary>
public sealed class KnockoutPlane : EncounterUIComponent
{
    public required Animator Animator { get; init; }

    public void StartBlink() => Animator.SetTrigger(AnimatorHashes.Show);

    public override void Cleanup() => Animator.Play(AnimatorHashes.Hidden);
}
