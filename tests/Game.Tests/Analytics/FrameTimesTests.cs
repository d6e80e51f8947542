/*
 * Checks how frame times are summarized: first the percentiles alone, then the median in the
 * report that a change of the map state triggers.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Tests.Game.Analytics;

public sealed class FrameTimesTests
{
    [Fact]
    public void Percentiles_ignore_rare_slow_frames()
    {
        var times = new FrameTimes();
        Assert.Equal(0, times.Percentile(0.5));
        for (var i = 0; i < 90; i++)
            times.Add(0.0161f);
        for (var i = 0; i < 9; i++)
            times.Add(0.0401f);
        times.Add(3f);

        // Of 100 frames, the 50th is among the 90 short ones and the 95th among the 9 of 40.1 ms,
        // so the 3 s frame has no effect. Results lie at half milliseconds: 16.1 gives 16.5.
        Assert.Equal((16.5, 40.5), (times.Percentile(0.5), times.Percentile(0.95)));
        times.Reset();
        Assert.Equal(0, times.Percentile(0.95));
    }

    [Fact]
    public void Slow_frames_are_reported_with_their_real_length()
    {
        using var game = new TestGame();
        var bus = new SignalBus();
        var screens = new List<UniversalEvent>();
        bus.Subscribe<UniversalEvent>(screens.Add);
        var report = new PerformanceReport(game.Host.Clock, new(), bus);
        report.Initialize();
        for (var i = 0; i < 20; i++)
        {
            // The frame must pass before the tick that measures it.
            game.Frame(0.3);
            report.Tick();
        }

        bus.Fire(new MapStateChangedSignal(MapState.Shop));
        Assert.Equal(300, Assert.Single(screens).DoubleMap!["frame_time_median"], tolerance: 1.0);
    }
}
