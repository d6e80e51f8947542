using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>The mesh of a part of a tile.</summary>
public sealed record StreetPiece(Surface Surface, Mesh Mesh, RoadUsage Usage, AreaKind Ground);
