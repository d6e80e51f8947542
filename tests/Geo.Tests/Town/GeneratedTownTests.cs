/*
 * Checks the towns that GeneratedTown makes from a seed: houses and trees stand clear of streets
 * and water, houses do not overlap, streets join up across cells, and the same seed gives the same
 * town. Most of the checks run on MapChecks, which gathers the tiles around a position and gives
 * their features in one flat coordinate system. The positions in Places include spots where the
 * cell grid is awkward, and the tests of StreetPlaces use them too.
 */
namespace MorvaneWorld.Tests.Geo;

public class GeneratedTownTests
{
    /// <summary>A city, a pole, the date line, a corner of the S2 cube, and the southern hemisphere.</summary>
    public static TheoryData<double, double, long> Places => new()
    {
        { 52.23, 21.01, 0 },
        { 90, 0, 0 },
        { -17.5, 179.9999, 3 },
        { 35.264389682754654, 45, 1 },
        { -33.92, 18.42, -5 },
    };

    [Theory]
    [MemberData(nameof(Places))]
    [InlineData(19.99, -29.24, 0)]
    [InlineData(46.57, 63.55, 0)]
    public void Houses_are_never_on_streets_or_in_water(double lat, double lng, long seed)
    {
        var map = new MapChecks(new GeneratedTown(seed), S2LatLng.FromDegrees(lat, lng), 650);
        Assert.Empty(map.MisplacedHouses());
        Assert.Empty(map.MisplacedTrees());
        Assert.All(map.Tiles, tile => Assert.True(tile.Roads.Sum(r => Length(r.Line)) > 1000));
        Assert.True(map.Houses.Count > 150, "A town has houses.");

        // Ids must differ between kinds of feature and between tiles as well: a house and a street
        // with the same id would fail here.
        var ids = map.Tiles.SelectMany(t => t.Roads.Concat<MapFeature>(t.Houses).Concat(t.Areas).Concat(t.WaterLines)).Select(f => f.Id).ToList();
        Assert.Equal(ids.Count, ids.Distinct().Count());
    }

    [Theory]
    [MemberData(nameof(Places))]
    [InlineData(44.03, -105, 0)]
    public void Houses_neither_overlap_nor_have_sharp_corners(double lat, double lng, long seed)
    {
        var map = new MapChecks(new GeneratedTown(seed), S2LatLng.FromDegrees(lat, lng), 650);
        // The first corner of each bad house is kept, so a failure shows where to look.
        Assert.Empty(map.Houses.Where(house => SharpestCorner(house.Ground.Outline) < 50).Select(house => house.Ground.Outline[0]));

        // Adjoining houses share a wall, so each is compared without its outermost 15 centimetres or so.
        var rings = map.Houses.Select(house => Shrink(house.Ground.Outline)).OrderBy(ring => ring[0].X).ToList();
        // The rings are sorted by the X of their first corner, so the inner loop can stop at the
        // first one 70 metres further on: from X = 10, it ends at 80. This relies on houses small
        // enough that two with first corners further apart cannot meet.
        for (var i = 0; i < rings.Count; i++)
            for (var k = i + 1; k < rings.Count && rings[k][0].X < rings[i][0].X + 70; k++)
                if (Vector2.DistanceSquared(rings[i][0], rings[k][0]) < 70 * 70)
                    Assert.False(Overlap(rings[i], rings[k]), $"Houses overlap at {rings[i][0]}");

        static Vector2[] Shrink(Vector2[] ring)
        {
            var middle = ring.Aggregate(Vector2.Add) / ring.Length;
            // Each corner moves 2 percent of its way to the middle, which is 15 centimetres for a
            // corner 7.5 metres away.
            return Array.ConvertAll(ring, corner => Vector2.Lerp(corner, middle, 0.02f));
        }

        // The two Inside calls find a house that lies wholly within another, where no walls meet.
        // The first corner is repeated at the end so that the line includes the closing wall.
        static bool Overlap(Vector2[] one, Vector2[] other) =>
            MapChecks.Inside(one, other[0]) || MapChecks.Inside(other, one[0]) || MapChecks.Distance([.. one, one[0]], other) == 0;

        // Acos gives 0 to 180 degrees, so an inward corner of 270 degrees counts as 90 and passes.
        static double SharpestCorner(Vector2[] ring) => Enumerable.Range(0, ring.Length).Min(i =>
        {
            // Adding the length first keeps the index from going negative: for corner 0 of 4 it is
            // (0 + 3) % 4 = 3.
            var before = Vector2.Normalize(ring[(i + ring.Length - 1) % ring.Length] - ring[i]);
            var after = Vector2.Normalize(ring[(i + 1) % ring.Length] - ring[i]);
            return double.RadiansToDegrees(Math.Acos(Vector2.Dot(before, after)));
        });
    }

    [Theory]
    [MemberData(nameof(Places))]
    public void All_streets_are_connected_across_cells(double lat, double lng, long seed)
    {
        var place = S2LatLng.FromDegrees(lat, lng);
        var map = new MapChecks(new GeneratedTown(seed), place, 650);

        // Two streets are connected if an end of one lies on the other.
        var group = Enumerable.Range(0, map.Roads.Count).ToArray();
        // Each street points to another one of its group, or to itself if it is the root. Touches
        // looks only at the ends of its first street, so both orders of a pair must be tried and k
        // cannot start at i + 1.
        for (var i = 0; i < group.Length; i++)
            for (var k = 0; k < group.Length; k++)
                if (Root(i) != Root(k) && Touches(map.Roads[i].Line, map.Roads[k].Line))
                    group[Root(i)] = Root(k);

        var largest = Enumerable.Range(0, group.Length).GroupBy(Root).Max(g => g.Count());
        // One group must hold at least 93 percent of the streets, for example 186 of 200.
        Assert.InRange(largest, group.Length * 0.93, group.Length);

        // Follows the links to the root and shortens them on the way back. It ends because only
        // the roots of different groups are linked, which cannot make a circle.
        int Root(int road) => group[road] == road ? road : group[road] = Root(group[road]);

        static bool Touches(Vector2[] one, Vector2[] other)
        {
            for (var i = 1; i < other.Length; i++)
                if (MapChecks.ToPoint(one[0], other[i - 1], other[i]) < 0.2f || MapChecks.ToPoint(one[^1], other[i - 1], other[i]) < 0.2f)
                    return true;
            return false;
        }
    }

    [Fact]
    public void Town_depends_only_on_the_seed()
    {
        var cell = S2CellId.FromLatLng(S2LatLng.FromDegrees(50.06, 19.94)).ParentForLevel(MapTile.Level);
        var first = new GeneratedTown(7).Load(cell);
        var again = new GeneratedTown(7).Load(cell);
        var other = new GeneratedTown(8).Load(cell);
        Assert.Equal(Describe(first), Describe(again));
        Assert.NotEqual(Describe(first), Describe(other));

        // Covers the streets and houses, but not the areas or water lines, so a difference in
        // those would go unnoticed.
        static string Describe(MapTile tile) =>
            string.Join(';', tile.Roads.Select(r => $"{r.Id} {r.Usage} {string.Join(' ', r.Line)}")
                .Concat(tile.Houses.Select(h => $"{h.Id} {string.Join(' ', h.Ground.Outline)}")));
    }

    /// <summary>
    /// A line of one point has length 0, but an empty line would throw, as Range gets a negative
    /// count.
    /// </summary>
    private static float Length(Vector2[] line) => Enumerable.Range(1, line.Length - 1).Sum(i => Vector2.Distance(line[i - 1], line[i]));
}
