/*
 * Checks the performance reports that are sent as UniversalEvent over the signal bus. The tests
 * subscribe to the bus before they initialize a PerformanceReport, then fire loading and map
 * signals and compare what was sent. The frame time percentiles behind these reports are also
 * checked on their own.
 */
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Tests.Game.Analytics;

public sealed class PerformanceReportTests
{
    [Fact]
    public void Percentiles_ignore_rare_slow_frames()
    {
        var times = new FrameTimes();
        // Without any frames a percentile is 0, which is also the state that Reset restores.
        Assert.Equal(0, times.Percentile(0.5));
        for (var i = 0; i < 90; i++)
            times.Add(0.0161f);
        for (var i = 0; i < 9; i++)
            times.Add(0.0401f);
        times.Add(3f);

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
            game.Frame(0.3);
            report.Tick();
        }

        bus.Fire(new MapStateChangedSignal(MapState.Shop));
        // The tolerance of 1 ms allows for rounding to half milliseconds. Long frames of 300 ms
        // must count in full and not be capped.
        Assert.Equal(300, Assert.Single(screens).DoubleMap!["frame_time_median"], tolerance: 1.0);
    }

    [Fact]
    public void Loading_times_and_screens_have_the_documented_numbers()
    {
        using var game = new TestGame();
        var bus = new SignalBus();
        var sent = new List<string>();
        string[] numbers = ["state", "scene", "current_enviro_mechanic", "map_state"];
        // Each report becomes its name and the numbers it has, in the order of the array. Keys
        // that are absent are skipped, so a screen report has three numbers, without the state,
        // and a loading report has four.
        bus.Subscribe<UniversalEvent>(report => sent.Add(
            $"{report.Name} {string.Join(' ', numbers.Where(report.LongMap!.ContainsKey).Select(name => report.LongMap![name]))}"));
        new PerformanceReport(game.Host.Clock, new(), bus).Initialize();

        for (var start = 0; start < 2; start++)
        {
            bus.Fire(new GameLoadingStartedSignal());
            bus.Fire(new GameLoadingFinishedSignal());
        }

        bus.Fire(new EnviroLoadingSignal());
        bus.Fire(new EnviroEnteredSignal(EnviroMechanic.Fight, "forest"));
        bus.Fire(new MapStateChangedSignal(MapState.Shop));

        // Both game starts give a screen, a loading time and another screen, but the loading state
        // is 2 the first time and 3 the second. Entering the fight gives state 5, and the shop
        // changes only the screen.
        Assert.Equal(
        [
            "screen 2 1 1", "loading_time 2 2 1 1", "screen 2 1 1",
            "screen 2 1 1", "loading_time 3 2 1 1", "screen 2 1 1",
            "loading_time 5 4 5 2", "screen 4 5 2", "screen 2 1 9",
        ], sent);
    }
}
