using MorvaneWorld.Audio;
using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Comics;

/// <summary>The next caption of a comic replaces the current one.</summary>
public sealed record CaptionMarker(double Time) : TimelineMarker(Time);

public sealed record PlayAudioEventMarker(double Time, BaseAudioEvent AudioEvent) : TimelineMarker(Time);

public sealed record StopAudioEventMarker(double Time, BaseAudioEvent AudioEvent) : TimelineMarker(Time);

/// <param name="TrackCategories">When set, they choose the track instead of the id.</param>
public sealed record PlayAmbientTrackMarker(double Time, int TrackId, IReadOnlyList<TrackCategory>? TrackCategories = null)
    : TimelineMarker(Time);

/// <param name="TrackCategories">When set, they choose the track instead of the id.</param>
public sealed record StopAmbientTrackMarker(double Time, int TrackId, IReadOnlyList<TrackCategory>? TrackCategories = null)
    : TimelineMarker(Time);
