namespace MorvaneWorld.Audio;

/// <summary>
/// Plays one track. After <see cref="Stop"/> it exists until the music has ended. Uses screen time, which stops while the
/// window is hidden.
/// </summary>
public abstract class Playback : Component
{
    public Track TrackToPlay { get; private set; } = null!;

    protected static double Now => Host.Current.Clock.ScreenTime;

    public abstract void Initialize(Track track);

    public abstract void Play();

    public abstract void Stop();

    /// <summary>Fades out and ends, without waiting for a suitable position in the music.</summary>
    public virtual void FadeOut(float seconds) => Stop();

    public abstract void Pause();

    public abstract void Resume();

    protected T PreInit<T>(Track track)
        where T : Track
    {
        if (track is not T own)
            throw new InvalidOperationException($"Wrong type while playing {track.Name} with {GetType().Name}");
        Object.Name = $"Ambient Playback ({track.Name})";
        TrackToPlay = track;
        return own;
    }

    protected SoundSource AddSource(string group, SoundClip? clip = null, bool loops = false)
    {
        var source = Object.Add<SoundSource>();
        source.Group = Host.Current.Sound.FindGroup(group);
        source.Clip = clip;
        clip?.Prepare();
        source.Loop = loops;
        return source;
    }
}
