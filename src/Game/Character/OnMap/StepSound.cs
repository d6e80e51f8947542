namespace MorvaneWorld.Character;

/// <summary>Plays a sound whenever a foot touches the ground. Belongs beside the animator, whose clips report it.</summary>
public sealed class StepSound(IPlayableAudio sound) : Component
{
    [Inject] private SignalBus? signalBus = null;

    /// <summary>Called by the clips.</summary>
    public void OnStep() => signalBus?.SafeFire(new PlayAudioSignal(sound));
}
