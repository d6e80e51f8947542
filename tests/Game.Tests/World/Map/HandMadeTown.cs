/*
 * Supplies the same small set of roads, areas and a house for whichever cell is loaded, so tests
 * know what to find on a tile. It can also throw for a set number of loads first, or report that
 * it needs a newer version.
 */
using MorvaneWorld.Geo;

namespace MorvaneWorld.Tests.Game.World.Map;

/// <summary>A map with one feature of each kind on each tile.</summary>
internal sealed class HandMadeTown : IMapSource
{
    private int failures;

    /// <summary>Number of loads that fail before one succeeds.</summary>
    public int Failures { get => failures; set => failures = value; }

    public S2LatLng? Middle => null;

    public bool NeedsNewerVersion { get; init; }

    public MapTile Load(S2CellId cell)
    {
        // Interlocked because tiles may be loaded on several threads. With 3 failures the counter
        // goes to 2, 1 and 0, which throw, then to -1, which succeeds.
        if (Interlocked.Decrement(ref failures) >= 0)
            throw new IOException("The map is torn here.");
        var tile = MapTile.Empty(cell);
        return tile with
        {
            Roads =
            [
                new Road(1, RoadUsage.LocalRoad, [new(-100, 0), new(100, 0)]),
                new Road(2, RoadUsage.ArterialRoad, [new(0, -100), new(0, 100)]),
                new Road(3, RoadUsage.Footpath, [new(20, 20), new(60, 20)]),
                new Road(4, RoadUsage.Rail, [new(-100, 50), new(100, 50)]),
            ],
            Areas = [new MapArea(5, AreaKind.Water, [Square(40, 60, 10)]), new MapArea(6, AreaKind.Park, [Square(-60, -60, 20)])],
            Houses = [new House(7, Square(30, -30, 8), 10)],
        };
    }

    /// <summary>
    /// The corners run counter-clockwise from the lowest x and y. Square(40, 60, 10) covers x from
    /// 30 to 50 and y from 50 to 70.
    /// </summary>
    private static Polygon Square(float x, float y, float half) =>
        new([new Vector2(x - half, y - half), new(x + half, y - half), new(x + half, y + half), new(x - half, y + half)]);
}
