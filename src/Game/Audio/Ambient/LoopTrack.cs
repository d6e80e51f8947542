namespace MorvaneWorld.Audio;

/// <summary>A piece of music: intro, repeated part, and an outro that starts only at musically suitable positions.</summary>
public sealed class LoopTrack : Track
{
    public required LoopLayer Layer { get; init; }

    public override Playback GetPlayback() => PlaybackOnNewObject<LoopPlayback>();
}

public sealed record LoopLayer(string AudioMixerGroup, IntroClip Intro, LoopClip Loop, SoundClip Outro);

/// <param name="ExitVolume">Volume after the next section has started, by seconds. The clip ends at the last key.</param>
/// <param name="ExitTime">Position in seconds at which the loop starts.</param>
/// <param name="OutroExitTimes">Positions in seconds at which the outro may start.</param>
public sealed record IntroClip(SoundClip ClipToPlay, Curve ExitVolume, float ExitTime, params float[] OutroExitTimes);

/// <param name="ExitTimes">Positions in seconds at which the outro may start.</param>
public sealed record LoopClip(SoundClip ClipToPlay, Curve ExitVolume, params float[] ExitTimes);
