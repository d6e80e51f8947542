namespace MorvaneWorld.Audio;

/// <summary>A piece of music: intro, repeated part, and an outro that starts only at musically suitable positions.</summary>
public sealed class LoopTrack : Track
{
    public required LoopLayer Layer { get; init; }

    /// <summary>
    /// Played in turn with <see cref="Layer"/>. With variations, the music pauses after some rounds, so that the soundscape is heard alone.
    /// </summary>
    public LoopLayer[] Variations { get; init; } = [];

    public LeadIn? LeadIn { get; init; }

    public override Playback GetPlayback() => PlaybackOnNewObject<LoopPlayback>();
}

/// <summary>A sound on whose last beat the music starts, if it is playing.</summary>
/// <param name="End">Position of the last beat in seconds.</param>
/// <param name="Beat">Length of a beat in seconds. Music that is late starts on a later one.</param>
public sealed record LeadIn(SoundClip Clip, float End, float Beat);

/// <param name="Climax">Added to the loop by <see cref="MusicClimaxSignal"/>. As long as the loop.</param>
public sealed record LoopLayer(string AudioMixerGroup, IntroClip Intro, LoopClip Loop, SoundClip Outro, SoundClip? Climax = null);

/// <param name="ExitVolume">Volume after the next section has started, by seconds. The clip ends at the last key.</param>
/// <param name="ExitTime">Position in seconds at which the loop starts.</param>
/// <param name="OutroExitTimes">Positions in seconds at which the outro may start.</param>
public sealed record IntroClip(SoundClip ClipToPlay, Curve ExitVolume, float ExitTime, params float[] OutroExitTimes);

/// <param name="ExitTimes">Positions in seconds at which the outro may start.</param>
public sealed record LoopClip(SoundClip ClipToPlay, Curve ExitVolume, params float[] ExitTimes);
