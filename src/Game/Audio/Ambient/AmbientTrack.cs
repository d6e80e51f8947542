namespace MorvaneWorld.Audio;

/// <summary>A soundscape: each layer keeps playing random clips.</summary>
public sealed class AmbientTrack : Track
{
    public AmbientLayer[] LayersToPlay { get; init; } = [];

    public override Playback GetPlayback() => PlaybackOnNewObject<AmbientPlayback>();
}

public sealed record AmbientClip(SoundClip ClipToPlay)
{
    public float Volume { get; init; } = 1f;

    public float StereoPan { get; init; }

    public RangedFloat Pitch { get; init; } = 1f;

    public bool IsLoop { get; init; }
}

/// <param name="AudioMixerGroup">The mixer group of its sounds.</param>
public sealed record AmbientLayer(string AudioMixerGroup, params AmbientClip[] Clips)
{
    /// <summary>Seconds after which a clip is faded out. Null plays whole clips.</summary>
    public RangedFloat? RandomLength { get; init; }

    /// <summary>Seconds of silence between two clips. Null for none.</summary>
    public RangedFloat? RandomInterval { get; init; }

    public bool FadeInClips { get; init; }

    public bool FadeOutClips { get; init; }

    public bool StartAtRandomTime { get; init; }

    public float FadeInTime { get; init; } = 1f;

    public float FadeOutTime { get; init; } = 1f;
}
