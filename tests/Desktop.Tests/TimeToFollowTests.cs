using MorvaneWorld.Desktop.Drawing;

namespace MorvaneWorld.Tests.Desktop;

public class TimeToFollowTests
{
    private readonly TimeToFollow time = new();

    private bool AfterFrames(double usualTime, bool isResting, bool isSharp = true)
    {
        for (var i = 0; i < 60; i++)
            time.AddFrame(usualTime, isResting, isSharp);
        return time.IsEnough;
    }

    [Fact]
    public void A_walk_gets_soft_if_its_frames_are_too_slow_and_sharp_again_when_there_is_time()
    {
        Assert.True(AfterFrames(45, isResting: false));
        Assert.False(AfterFrames(60, isResting: false));
        Assert.False(AfterFrames(30, isResting: false, isSharp: false));
        Assert.False(AfterFrames(38, isResting: true));
        Assert.True(AfterFrames(28, isResting: true));
        Assert.True(AfterFrames(38, isResting: true));
    }

    [Fact]
    public void A_few_slow_frames_do_not_count()
    {
        for (var i = 0; i < 10; i++)
        {
            time.AddFrame(80, isResting: false, isSharp: true);
            time.AddFrame(80, isResting: true, isSharp: true);
        }

        Assert.True(time.IsEnough);
    }
}
