namespace MorvaneWorld.Audio;

/// <summary>Base of music and soundscapes, with their playback settings.</summary>
public abstract class Track
{
    public int ID { get; init; } = -1;

    public string Name { get; init; } = "new_ambient_track";

    public TrackCategory Category { get; init; }

    public TrackCategory Optional { get; init; }

    /// <summary>Creates the playback on a new scene object.</summary>
    public abstract Playback GetPlayback();

    protected static T PlaybackOnNewObject<T>()
        where T : Playback, new() => new SceneObject(typeof(T).Name).Add<T>();
}
