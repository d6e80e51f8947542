using MorvaneWorld.Audio;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Encounter;

/// <summary>Warns the player shortly before the monster attacks.</summary>
public sealed class AttackWarning : EncounterUIComponent
{
    [Inject] private SignalBus signalBus = null!;

    public required Animator Animator { get; init; }

    public void Play()
    {
        Animator.SetTrigger("AttackWarning");
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.CombatWarning));
    }

    public override void Cleanup()
    {
    }
}
