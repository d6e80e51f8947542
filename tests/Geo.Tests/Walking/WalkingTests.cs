/*
 * Checks the ground that Terrain derives from a map, single steps on it, and the paths that
 * PathFinder finds across it. Most tests share one drawn terrain, Land, whose features lie so that
 * a bridge, a stream, a ferry, a river and a courtyard can each be tried. Coordinates are metres
 * east and north of Middle. A path does not contain its start, so the tests put that in front
 * before they measure or inspect the legs.
 */
namespace MorvaneWorld.Tests.Geo;

public class WalkingTests
{
    private static readonly S2LatLng Middle = S2LatLng.FromDegrees(48.2, 16.37);

    /// <summary>A river from west to east with a bridge 100 metres downstream, a stream, and a house around a courtyard.</summary>
    private static readonly Terrain Land = Terrain.Around(
        new DrawnMap(Middle)
        {
            Rivers = [new(1, [new(-600, 50), new(600, 50)], 30), new(2, [new(-50, -100), new(-50, 0)], 2)],
            Roads = [new(3, RoadUsage.Road, [new(100, 0), new(100, 100)], IsBridge: true), new(4, RoadUsage.Ferry, [new(0, 0), new(0, 100)])],
            Houses = [new(5, new(DrawnMap.Block(-20, -60, 20, -20).Ground.Outline, [DrawnMap.Block(-5, -45, 5, -35).Ground.Outline]), 8)],
        },
        new TangentPlane(Middle), Middle, 400);

    /// <summary>
    /// The point (0, 50) lies on the ferry line and is still blocked, so a ferry does not open the
    /// river as the bridge at east 100 does. The stream is only 2 metres wide and stays open.
    /// </summary>
    [Theory]
    [InlineData(0, 0, GroundType.Open)]
    [InlineData(0, 50, GroundType.Blocked)]
    [InlineData(100, 50, GroundType.Street)]
    [InlineData(-50, -50, GroundType.Open)]
    [InlineData(10, -40, GroundType.Blocked)]
    [InlineData(0, -40, GroundType.Open)]
    public void Bridges_and_brooks_can_be_crossed_but_not_houses_and_rivers(float east, float north, GroundType expected) =>
        Assert.Equal(expected, Land.At(new(east, north)));

    [Fact]
    public void Step_against_a_wall_slides_along_it_but_is_free_inside_it()
    {
        // The wall at north -20 is reached after about 10 steps. From then on only the eastward
        // part of each step counts, so the walk ends near -15 + 100 * 0.1 = -5.
        var end = Enumerable.Range(0, 100).Aggregate(new Vector2(-15, -19), (at, _) => Land.Step(at, new(0.1f, -0.1f)));

        Assert.InRange(end.X, -8, -4);
        Assert.InRange(end.Y, -20, -19.5f);
        // From a blocked start the whole step is allowed, or somebody inside a house could never
        // leave it.
        Assert.Equal(new Vector2(11, -40), Land.Step(new(10, -40), Vector2.UnitX));
    }

    [Fact]
    public void Nobody_who_has_stopped_inside_the_edge_of_a_wall_goes_through_the_house()
    {
        // This is 2 centimetres inside the northern wall. The freedom to move inside a house must
        // not let them walk on through it from here.
        var edge = new Vector2(0, -20.02f);

        List<Vector2> way = [edge, .. PathFinder.Find(Land, edge, new(0, -80))];
        var end = Enumerable.Range(0, 100).Aggregate(edge, (at, _) => Land.Step(at, new(0, -0.3f)));

        // The middle of each leg is tested, because the start itself is in the wall.
        Assert.DoesNotContain(GroundType.Blocked, way.Zip(way.Skip(1), (a, b) => Land.At((a + b) / 2)));
        Assert.InRange(end.Y, -20, -19);
    }

    [Fact]
    public void Path_does_not_cross_a_river_where_the_map_is_not_loaded()
    {
        var river = new DrawnMap(Middle) { Rivers = [new(1, [new(-600, 50), new(600, 50)], 30)] };
        var land = Terrain.Around(river, new TangentPlane(Middle), Middle, 150);

        // The river goes on beyond the loaded 150 metres and has no bridge. The path must stop at
        // the bank, at north 50 - 15 = 35, and not lead around the end of the known terrain.
        Assert.InRange(PathFinder.Find(land, Vector2.Zero, new(0, 100))[^1].Y, 30, 35);
    }

    [Theory]
    [InlineData(0, 100, 0, 100, 260)]
    [InlineData(30, 0, 30, 0, 30.1f)]
    [InlineData(0, 55, 0, 34, 36)]
    [InlineData(0, -40, 0, -19, 400)]
    public void Path_uses_the_bridge_and_ends_as_near_as_possible(float east, float north, float endEast, float endNorth, float longest)
    {
        // By the bridge, (0, 100) is about 106 + 30 + 106 = 242 metres away, within the 260
        // allowed. The goal at north 55 is in the river, and the limit of 36 keeps the path on the
        // near bank although the other one is closer to the goal.
        List<Vector2> way = [Vector2.Zero, .. PathFinder.Find(Land, Vector2.Zero, new(east, north))];

        // The end may be at most 2 metres further from the goal than the position given in the
        // row.
        Assert.InRange(Vector2.Distance(way[^1], new(east, north)), 0, Vector2.Distance(new(endEast, endNorth), new(east, north)) + 2);
        Assert.InRange(way.Zip(way.Skip(1), Vector2.Distance).Sum(), 0, longest);
        Assert.DoesNotContain(GroundType.Blocked, way.Zip(way.Skip(1), (a, b) => Land.At((a + b) / 2)));
    }

    [Fact]
    public void Path_finder_reaches_every_place_in_a_town()
    {
        var map = WorldMap.Open();
        var plane = new TangentPlane(Middle);
        var town = Terrain.Around(map, plane, Middle, 1000);
        var places = new StreetPlaces(map).In(S2CellId.FromLatLng(Middle)).Take(8)
            .Select(place => plane.FromLatLng(place.Position)).Select(at => new Vector2((float)at.East, (float)at.North)).ToList();

        // The last point must be exactly the goal, since a path that only ends nearby means that
        // the place was not reached.
        Assert.All(places.Skip(1), goal => Assert.Equal(goal, PathFinder.Find(town, places[0], goal)[^1]));
    }
}
