/*
 * Checks that a ClipPlayer plays clips by name, runs queued ones in turn and reports whether
 * anything still plays.
 */
using MorvaneWorld.Engine.Animation;

namespace MorvaneWorld.Tests.Engine.Animation;

public sealed class ClipPlayerTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Clips_play_by_name_and_can_be_queued()
    {
        var ends = new List<string>();
        game.Frame();
        var player = new SceneObject("light").Add<ClipPlayer>();
        player.Add(new Clip("craft", 0.1f).Call(0.1f, () => ends.Add("craft")));
        player.Add(new Clip("claim", 0.1f).Call(0.1f, () => ends.Add("claim")));
        player.Add(new Clip("idle", 0.1f, loops: true));

        player.Play("craft");
        player.CrossFadeQueued("claim", 0f);
        // The looped clip comes last because it does not end by itself and would hold up whatever
        // was queued behind it.
        player.CrossFadeQueued("idle", 0f);
        game.Frames(20);
        Assert.Equal(["craft", "claim"], ends);

        // Neither an unknown name nor a clip that has already ended disturbs the one now playing.
        player.Play("unknown");
        player.Stop("craft");
        Assert.True(player.IsPlaying);
        player.Stop("idle");
        game.Frame();
        Assert.False(player.IsPlaying);
    }
}
