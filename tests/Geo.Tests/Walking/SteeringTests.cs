/*
 * Simulates a player who keeps holding a direction key, and checks where Steering leads them
 * around houses, rivers and piers. Each call of Steering.Step takes the present position and the
 * wanted direction and returns the next position, which the caller passes in again. Steering
 * remembers a detour between calls, so each walk needs its own instance and its steps must be made
 * in order. Path searches run at once inside the delegate given to the constructor, so the results
 * do not depend on timing.
 */
using System.Collections.Concurrent;
using System.Text;

namespace MorvaneWorld.Tests.Geo;

public class SteeringTests
{
    /// <summary>
    /// In metres, so 100 steps are 30 metres if nothing is in the way.
    /// </summary>
    private const float StepLength = 0.3f;

    private static readonly S2LatLng Middle = S2LatLng.FromDegrees(47.5035, 9.7135);

    /// <summary>From random streets in random directions, for about half a minute each.</summary>
    [Fact]
    public void Nobody_who_holds_a_key_stands_at_a_wall()
    {
        const int walks = 400, steps = 500, lastSteps = 100;
        var plane = new TangentPlane(Middle);
        var map = WorldMap.Open();
        var terrain = Terrain.Around(map, plane, Middle, 900);
        var tile = map.Load(S2CellId.FromLatLng(Middle)).On(plane);
        // The lines of the tile are relative to its anchor, which has to be added to get positions
        // on the plane.
        var anchor = new Vector2((float)tile.Anchor.East, (float)tile.Anchor.North);
        var starts = tile.Roads.Where(Terrain.IsWalked).Select(road => road.Line[0] + anchor).ToList();
        var stuck = new ConcurrentBag<string>();

        Parallel.For(0, walks, walk =>
        {
            // The number of the walk is the seed, so a failed walk can be repeated whatever thread
            // it ran on.
            var dice = new Dice((ulong)walk);
            var start = starts[dice.Below(starts.Count)];
            var at = terrain.OnPlane(start);
            var direction = dice.Heading();
            var steering = new Steering(search => Task.FromResult(search()));
            var walked = 0f;
            for (var step = 0; step < steps; step++)
            {
                var next = steering.Step(terrain, at, direction, StepLength);
                // Only the last 100 steps count, so a walker may hesitate earlier but must be
                // moving again by then.
                walked += step < steps - lastSteps ? 0 : (float)double.Hypot(next.East - at.East, next.North - at.North);
                at = next;
            }

            var isAtBank = Enumerable.Range(1, 15).Any(ahead => terrain.IsWaterAt(terrain.Within(at) + direction * ahead));
            // A walker must cover at least 15 of the possible 30 metres at the end, unless there
            // is water within 15 metres ahead, where stopping is allowed. More than 30.3 metres
            // would mean that some steps were too long. The && binds first, so the bank excuses
            // only the slow ones.
            if (walked < lastSteps * StepLength / 2 && !isAtBank || walked > (lastSteps + 1) * StepLength)
                stuck.Add($"from {start} towards {direction}: {walked} m at the end");
        });

        Assert.Empty(stuck);
    }

    [Fact]
    public void Detour_ends_with_a_new_direction()
    {
        var plane = new TangentPlane(Middle);
        var land = new DrawnMap(Middle)
        {
            Houses = [DrawnMap.Block(-30, 10, 30, 30)],
            Roads = [new(1, RoadUsage.Road, [new(-60, 60), new(60, 60)])],
        };
        var terrain = Terrain.Around(land, plane, Middle, 300);
        var steering = new Steering(search => Task.FromResult(search()));
        var at = (East: 0.0, North: 0.0);
        // 60 steps are 18 metres: about 10 to reach the wall, and the rest along it. Either side
        // is fine, so only the distance to the east or west is checked.
        for (var step = 0; step < 60; step++)
            at = steering.Step(terrain, at, Vector2.UnitY, StepLength);
        Assert.True(steering.IsAvoiding);
        Assert.InRange(Math.Abs(at.East), 3, 31);

        var turned = steering.Step(terrain, at, -Vector2.UnitY, StepLength);

        Assert.False(steering.IsAvoiding);
        // The very first step after turning round must go the full length straight south, with
        // nothing left of the detour.
        Assert.Equal(at.North - StepLength, turned.North, 3);
        // 120 metres are enough to pass a corner of the house and reach the street at north 60.
        for (var step = 0; step < 400; step++)
            turned = steering.Step(terrain, turned, Vector2.UnitY, StepLength);
        Assert.True(turned.North > 50, "The way around the house leads to the street behind it.");
    }

    /// <summary>The river crosses the way at an angle. Its only bridge is behind the player, and there is a street along their bank.</summary>
    [Fact]
    public void Way_along_a_river_goes_on_instead_of_back_to_a_bridge()
    {
        // The middle of the river is at north = east + 20, so the player starts on its
        // south-eastern bank. The bridge crosses at (-40, -20), behind them, and street 4 runs
        // beside the river on their side.
        var land = new DrawnMap(Middle)
        {
            Rivers = [new(1, [new(-200, -180), new(200, 220)], 20)],
            Roads =
            [
                new(2, RoadUsage.Road, [new(-25, -35), new(-55, -5)], IsBridge: true),
                new(3, RoadUsage.Road, [new(-150, -105), new(150, 195)]),
                new(4, RoadUsage.Road, [new(-100, -110), new(150, 140)]),
            ],
        };
        var terrain = Terrain.Around(land, new TangentPlane(Middle), Middle, 300);
        var way = Ride(terrain, Vector2.Zero, Vector2.UnitY, steps: 300);

        // Going back to the bridge would mean a north of about -20. Following the bank for 90
        // metres at 45 degrees ends near north 64 instead.
        Assert.InRange(way.Min(at => at.North), -10, 0);
        Assert.InRange(way[^1].North, 30, 90);
    }

    [Theory]
    [InlineData("past a bridge", -469, 150, 192, false)]
    [InlineData("past another one", -635, -520, 4, false)]
    [InlineData("towards the other bank", -545, -58, 110, true)]
    public void Rider_crosses_a_river_only_if_it_is_in_their_way(string ride, float east, float north, float heading, bool crosses)
    {
        var town = WorldMap.Open();
        var rivers = new MapChecks(town, Middle, 900).WaterLines;
        // Headings run clockwise from north, so the sine is the east part. 192 degrees gives about
        // (-0.21, -0.98), almost due south.
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(heading));

        var way = Ride(Terrain.Around(town, new TangentPlane(Middle), Middle, 900), new(east, north), new(sin, cos), steps: 1500);

        Assert.True(crosses == way.Exists(IsOverWater), ride);

        // Being within a metre of the river's middle line counts as crossing, so riding along the
        // bank does not.
        bool IsOverWater((double East, double North) at) =>
            rivers.Exists(river => MapChecks.Distance(river.Line, [new((float)at.East, (float)at.North)]) < 1);
    }

    /// <summary>A mole encloses the harbour, so a long way round would lead to the other side.</summary>
    [Fact]
    public void Nobody_turns_back_at_the_end_of_a_pier()
    {
        // Land lies to the left of a coastline, so everything south of north 0 is sea. The player
        // starts on the pier that ends at -60, inside the mole that bends round it.
        var text = new HandMadeExtract()
            .Way(1, "-2000,0 2000,0", "natural=coastline")
            .Way(2, "-300,10 300,10", "highway=residential")
            .Way(3, "0,10 0,-60", "man_made=pier")
            .Way(4, "40,10 40,-140 -100,-140", "man_made=pier")
            .Text;
        var shore = HandMadeExtract.Cell.Centre;
        var terrain = Terrain.Around(HandMadeExtract.Open(Encoding.UTF8.GetBytes(text), "piers.osm"), new TangentPlane(shore), shore, 350);

        var way = Ride(terrain, Vector2.Zero, -Vector2.UnitY, steps: 1000);

        Assert.InRange(way[^1].East, -5, 5);
        // The steps would suffice for 300 metres, so ending here means that the player stayed at
        // the tip.
        Assert.InRange(way[^1].North, -65, -58);
    }

    [Fact]
    public void Nobody_goes_to_and_fro_at_a_river_without_a_bridge()
    {
        var land = new DrawnMap(Middle)
        {
            Rivers = [new(1, [new(-300, 30), new(300, 30)], 20)],
            Roads = [new(2, RoadUsage.Road, [new(-50, 10), new(200, 10)])],
        };
        var terrain = Terrain.Around(land, new TangentPlane(Middle), Middle, 300);
        var way = Ride(terrain, Vector2.Zero, Vector2.UnitY, steps: 1000);

        // The sum of all moves east and west equals the final distance only if the player never
        // reverses: 5 metres east and 2 back would add up to 7, but end at 3.
        Assert.Equal(Math.Abs(way[^1].East), way.Zip(way.Skip(1), (a, b) => Math.Abs(b.East - a.East)).Sum(), 3);
    }

    private static List<(double East, double North)> Ride(Terrain terrain, Vector2 from, Vector2 direction, int steps)
    {
        var steering = new Steering(search => Task.FromResult(search()));
        // The start is included, so the list has one position more than there are steps.
        List<(double East, double North)> way = [terrain.OnPlane(from)];
        for (var step = 0; step < steps; step++)
            way.Add(steering.Step(terrain, way[^1], direction, StepLength));
        return way;
    }
}
