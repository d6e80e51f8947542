namespace MorvaneWorld.Audio;

/// <summary>Plays a track by its id, or one that fits exactly these categories and as many of the optional ones as possible.</summary>
public sealed record PlayAmbientTrackSignal(
    int TrackId, IReadOnlyList<TrackCategory>? Categories = null, IReadOnlyList<TrackCategory>? Optional = null)
{
    public PlayAmbientTrackSignal(IReadOnlyList<TrackCategory> categories, IReadOnlyList<TrackCategory>? optional)
        : this(0, categories, optional)
    {
    }
}

public sealed record StopAmbientTrackSignal(int TrackId, IReadOnlyList<TrackCategory>? Categories = null)
{
    public StopAmbientTrackSignal(IReadOnlyList<TrackCategory> categories)
        : this(0, categories)
    {
    }
}

/// <summary>Stops every track that has all of these categories.</summary>
/// <param name="FadeTime">Seconds in which the music fades. 0 lets it play its ending first.</param>
public sealed record StopAllAmbientTracksContainingCategories(IReadOnlyCollection<TrackCategory>? Value, float FadeTime = 0f)
    : SimpleSignal<IReadOnlyCollection<TrackCategory>?>(Value);

/// <summary>Stops all music and soundscapes.</summary>
public sealed record StopAmbientSignal;

/// <summary>Adds a further layer to the music, or removes it. Ignored by music that has none.</summary>
public sealed record MusicClimaxSignal(bool IsOn);

/// <summary>Whether music may pause between its variations. It must not where no soundscape is audible.</summary>
public sealed record AllowMusicPausesSignal(bool IsAllowed);
