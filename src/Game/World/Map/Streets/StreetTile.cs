using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>All that stands on one cell, made in the background and never changed after.</summary>
/// <param name="Anchor">Its place on the plane of the whole map, metres east and north.</param>
/// <param name="Scatters">Trees and fixtures.</param>
/// <param name="Water">Flat boxes that hold the lakes and each stretch of the rivers.</param>
public sealed record StreetTile(
    S2CellId Cell,
    (double East, double North) Anchor,
    IReadOnlyList<StreetPiece> Pieces,
    IReadOnlyList<Scatter> Scatters,
    IReadOnlyList<Bounds> Water,
    HousePlan Houses);
