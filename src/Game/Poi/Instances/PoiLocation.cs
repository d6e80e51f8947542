using MorvaneWorld.Geo;

namespace MorvaneWorld.Poi;

/// <summary>A place at which the server puts things.</summary>
public sealed record PoiLocation(ulong CellId, S2LatLng Coords, IReadOnlyList<int> BiomeIds);
