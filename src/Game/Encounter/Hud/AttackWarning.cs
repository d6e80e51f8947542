namespace MorvaneWorld.Encounter;

/// <summary>Warns the player shortly before the monster attacks.</summary>
public sealed class AttackWarning : EncounterUIComponent
{
    [Inject] private SignalBus signalBus = null!;

    public required Animator Animator { get; init; }

    /// <summary>Distance from the bottom of the screen, in UI units.</summary>
    public required float Height { get; init; }

    /// <summary>The same while signs are drawn: above their shapes and the remaining time.</summary>
    public required float HeightAboveSigns { get; init; }

    public bool IsAboveSigns
    {
        set => this.Rect.AnchoredPosition = this.Rect.AnchoredPosition with { Y = value ? HeightAboveSigns : Height };
    }

    public void Play()
    {
        Animator.SetTrigger(AnimatorHashes.AttackWarning);
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.CombatWarning));
    }

    /// <summary>Hides the warning at once, because the attack will not come.</summary>
    public void Withdraw() => Animator.Play(AnimatorHashes.Hidden);

    public override void Cleanup()
    {
    }
}
