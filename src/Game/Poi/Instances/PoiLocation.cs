using MorvaneWorld.Geo;

namespace MorvaneWorld.Poi;

/// <summary>A location at which the server places objects.</summary>
public sealed record PoiLocation(ulong CellId, S2LatLng Coords, IReadOnlyList<int> BiomeIds);
