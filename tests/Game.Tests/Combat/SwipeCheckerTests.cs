/*
 * Drives SwipeChecker with simulated pointer and key input and compares the directions it reports
 * with the expected ones. The checker hands its swipes to a callback that fills one list, which
 * the tests read. Input set on the host is seen once the local Frame helper advances the game and
 * then updates the checker, in that order.
 */
using MorvaneWorld.Combat;

namespace MorvaneWorld.Tests.Game.Combat;

public sealed class SwipeCheckerTests : IDisposable
{
    private static readonly Vector2 Start = new(500, 1000);

    private readonly TestGame game = new();
    private readonly List<SwipeDirection> swipes = [];
    private readonly SwipeChecker checker;

    public SwipeCheckerTests()
    {
        checker = new(new TouchController(), new SwipeSettings(), swipes.Add, null);

        // A host's first frame has no length.
        Frame();
    }

    private Input Input => game.Host.Input;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// A drag of 0.1 seconds takes 6 frames at 60 frames a second but a single one at 10, where
    /// press, movement and release fall together. Equal distances on both axes, as in 400 by 400,
    /// count as horizontal.
    /// </summary>
    [Theory]
    [InlineData(60, 175, 0, SwipeDirection.Right)]
    [InlineData(15, -175, 40, SwipeDirection.Left)]
    [InlineData(10, 0, 175, SwipeDirection.Up)]
    [InlineData(144, 30, -175, SwipeDirection.Down)]
    [InlineData(60, 400, 400, SwipeDirection.Right)]
    public void Quick_movement_is_one_swipe_at_any_frame_rate(int framesASecond, float x, float y, SwipeDirection expected)
    {
        Drag(new(x, y), seconds: 0.1, framesASecond);
        Assert.Equal([expected], swipes);
    }

    /// <summary>
    /// At a time scale of 0.05 the two real seconds shrink to 0.1 seconds of game time, as short as
    /// a quick swipe, so speed must come from real time.
    /// </summary>
    [Theory]
    [InlineData(60, 1)]
    [InlineData(10, 1)]
    [InlineData(60, 0.05f)]
    public void Slow_drag_is_no_swipe_even_in_slow_motion(int framesASecond, float timeScale)
    {
        game.Host.Clock.TimeScale = timeScale;
        Drag(new(0, 1000), seconds: 2, framesASecond);
        Assert.Empty(swipes);
    }

    [Fact]
    public void Held_pointer_can_swipe_again_after_detection_is_resumed()
    {
        Input.PressPointer(Start);
        // Only the first movement counts: the turns to -200 and back add nothing until detection
        // is resumed.
        foreach (var x in (int[])[200, -200, 200])
        {
            Input.MovePointer(Start + new Vector2(x, 0));
            Frame();
        }

        checker.ResumeDetection();
        Input.MovePointer(Start + new Vector2(200, 300));
        Frame();
        Assert.Equal([SwipeDirection.Right, SwipeDirection.Up], swipes);
    }

    [Fact]
    public void Movement_during_a_pause_is_no_swipe()
    {
        Input.PressPointer(Start);
        Frame();
        Input.MovePointer(Start + new Vector2(300, 0));
        // These frames bypass the checker, so it misses the jump of 300. In its next update just
        // the last step of 1 counts, and the later way back of 301 is a swipe.
        game.Frame();
        game.Frame();

        Input.MovePointer(Start + new Vector2(301, 0));
        Frame();
        Assert.Empty(swipes);

        Input.MovePointer(Start);
        Frame();
        Assert.Equal([SwipeDirection.Left], swipes);
    }

    [Fact]
    public void Arrow_key_swipes_while_space_is_held()
    {
        Input.MovePointer(Start);
        Frame();
        Input.PressKey(Key.Space);
        Frame();
        Input.PressKey(Key.Left);
        for (var i = 0; i < 6; i++)
            Frame();

        Assert.Equal([SwipeDirection.Left], swipes);
        Assert.True(checker.GetInputController().PointerHeldDown);
        Input.ReleaseKey(Key.Space);
        Frame();
        Assert.False(checker.GetInputController().PointerHeldDown);
    }

    private void Drag(Vector2 way, double seconds, int framesASecond)
    {
        Input.MovePointer(Start);
        Input.PressPointer(Start);
        var frames = (int)Math.Ceiling(seconds * framesASecond);
        for (var i = 1; i <= frames; i++)
        {
            Input.MovePointer(Start + way * i / frames);
            if (i == frames)
                Input.ReleasePointer(Start + way);
            Frame(framesASecond);
        }

        Frame(framesASecond);
    }

    private void Frame(int framesASecond = 60)
    {
        game.Frame(1.0 / framesASecond);
        checker.Update();
    }
}
