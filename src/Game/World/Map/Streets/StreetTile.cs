using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>All generated map data of one cell. Created in the background and immutable.</summary>
/// <param name="Anchor">Its position on the map's projection plane, in metres east and north.</param>
/// <param name="Scatters">Trees and fixtures.</param>
/// <param name="Water">Bounding boxes of lakes and river segments.</param>
public sealed record StreetTile(
    S2CellId Cell,
    (double East, double North) Anchor,
    IReadOnlyList<StreetPiece> Pieces,
    IReadOnlyList<Scatter> Scatters,
    IReadOnlyList<Bounds> Water,
    HousePlan Houses);
