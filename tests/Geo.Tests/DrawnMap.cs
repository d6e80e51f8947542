using MorvaneWorld.Geo;

namespace MorvaneWorld.Tests;

/// <summary>An empty map with features added by a test, in metres east and north of a place.</summary>
internal sealed class DrawnMap(S2LatLng middle) : IMapSource
{
    public Road[] Roads { get; init; } = [];

    public House[] Houses { get; init; } = [];

    public WaterLine[] Rivers { get; init; } = [];

    public static House Block(float west, float south, float east, float north) =>
        new(1, new([new Vector2(west, south), new(east, south), new(east, north), new(west, north)]), 8);

    public MapTile Load(S2CellId cell) => cell.Contains(middle)
        ? new(cell, new TangentPlane(middle), (0, 0)) { Roads = Roads, Houses = Houses, WaterLines = Rivers }
        : MapTile.Empty(cell);
}
