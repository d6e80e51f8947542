namespace MorvaneWorld.Audio;

/// <summary>A sound with its variations and playback settings.</summary>
public interface IPlayableAudio
{
    string AudioMixerGroupName { get; }

    /// <summary>The id of its sounds, without an owner.</summary>
    string BaseId { get; }

    bool CanPlayInParallel { get; }

    /// <summary>Plays through a mixer group given by name.</summary>
    void Play(SoundSource audioSource, string audioMixerGroupName);

    void Play(SoundSource audioSource, MixerGroup? audioMixerGroup);

    /// <summary>Plays on a source that may be playing already.</summary>
    void PlayParallel(SoundSource audioSource, MixerGroup? audioMixerGroup);

    /// <summary>Seconds.</summary>
    float GetDefaultDuration();

    bool Loop { get; }

    FadeData? FadeInData { get; }

    FadeData? FadeOutData { get; }
}
