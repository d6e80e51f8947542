namespace MorvaneWorld.Audio;

public abstract class BaseAudioEvent(string name) : IPlayableAudio
{
    /// <summary>Whether the sound may overlap itself. Ignored for loops and fading sounds.</summary>
    public bool PlayInParallel { get; init; } = true;

    public string AudioMixerGroupName { get; set; } = "Master";

    public string BaseId { get; } = name;

    public bool Loop { get; set; }

    public bool CanPlayInParallel =>
        PlayInParallel && !Loop && FadeInData is not { Enabled: true } && FadeOutData is not { Enabled: true };

    public virtual FadeData? FadeInData => null;

    public virtual FadeData? FadeOutData => null;

    public void SetLoop(bool loop) => Loop = loop;

    /// <summary>Always uses the sound's own group.</summary>
    public void Play(SoundSource audioSource, string audioMixerGroupName) =>
        Play(audioSource, Host.Current.Sound.FindGroup(AudioMixerGroupName));

    public void Play(SoundSource audioSource, MixerGroup? audioMixerGroup)
    {
        PrepareAudioSource(audioSource, audioMixerGroup);
        audioSource.Play();
    }

    public void PlayParallel(SoundSource audioSource, MixerGroup? audioMixerGroup)
    {
        PrepareAudioSource(audioSource, audioMixerGroup);
        if (audioSource.Clip is { } clip)
            audioSource.PlayOneShot(clip);
    }

    /// <summary>The same sound at another position: −1 for left, 1 for right.</summary>
    public virtual BaseAudioEvent Panned(float pan) => this;

    /// <summary>The same sound in another mixer group.</summary>
    public BaseAudioEvent In(string groupName)
    {
        var copy = (BaseAudioEvent)MemberwiseClone();
        copy.AudioMixerGroupName = groupName;
        return copy;
    }

    public abstract float GetDefaultDuration();

    /// <summary>Generates its clips in advance.</summary>
    public abstract void MakeReady();

    public override string ToString() => BaseId;

    /// <summary>Sets the source's clip, volume and pitch for this play.</summary>
    protected abstract void PrepareAudioSource(SoundSource audioSource, MixerGroup? audioMixerGroup);
}
