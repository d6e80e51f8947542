namespace MorvaneWorld.Graphs;

/// <summary>Plays a sound that is preloaded when the graph starts.</summary>
/// <param name="overridedAudioId">If set, any graph can stop the sound by this id, and it stops when this graph is interrupted.</param>
public sealed class PlayAudioEffect(string audioPath, string? overridedAudioId) : Node, IActionNode, IInitializableNode, IInterruptableNode
{
    private IPlayableAudio audio = null!;

    public void Initialize() => Lasting.Load<IPlayableAudio>(audioPath, loaded => audio = loaded);

    public void TriggerAction() => Graph.Signals.SafeFire(new PlayAudioSignal(audio, overridedAudioId ?? audio.BaseId));

    public void Interrupt()
    {
        if (overridedAudioId is not null)
            Graph.Signals.SafeFire(new StopAudioSignal(overridedAudioId));
    }
}
