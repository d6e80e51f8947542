/*
 * Feeds frame times of walks and rests to TimeToFollow and checks when it finds enough time for
 * sharp pictures while the camera moves.
 */
using MorvaneWorld.Desktop.Drawing;

namespace MorvaneWorld.Tests.Desktop;

public class TimeToFollowTests
{
    private readonly TimeToFollow time = new();

    private bool AfterWalk(double usualTime, int frames = 60) => After(frames, usualTime, isResting: false);

    private bool AfterRest(int frames) => After(frames, usualTime: 30, isResting: true);

    private bool After(int frames, double usualTime, bool isResting)
    {
        // As in a loop of control, the last answer decides whether the next walking frame is
        // sharp; resting frames always are.
        for (var i = 0; i < frames; i++)
            time.AddFrame(usualTime, isResting, isSharp: isResting || time.IsEnough);
        return time.IsEnough;
    }

    [Fact]
    public void A_walk_gets_soft_only_if_its_frames_stay_slow()
    {
        Assert.True(AfterWalk(45));
        AfterRest(10);
        // Twenty frames are too few to judge, however slow they are.
        Assert.True(AfterWalk(80, frames: 20));
        AfterRest(10);
        Assert.False(AfterWalk(60));
        // Fast frames do not make the same walk sharp again.
        Assert.False(AfterWalk(30));
    }

    [Fact]
    public void A_slow_machine_tries_again_less_and_less_often()
    {
        AfterWalk(60);
        Assert.False(AfterRest(250));
        Assert.True(AfterRest(100));
        Assert.False(AfterWalk(60));
        // After the second failure, 550 frames of rest are not enough, where 350 were before. The
        // successful walk at 40 ms below brings the shorter wait back.
        Assert.False(AfterRest(550));
        Assert.True(AfterRest(100));
        Assert.True(AfterWalk(40));
        AfterRest(10);
        Assert.False(AfterWalk(60));
        Assert.True(AfterRest(350));
    }
}
