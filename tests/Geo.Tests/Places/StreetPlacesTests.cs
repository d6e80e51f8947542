/*
 * Checks which places and start positions StreetPlaces chooses on a map, and how CachedMap keeps
 * the tiles that such a map loads. Generated towns test the general rules in several parts of the
 * world, while small drawn maps isolate one decision each, such as a river in between or a lane
 * that is too narrow. Positions are turned into metres east and north of a cell's centre with
 * TangentPlane, so that they can be compared with the lines and outlines of the map.
 */
namespace MorvaneWorld.Tests.Geo;

public class StreetPlacesTests
{
    [Theory]
    [MemberData(nameof(GeneratedTownTests.Places), MemberType = typeof(GeneratedTownTests))]
    public void Cell_has_36_to_46_places_on_streets_outside_of_houses_and_water(double lat, double lng, long seed)
    {
        var place = S2LatLng.FromDegrees(lat, lng);
        var cell = S2CellId.FromLatLng(place).ParentForLevel(MapTile.Level);
        var town = new CachedMap(new GeneratedTown(seed));
        var places = new StreetPlaces(town).In(cell);

        Assert.InRange(places.Count, 36, 46);
        Assert.Equal(places.Count, places.Select(p => p.Id).Distinct().Count());
        Assert.All(places, p => Assert.True(cell.Contains(p.Position)));
        Assert.All(places, p => Assert.NotEmpty(p.Biomes));
        // Find gets the id but no map, so the id alone must be enough to recover the position to
        // within a metre.
        Assert.All(places, p => Assert.InRange(StreetPlace.Find(p.Id)!.Value.DistanceTo(p.Position), 0, 1));

        var map = new MapChecks(town, cell.Centre, 900);
        // This needs the same centre as the MapChecks above, or the spots and the map's lines
        // would have different origins.
        var plane = new TangentPlane(cell.Centre);
        Assert.All(places, p =>
        {
            var (east, north) = plane.FromLatLng(p.Position);
            var spot = new Vector2((float)east, (float)north);
            Assert.True(map.Roads.Min(r => MapChecks.Distance(r.Line, [spot])) < 1.5f);
            Assert.DoesNotContain(map.Houses, h => MapChecks.Inside(h.Ground.Outline, spot));
            Assert.DoesNotContain(map.Ponds, pond => MapChecks.Inside(pond, spot));
            // The line is the middle of the water, so a spot is in it when it is closer than half
            // the width: less than 15 metres for a river of 30.
            Assert.DoesNotContain(map.WaterLines, w => MapChecks.Distance(w.Line, [spot]) < w.Width / 2);
        });
    }

    [Theory]
    [MemberData(nameof(GeneratedTownTests.Places), MemberType = typeof(GeneratedTownTests))]
    public void Start_positions_keep_a_distance_from_places(double lat, double lng, long seed)
    {
        var cell = S2CellId.FromLatLng(S2LatLng.FromDegrees(lat, lng));
        var streets = new StreetPlaces(new CachedMap(new GeneratedTown(seed)));
        var places = streets.In(cell);
        var starts = streets.StartsIn(cell);

        Assert.NotEmpty(starts);
        // Only the nearest place counts for each start: it must not be closer than 23 metres, yet
        // one must be within 200.
        Assert.All(starts, start => Assert.InRange(places.Min(place => place.Position.DistanceTo(start.Position)), 23, 200));
    }

    [Fact]
    public void Position_across_a_river_without_a_bridge_is_not_close()
    {
        var middle = S2CellId.FromLatLng(S2LatLng.FromDegrees(48.2, 16.37)).ParentForLevel(MapTile.Level).Centre;
        // The river covers north 30 to 60, between streets at 0 and 90. Much of the northern
        // street is also 90 to 140 metres from the middle in a straight line, so distance alone
        // would not rule it out.
        var map = new DrawnMap(middle)
        {
            Roads = [new(1, RoadUsage.Road, [new(-180, 0), new(180, 0)]), new(2, RoadUsage.Road, [new(-180, 90), new(180, 90)])],
            Rivers = [new(3, [new(-900, 45), new(900, 45)], 30)],
        };

        var spots = Enumerable.Range(0, 20).Select(seed => new StreetPlaces(map).FreeSpotAround(middle, 90, 140, new Random(seed))!).ToList();

        Assert.All(spots, spot => Assert.InRange(spot.Position.DistanceTo(middle), 80, 150));
        // North below 10 means the street on the near bank. The choice is random, so 3 of the 20
        // seeds may end elsewhere.
        Assert.True(spots.Count(spot => new TangentPlane(middle).FromLatLng(spot.Position).North < 10) >= 17);
    }

    /// <summary>A monster is several metres wide, so in a lane its model would stand half inside a house.</summary>
    [Theory]
    [InlineData(6, 0)]
    [InlineData(1, 36)]
    public void Places_in_a_narrow_lane_are_only_used_if_there_are_no_others(int streets, int fewestInLane)
    {
        var middle = S2CellId.FromLatLng(S2LatLng.FromDegrees(48.2, 16.37)).ParentForLevel(MapTile.Level).Centre;
        // The two houses leave a lane 6 metres wide around the street at north 0. Further streets
        // follow every 30 metres, clear of the houses, so with six streets there are five better
        // ones.
        var map = new DrawnMap(middle)
        {
            Roads = [.. Enumerable.Range(0, streets).Select(i => new Road((ulong)i, RoadUsage.Road, [new(-180, i * 30), new(180, i * 30)]))],
            Houses = [DrawnMap.Block(-200, -12, 200, -3), DrawnMap.Block(-200, 3, 200, 12)],
        };

        var norths = new StreetPlaces(map).In(S2CellId.FromLatLng(middle))
            .Select(place => new TangentPlane(middle).FromLatLng(place.Position).North).ToList();

        Assert.InRange(norths.Count, 36, 46);
        // With six streets both limits are 0, so no place may be in the lane. With one street all
        // the places have to be there, which is at least 36.
        Assert.InRange(norths.Count(north => north < 3), fewestInLane, fewestInLane == 0 ? 0 : 46);
    }

    [Fact]
    public void Places_are_the_same_at_every_start()
    {
        var cell = S2CellId.FromLatLng(S2LatLng.FromDegrees(47.37, 8.54));
        var first = new StreetPlaces(new GeneratedTown(5)).In(cell);
        var again = new StreetPlaces(new GeneratedTown(5)).In(cell);
        // The biomes are joined to a text so that the tuples compare their contents, whatever
        // collection holds them.
        Assert.Equal(first.Select(p => (p.Id, p.Position, string.Join(',', p.Biomes))),
            again.Select(p => (p.Id, p.Position, string.Join(',', p.Biomes))));
    }

    [Theory]
    [InlineData("")]
    [InlineData("no place at all!")]
    [InlineData("0000000000000000")]
    [InlineData("ffffffffffffffff")]
    public void Invalid_place_ids_are_not_found(string id) => Assert.Null(StreetPlace.Find(id));

    [Fact]
    public void Failed_tile_is_loaded_again_and_cached_tile_only_once()
    {
        var source = new FailsOnce();
        var map = new CachedMap(source, capacity: 4);
        var cells = S2CellId.Around(S2LatLng.FromDegrees(10, 10), MapTile.Level, 2000).Take(10).ToList();
        // The exception must reach the caller and must not be remembered as the result for this
        // cell, or the next line would fail too.
        Assert.Throws<InvalidOperationException>(() => map.Load(cells[0]));
        var tile = map.Load(cells[0]);
        Assert.Same(tile, map.Load(cells[0]));
        // The first cell is still cached here, but the nine others exceed the capacity of 4 and
        // push it out. The next load then has to ask the source again and gets another object.
        cells.ForEach(c => map.Load(c));
        Assert.NotSame(tile, map.Load(cells[0]));
    }

    private sealed class FailsOnce : IMapSource
    {
        private bool failed;

        public MapTile Load(S2CellId cell)
        {
            if (failed)
                return MapTile.Empty(cell);
            // This is set before throwing, because otherwise each later call would fail as well.
            failed = true;
            throw new InvalidOperationException();
        }
    }
}
