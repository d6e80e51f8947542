using System.Numerics;
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World;

public sealed class LocationDataAnalyzerTests : IDisposable
{
    private static readonly S2LatLng Middle = S2LatLng.FromDegrees(52.2, 21);

    private readonly TestGame game = new();
    private readonly FlatMap map = new(Middle);
    private readonly StillOrMoving gyroscope = new();
    private readonly TangentPlane plane = new(Middle);
    private readonly LocationDataAnalyzer analyzer;

    public LocationDataAnalyzerTests() => analyzer = new LocationDataAnalyzer(map, gyroscope);

    [Fact]
    public void Two_readings_make_a_target_and_five_are_averaged()
    {
        Read(10);
        Assert.Equal(0.5f, analyzer.BufferFill);
        Assert.Equal(Vector3.Zero, analyzer.AverageTargetPosition);

        Read(20);
        AssertEast(15, analyzer.AverageTargetPosition);
        AssertEast(20, analyzer.MostRecentTargetPosition);

        for (var east = 30; east <= 70; east += 10)
            Read(east);
        AssertEast(50, analyzer.AverageTargetPosition);
        Assert.Equal(2.5f, analyzer.BufferFill);
    }

    [Fact]
    public void A_reading_that_comes_every_frame_counts_once()
    {
        for (var i = 0; i < 10; i++)
            Read(10);
        Assert.Equal(0.5f, analyzer.BufferFill);
    }

    [Fact]
    public void While_the_device_rests_readings_count_for_half_a_second_more()
    {
        Read(10);
        gyroscope.ForwardSpeed = 0;
        Wait(0.4f);
        Read(20);
        Assert.Equal(1, analyzer.BufferFill);
        Wait(0.6f);
        Read(22);
        Assert.Equal(1, analyzer.BufferFill);
    }

    [Fact]
    public void Readings_that_move_steadily_while_the_device_rests_are_a_ride()
    {
        gyroscope.ForwardSpeed = 0;
        for (var i = 0; i < 6; i++)
        {
            Read(i * 10, second: i);
            Wait(1 / 3f);
        }

        Assert.True(analyzer.BufferFill >= 1);
        AssertEast(50, analyzer.MostRecentTargetPosition);
    }

    [Fact]
    public void The_avatar_uses_up_its_targets_one_by_one()
    {
        Read(10);
        Read(20);
        Assert.True(analyzer.TryToMoveToTheNextPoint());
        AssertEast(20, analyzer.AverageTargetPosition);
        Assert.False(analyzer.TryToMoveToTheNextPoint());
        Assert.False(analyzer.TryToMoveToTheNextPoint());
    }

    [Fact]
    public void A_jump_forgets_the_way_before_it()
    {
        var jumps = 0;
        analyzer.ForceImmediatePositionUpdate += () => jumps++;
        Read(10);
        Read(20);
        analyzer.SetTargetPositionWithoutSmoothing(plane.ToLatLng(500, 0));
        Assert.Equal(1, jumps);
        AssertEast(500, analyzer.AverageTargetPosition);
        Assert.Equal(0, analyzer.BufferFill);
    }

    [Fact]
    public void When_the_worlds_middle_moves_every_kept_point_moves_with_it()
    {
        gyroscope.ForwardSpeed = 0;
        for (var i = 0; i < 3; i++)
            Read(12_000 + i * 10, second: i);
        map.TryMoveFloatingOrigin(new Vector3(12_000, 0, 0));

        // The ride is detected only now, so its first points are from before the move.
        Wait(0.6f);
        Read(12_030, second: 3);
        AssertEast(15, analyzer.AverageTargetPosition);
        AssertEast(30, analyzer.MostRecentTargetPosition);
    }

    public void Dispose() => game.Dispose();

    private static void AssertEast(float east, Vector3 point)
    {
        Assert.Equal(east, point.X, 0.05f);
        Assert.Equal(0, point.Z, 0.05f);
    }

    private void Read(float east, long second = 0)
    {
        var place = plane.ToLatLng(east, 0);
        analyzer.AddEntry(new(second, place.LatDegrees, place.LngDegrees));
    }

    private void Wait(float seconds)
    {
        for (var left = seconds; left > 0.001f; left -= 0.1f)
        {
            game.Frame(Math.Min(left, 0.1f));
            analyzer.Tick();
        }
    }
}
