using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Comics;

/// <summary>Shows the next caption of a comic.</summary>
public sealed record CaptionMarker(double Time) : TimelineMarker(Time);

public sealed record PlayAudioEventMarker(double Time, BaseAudioEvent AudioEvent) : TimelineMarker(Time);

public sealed record StopAudioEventMarker(double Time, BaseAudioEvent AudioEvent) : TimelineMarker(Time);

/// <param name="TrackCategories">If set, the track is selected by these categories instead of the id.</param>
public sealed record PlayAmbientTrackMarker(double Time, int TrackId, IReadOnlyList<TrackCategory>? TrackCategories = null)
    : TimelineMarker(Time);

/// <param name="TrackCategories">If set, the track is selected by these categories instead of the id.</param>
public sealed record StopAmbientTrackMarker(double Time, int TrackId, IReadOnlyList<TrackCategory>? TrackCategories = null)
    : TimelineMarker(Time);
