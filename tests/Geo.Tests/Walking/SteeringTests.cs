using System.Numerics;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Tests.Geo;

public class SteeringTests
{
    private const float StepLength = 0.3f;

    private static readonly S2LatLng Middle = S2LatLng.FromDegrees(47.5035, 9.7135);

    [Fact]
    public void Nobody_who_holds_a_key_stands_at_a_wall()
    {
        var plane = new TangentPlane(Middle);
        var map = WorldMap.Open();
        var terrain = Terrain.Around(map, plane, Middle, 900);
        var tile = map.Load(S2CellId.FromLatLng(Middle)).On(plane);
        var anchor = new Vector2((float)tile.Anchor.East, (float)tile.Anchor.North);
        var starts = tile.Roads.Where(Terrain.IsWalked).Select(road => road.Line[0] + anchor).ToList();
        var dice = new Dice(4);

        Assert.All(Enumerable.Range(0, 60), _ =>
        {
            var at = terrain.OnPlane(starts[dice.Below(starts.Count)]);
            var direction = dice.Heading();
            var steering = new Steering(search => Task.FromResult(search()));
            var walked = 0f;
            for (var step = 0; step < 600; step++)
            {
                var next = steering.Step(terrain, at, direction, StepLength);
                walked = step < 500 ? 0 : walked + (float)double.Hypot(next.East - at.East, next.North - at.North);
                at = next;
            }

            Assert.InRange(walked, 100 * StepLength / 2, 101 * StepLength);
        });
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
        for (var step = 0; step < 60; step++)
            at = steering.Step(terrain, at, Vector2.UnitY, StepLength);
        Assert.True(steering.IsAvoiding);
        Assert.InRange(Math.Abs(at.East), 3, 31);

        var turned = steering.Step(terrain, at, -Vector2.UnitY, StepLength);

        Assert.False(steering.IsAvoiding);
        Assert.Equal(at.North - StepLength, turned.North, 3);
        for (var step = 0; step < 400; step++)
            turned = steering.Step(terrain, turned, Vector2.UnitY, StepLength);
        Assert.True(turned.North > 50, "The way around the house leads to the street behind it.");
    }
}
