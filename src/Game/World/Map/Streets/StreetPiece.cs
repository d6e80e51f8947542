using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>A part of a tile, ready to be drawn.</summary>
public sealed record StreetPiece(Surface Surface, Mesh Mesh, RoadUsage Usage, AreaKind Ground);
