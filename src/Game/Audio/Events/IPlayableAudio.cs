namespace MorvaneWorld.Audio;

/// <summary>A sound of the game with its variations.</summary>
public interface IPlayableAudio
{
    string AudioMixerGroupName { get; }

    /// <summary>Identifies its sounds; an owner's id is appended.</summary>
    string BaseId { get; }

    bool CanPlayInParallel { get; }

    /// <summary>Through its own group, as far as the mixer has it.</summary>
    void Play(SoundSource audioSource, string audioMixerGroupName);

    void Play(SoundSource audioSource, MixerGroup? audioMixerGroup);

    /// <summary>Once more, on a source that may sound already.</summary>
    void PlayParallel(SoundSource audioSource, MixerGroup? audioMixerGroup);

    /// <summary>Seconds.</summary>
    float GetDefaultDuration();

    bool Loop { get; }

    FadeData? FadeInData { get; }

    FadeData? FadeOutData { get; }
}
