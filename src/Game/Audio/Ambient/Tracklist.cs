namespace MorvaneWorld.Audio;

/// <param name="Category">All categories that a request must name to get this track.</param>
/// <param name="Optional">Further categories. They decide between tracks with the same <paramref name="Category"/>.</param>
public sealed record TrackReference(int Id, string Address, TrackCategory Category, TrackCategory Optional = 0);

public sealed record Tracklist(IReadOnlyList<TrackReference> TrackReferences);
