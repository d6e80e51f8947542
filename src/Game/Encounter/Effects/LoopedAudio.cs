/*
 * Wraps a sound so that EncounterFxInstance can repeat it; the other settings come from the
 * wrapped sound, except that parallel playback is refused.
 */
namespace MorvaneWorld.Encounter;

/// <summary>Plays a shared sound in a loop without changing the shared asset.</summary>
internal sealed class LoopedAudio(IPlayableAudio sound) : IPlayableAudio
{
    public string AudioMixerGroupName => sound.AudioMixerGroupName;
    public string BaseId => sound.BaseId;
    public bool CanPlayInParallel => false;
    public bool Loop => true;
    public FadeData? FadeInData => sound.FadeInData;
    public FadeData? FadeOutData => sound.FadeOutData;

    public void Play(SoundSource audioSource, string audioMixerGroupName) =>
        Play(audioSource, Host.Current.Sound.FindGroup(audioMixerGroupName));

    public void Play(SoundSource audioSource, MixerGroup? audioMixerGroup)
    {
        sound.Play(audioSource, audioMixerGroup);
        // Set after the wrapped Play, so that a value written there does not win.
        audioSource.Loop = true;
    }

    /// <summary>
    /// Goes through Play, so that the loop is set here too.
    /// </summary>
    public void PlayParallel(SoundSource audioSource, MixerGroup? audioMixerGroup) => Play(audioSource, audioMixerGroup);

    public float GetDefaultDuration() => sound.GetDefaultDuration();
}
