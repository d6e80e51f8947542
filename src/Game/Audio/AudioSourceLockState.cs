/*
 * Holds what AudioSourceFades needs to replace, cancel or finish one fade.
 */
namespace MorvaneWorld.Audio;

/// <summary>The state of a source that is locked by a fade.</summary>
internal sealed class AudioSourceLockState(IPlayableAudio audio, SoundSource audioSource)
{
    public IPlayableAudio Audio { get; } = audio;

    public SoundSource AudioSource { get; } = audioSource;

    public Routine? EffectCoroutine { get; set; }

    public bool IsFadingOut { get; set; }

    public event Action<SoundSource>? OnFadingOutFinished;

    public void FadingOutFinished()
    {
        if (!IsFadingOut)
            return;
        // Handlers run while IsFadingOut is still true. It is cleared afterwards, so a second call
        // does nothing.
        OnFadingOutFinished?.Invoke(AudioSource);
        IsFadingOut = false;
    }
}
