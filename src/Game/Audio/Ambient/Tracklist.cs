namespace MorvaneWorld.Audio;

/// <param name="Category">The combination that the track is for.</param>
/// <param name="Optional">What it suits besides; decides between tracks of one combination.</param>
public sealed record TrackReference(int Id, string Address, TrackCategory Category, TrackCategory Optional = 0);

public sealed record Tracklist(IReadOnlyList<TrackReference> TrackReferences);
