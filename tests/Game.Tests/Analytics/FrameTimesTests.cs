using MorvaneWorld.Analytics;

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

        Assert.Equal((16.5, 40.5), (times.Percentile(0.5), times.Percentile(0.95)));
        times.Reset();
        Assert.Equal(0, times.Percentile(0.95));
    }
}
