/*
 * Feeds made-up positions on an east-west line to a LocationDataAnalyzer and checks the target
 * position it derives. Read turns metres east of Middle into degrees and adds them as a reading,
 * while Wait runs game frames and ticks the analyzer. The analyzer, the map and the gyroscope stub
 * are shared by the steps of a test, so the order of readings, waits and speed changes decides the
 * result. AssertEast compares in metres, with 5 cm of tolerance for the conversion to degrees and
 * back.
 */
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
    public void Target_needs_two_readings_and_averages_up_to_five()
    {
        Read(10);
        Assert.Equal(0.5f, analyzer.BufferFill);
        Assert.Equal(Vector3.Zero, analyzer.AverageTargetPosition);

        Read(20);
        AssertEast(15, analyzer.AverageTargetPosition);
        AssertEast(20, analyzer.MostRecentTargetPosition);

        // With seven readings from 10 to 70, the last five average (30 + 40 + 50 + 60 + 70) / 5 =
        // 50. They fill the buffer to 5 × 0.5 = 2.5.
        for (var east = 30; east <= 70; east += 10)
            Read(east);
        AssertEast(50, analyzer.AverageTargetPosition);
        Assert.Equal(2.5f, analyzer.BufferFill);
    }

    [Fact]
    public void Repeated_reading_counts_once()
    {
        for (var i = 0; i < 10; i++)
            Read(10);
        Assert.Equal(0.5f, analyzer.BufferFill);
    }

    [Fact]
    public void Readings_are_ignored_half_a_second_after_the_device_stops()
    {
        Read(10);
        gyroscope.ForwardSpeed = 0;
        // After 0.4 s of standing still a reading still counts, so the fill rises to 1. The next
        // wait brings the total to 1.0 s, past the half second, and the reading at 22 leaves the
        // fill unchanged.
        Wait(0.4f);
        Read(20);
        Assert.Equal(1, analyzer.BufferFill);
        Wait(0.6f);
        Read(22);
        Assert.Equal(1, analyzer.BufferFill);
    }

    [Fact]
    public void Steady_movement_of_a_resting_device_is_accepted_as_driving()
    {
        gyroscope.ForwardSpeed = 0;
        for (var i = 0; i < 6; i++)
        {
            // The timestamps advance by a whole second per 10 m, while the game runs a third of a
            // second per reading.
            Read(i * 10, second: i);
            Wait(1 / 3f);
        }

        Assert.True(analyzer.BufferFill >= 1);
        AssertEast(50, analyzer.MostRecentTargetPosition);
    }

    [Fact]
    public void Targets_are_used_in_order()
    {
        Read(10);
        Read(20);
        Assert.True(analyzer.TryToMoveToTheNextPoint());
        AssertEast(20, analyzer.AverageTargetPosition);
        Assert.False(analyzer.TryToMoveToTheNextPoint());
        Assert.False(analyzer.TryToMoveToTheNextPoint());
    }

    [Fact]
    public void Jump_clears_the_previous_targets()
    {
        var jumps = 0;
        analyzer.ForceImmediatePositionUpdate += () => jumps++;
        Read(10);
        Read(20);
        // The jump gives a target at once, although the buffer is empty and two ordinary readings
        // would otherwise be needed.
        analyzer.SetTargetPositionWithoutSmoothing(plane.ToLatLng(500, 0));
        Assert.Equal(1, jumps);
        AssertEast(500, analyzer.AverageTargetPosition);
        Assert.Equal(0, analyzer.BufferFill);
    }

    [Fact]
    public void Targets_move_with_the_map_origin()
    {
        gyroscope.ForwardSpeed = 0;
        for (var i = 0; i < 3; i++)
            Read(12_000 + i * 10, second: i);
        // Read keeps measuring from Middle, so 12,030 m lies at 30 m after this move. The average
        // of 0, 10, 20 and 30 is 15, which holds only if the older readings are shifted too.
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
        // Steps of at most 0.1 s let the analyzer tick during the wait. The limit of 0.001 drops
        // the rounding rest, which would otherwise cost an extra frame.
        for (var left = seconds; left > 0.001f; left -= 0.1f)
        {
            game.Frame(Math.Min(left, 0.1f));
            analyzer.Tick();
        }
    }
}
