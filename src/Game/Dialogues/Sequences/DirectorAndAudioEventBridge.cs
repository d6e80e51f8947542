namespace MorvaneWorld.Dialogues;

/// <summary>Allows clips of a timeline director on the same object to play sounds, and to be notified of the end.</summary>
public sealed class DirectorAndAudioEventBridge : Component
{
    [Inject] private SignalBus? signalBus = null;

    public event Action? HasEnded;

    public void PlayAudioEvent(BaseAudioEvent audioEvent) => signalBus?.Fire(new PlayAudioSignal(this, audioEvent));

    public void StopAudioEvent(BaseAudioEvent audioEvent) => signalBus?.Fire(new StopAudioSignal(this, audioEvent));

    public void InvokeHasEndedEvent() => HasEnded?.Invoke();

    public void ClearHasEndedEvent() => HasEnded = null;
}
