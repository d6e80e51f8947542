/*
 * Times the steps that turn map data into a town: opening the map, loading tiles, meshing them and
 * placing fixtures. Each round loads its own list of tiles around a place, and the later steps
 * work on that list. The clock is restarted before each step, and Say prints the time since then.
 */
using System.Diagnostics;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Bench;

/// <summary>Measures the background work for a town of at least 1,000 houses and 1,000 roads.</summary>
internal static class MapMeshing
{
    public static void Run(string? extract)
    {
        var start = Stopwatch.GetTimestamp();
        var map = WorldMap.Open(extract);
        Say("Opening the map", start);

        // The second run is representative, because the first one includes JIT compilation.
        for (var round = 1; round <= 2; round++)
        {
            Console.WriteLine($"Round {round}");
            // Without a middle, the two rounds use different places, at latitudes 49.2 and 50.2.
            var place = map.FindMiddle() ?? S2LatLng.FromDegrees(48.2 + round, 16.37);
            start = Stopwatch.GetTimestamp();
            var tiles = new List<MapTile>();
            foreach (var cell in S2CellId.Around(place, MapTile.Level, 4000))
            {
                // Checked before each load, so the tile that reaches both totals is the last. If
                // the cells run out first, the town is smaller.
                if (tiles.Sum(t => t.Houses.Count) >= 1000 && tiles.Sum(t => t.Roads.Count) >= 1000)
                    break;
                tiles.Add(map.Load(cell));
            }

            Say($"  Loading {tiles.Count} tiles with {tiles.Sum(t => t.Houses.Count)} houses and {tiles.Sum(t => t.Roads.Count)} roads", start);

            start = Stopwatch.GetTimestamp();
            var mesher = new TileMesher();
            // ToList forces the lazy query to run here, within the measured time.
            var pieces = tiles.SelectMany(mesher.Mesh).ToList();
            Say($"  Meshing them into {pieces.Count} pieces with {pieces.Sum(p => p.Mesh.Vertices.Length)} corners", start);

            start = Stopwatch.GetTimestamp();
            var things = tiles.Select(tile => new FixturePlacer(tile)).Sum(furnished => furnished.Fixtures.Count + furnished.Trees.Count);
            Say($"  Furnishing them with {things} things", start);
        }
    }

    /// <summary>
    /// Callers build the text before the time is read here, so the sums in it count towards the
    /// duration.
    /// </summary>
    private static void Say(string what, long start) =>
        Console.WriteLine($"{what}: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");
}
