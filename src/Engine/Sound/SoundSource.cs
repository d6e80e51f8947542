namespace MorvaneWorld.Engine.Sound;

/// <summary>Plays one clip at a time, plus one-shots on top of it. Disabling it stops all of them.</summary>
public sealed class SoundSource : Component
{
    private readonly List<Voice> voices = [];

    public SoundClip? Clip { get; set; }

    /// <summary>Null for the master group.</summary>
    public MixerGroup? Group { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>From 0 to 1, for everything that the source plays, including one-shots that have started.</summary>
    public float Fade { get; set; } = 1f;

    /// <summary>2 = twice as fast and an octave higher.</summary>
    public float Pitch { get; set; } = 1f;

    /// <summary>−1 for left, 1 for right.</summary>
    public float Pan { get; set; }

    public bool Loop { get; set; }

    /// <summary>True until the last sample has been played, also while paused.</summary>
    public bool IsPlaying => voices.Exists(static voice => !voice.IsEnded && !voice.IsStopping && !voice.IsWaiting);

    /// <summary>Whether its clip has not started yet, after <see cref="PlayAfter(SoundSource, float)"/>.</summary>
    public bool IsWaiting => Main is { IsWaiting: true };

    /// <summary>Playback position in seconds; without a main clip, that of the latest one-shot.</summary>
    public float Position
    {
        get => (Main ?? Latest)?.Position ?? 0f;
        set
        {
            if ((Main ?? Latest) is { } voice)
                voice.Position = value;
        }
    }

    private Voice? Main => voices.Find(static voice => voice is { IsOneShot: false, IsEnded: false, IsStopping: false });

    private Voice? Latest => voices.FindLast(static voice => voice is { IsEnded: false, IsStopping: false });

    private static Mixer Mixer => Host.Current.Sound;

    /// <summary>Plays the clip from its start.</summary>
    public void Play()
    {
        if (Main is { } main)
            main.Stop();
        if (Clip is { } clip)
            Begin(new Voice(this, clip, 1f, isOneShot: false));
    }

    /// <summary>
    /// Plays the clip when the main clip of another source reaches a position in seconds. The mixer starts it at this very sample, so slow
    /// frames do not delay it. If the position has passed, the clip is entered as if it had started then.
    /// </summary>
    public void PlayAfter(SoundSource leader, float position)
    {
        lock (Mixer.Gate)
        {
            Play();
            if (Main is { } own && leader.Main is { } first)
                own.StartAfter(first, position);
        }
    }

    /// <summary>
    /// Plays the clip when another clip that is playing reaches a position in seconds, or as many steps later as necessary. Plays it now if the
    /// other clip is not playing.
    /// </summary>
    public void PlayAfter(SoundClip leader, float position, float step)
    {
        lock (Mixer.Gate)
        {
            Play();
            if (Main is { } own && Mixer.Find(leader) is { } first)
                own.StartAfter(first, position + step * MathF.Max(0f, MathF.Ceiling((first.Position - position) / step)));
        }
    }

    /// <summary>Plays a clip once on top of the current sounds, with the current volume, pitch, pan and group.</summary>
    public void PlayOneShot(SoundClip clip, float volume = 1f) => Begin(new Voice(this, clip, volume, isOneShot: true));

    public void Stop()
    {
        foreach (var voice in voices)
            voice.Stop();
        voices.Clear();
    }

    public void Pause() => SetPaused(true);

    public void Resume() => SetPaused(false);

    protected internal override void OnDisabled() => Stop();

    private void Begin(Voice voice)
    {
        if (!IsActiveAndEnabled)
            return;
        voices.RemoveAll(static old => old.IsEnded || old.IsStopping);
        voice.Clip.Prepare();
        voices.Add(voice);
        Mixer.Add(voice);
    }

    private void SetPaused(bool isPaused)
    {
        foreach (var voice in voices)
            voice.IsPaused = isPaused;
    }
}
