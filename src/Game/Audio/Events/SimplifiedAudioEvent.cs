/*
 * Plays its one clip at a fixed volume; without a clip, the duration is zero and MakeReady does
 * nothing.
 */
namespace MorvaneWorld.Audio;

/// <summary>A sound with one clip and no variation.</summary>
public sealed class SimplifiedAudioEvent(string name, SoundClip? audioClip, float volume = 1f) : BaseAudioEvent(name)
{
    public override float GetDefaultDuration() => audioClip?.Length ?? 0f;

    public override void MakeReady() => audioClip?.Prepare();

    /// <summary>
    /// Pitch and pan keep the source's values, which the distributor resets on release.
    /// </summary>
    protected override void PrepareAudioSource(SoundSource audioSource, MixerGroup? audioMixerGroup)
    {
        audioSource.Loop = Loop;
        audioSource.Group = audioMixerGroup;
        audioSource.Clip = audioClip;
        audioSource.Volume = volume;
    }
}
