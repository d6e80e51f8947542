using MorvaneWorld.Audio;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Encounter;

/// <summary>Tells that the monster is about to wind up.</summary>
public sealed class AttackWarning : EncounterUIComponent
{
    private SignalBus signalBus = null!;

    public required Animator Animator { get; init; }

    public void Play()
    {
        Animator.SetTrigger("AttackWarning");
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.CombatWarning));
    }

    public override void Cleanup()
    {
    }

    private void Construct(SignalBus bus) => signalBus = bus;
}
