namespace MorvaneWorld.Audio;

/// <summary>A piece of music: intro, repeated part, and an outro that starts only at musically suitable positions.</summary>
public sealed class LoopTrack : Track
{
    public required LoopLayer Layer { get; init; }

    public override Playback GetPlayback() => PlaybackOnNewObject<LoopPlayback>();
}

public sealed record LoopLayer(string AudioMixerGroup, IntroClip Intro, LoopClip Loop, SoundClip Outro);

/// <param name="ExitVolume">Loudness over the seconds after it is left; its last key ends it.</param>
/// <param name="ExitTime">Seconds until the loop takes over.</param>
/// <param name="OutroExitTimes">Places where it may go straight to the end.</param>
public sealed record IntroClip(SoundClip ClipToPlay, Curve ExitVolume, float ExitTime, params float[] OutroExitTimes);

/// <param name="ExitTimes">Places where it may go over to the end.</param>
public sealed record LoopClip(SoundClip ClipToPlay, Curve ExitVolume, params float[] ExitTimes);
