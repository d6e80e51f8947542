using MorvaneWorld.Audio;

namespace MorvaneWorld.Dialogues;

/// <summary>Beside a timeline director: lets its clips play sounds and report the end of the timeline.</summary>
public sealed class DirectorAndAudioEventBridge : Component
{
    private SignalBus? signalBus;

    public event Action? HasEnded;

    private void Construct(SignalBus bus) => signalBus = bus;

    public void PlayAudioEvent(BaseAudioEvent audioEvent) => signalBus?.Fire(new PlayAudioSignal(this, audioEvent));

    public void StopAudioEvent(BaseAudioEvent audioEvent) => signalBus?.Fire(new StopAudioSignal(this, audioEvent));

    public void InvokeHasEndedEvent() => HasEnded?.Invoke();

    public void ClearHasEndedEvent() => HasEnded = null;
}
