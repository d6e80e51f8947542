namespace MorvaneWorld.Audio;

/// <summary>Plays a sound. Ignored without an id.</summary>
public sealed record PlayAudioSignal(string? Id, IPlayableAudio PlayableAudio, bool PlayInParallel)
{
    /// <summary>Plays the sound for an owner. Only a signal with the same owner can stop it.</summary>
    public PlayAudioSignal(object? owner, IPlayableAudio audio)
        : this(AudioEventUtilities.GenerateId(owner, audio), audio, audio.CanPlayInParallel)
    {
    }

    public PlayAudioSignal(Type type, IPlayableAudio audio)
        : this(AudioEventUtilities.GenerateId(type, audio), audio, audio.CanPlayInParallel)
    {
    }

    public PlayAudioSignal(IPlayableAudio audio)
        : this(audio.BaseId, audio, audio.CanPlayInParallel)
    {
    }

    public PlayAudioSignal(IPlayableAudio audio, string id)
        : this(id, audio, audio.CanPlayInParallel)
    {
    }

    public PlayAudioSignal(IPlayableAudio audio, bool playInParallel)
        : this(audio.BaseId, audio, playInParallel)
    {
    }
}

public sealed record StopAudioSignal(
    string? Id, StopAudioSignal.SBehaviour Behaviour = StopAudioSignal.SBehaviour.Default, EaseData? EaseData = null)
{
    public enum SBehaviour
    {
        Default = 0,

        /// <summary>Also stops the sounds of all owners.</summary>
        StopAllOfTheSameRoot = 1,
    }

    public StopAudioSignal(IPlayableAudio audio, EaseData? easeData = null)
        : this(audio.BaseId, EaseData: easeData)
    {
    }

    public StopAudioSignal(object? owner, IPlayableAudio audio, EaseData? easeData = null)
        : this(AudioEventUtilities.GenerateId(owner, audio), EaseData: easeData)
    {
    }

    public StopAudioSignal(Type type, IPlayableAudio audio)
        : this(AudioEventUtilities.GenerateId(type, audio))
    {
    }
}

/// <summary>Skips a number of seconds in all sounds with this id.</summary>
public sealed record SkipAudioTimeSignal(string? Id, float TimeSkipped);

/// <summary>Plays the sound of a tag, for an owner.</summary>
public sealed record PlayAudioFromTagSignal(object? Object, AudioEventTag AudioEventTag);

public sealed record StopAudioFromTagSignal(object? Object, AudioEventTag AudioEventTag);

/// <param name="GroupNames">Mixer parameters, such as "Map Music/Volume".</param>
/// <param name="Volume">0 to 1, relative to the group's authored volume.</param>
/// <param name="SmoothTime">Seconds.</param>
public sealed record GroupVolumeChangedSignal(string[] GroupNames, float Volume, bool Smooth = false, float SmoothTime = 0f);

public sealed record MuteAudioGroupSignal(params string[] GroupNames);

public sealed record UnmuteAudioGroupSignal(params string[] GroupNames);

public sealed record TransitionSnapshotSignal(string SnapshotName, float Weight, float TransitionTime);
