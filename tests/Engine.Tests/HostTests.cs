/*
 * Runs a whole game host without a window and checks how its parts work together: the order of the
 * phases in a frame, clocks and fixed ticks, suspending, restarting, and pointer, wheel and key
 * input. Tests set up objects or input, call Frame with a length in seconds, and compare what was
 * recorded. Input becomes visible only through a frame, so the calls between two frames matter.
 * The last tests need no frames and check rotations and transforms.
 */
using System.Collections;
using MorvaneWorld.Engine.Sound;

namespace MorvaneWorld.Tests.Engine;

public class HostTests : IDisposable
{
    private readonly TestGame game = new();
    /// <summary>
    /// Shared by the probes and the routines of a test, so its order is the order of the calls.
    /// </summary>
    private readonly List<string> steps = [];

    public void Dispose() => game.Dispose();

    private sealed class Probe : Component
    {
        /// <summary>
        /// Does nothing at first, as the component exists before a test can set it.
        /// </summary>
        public Action<string> Tell { get; set; } = _ => { };

        protected override void OnUpdate() => Tell("update");

        protected override void OnAnimate() => Tell("animate");

        protected override void OnLateUpdate() => Tell("late");

        protected override void OnFollowPicture() => Tell("follow");
    }

    /// <summary>
    /// Counts both kinds of ticks. It has to be added once for each interface, and the cast at the
    /// call chooses which one.
    /// </summary>
    private sealed class Counter : IFixedTickable, ITickable
    {
        public int Fixed { get; private set; }

        public int Frames { get; private set; }

        public void FixedTick() => Fixed++;

        public void Tick() => Frames++;
    }

    [Fact]
    public void Frame_phases_run_in_order()
    {
        new SceneObject("probe").Add<Probe>().Tell = steps.Add;
        game.Host.On(FramePhase.Draw, () => steps.Add("draw"));
        game.Host.On(FramePhase.Cameras, () => steps.Add("cameras"));
        game.Host.Routines.Start(Routine());
        Tween.To(() => 0f, _ => steps.Add("tween"), 1f, 10f);
        game.Host.MainThread.Enqueue(() => steps.Add("queue"));

        game.Frame();

        Assert.Equal(["queue", "update", "routine", "tween", "animate", "late", "cameras", "follow", "draw", "end"], steps);

        // Both waits end within the single frame: the first in the routine phase, after the
        // updates, and the second after drawing.
        IEnumerator Routine()
        {
            yield return null;
            steps.Add("routine");
            yield return Wait.EndOfFrame;
            steps.Add("end");
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Routine_that_deactivates_its_own_object_stops(int after)
    {
        // The probe is passed as the owner of the routine, which ties the routine to the active
        // state of its object. With 0 the object is switched off before the first yield, with 1
        // after one wait.
        var probe = new SceneObject("probe").Add<Probe>();
        game.Host.Routines.Start(Routine(), probe);
        game.Frames(3);
        Assert.Empty(steps);

        IEnumerator Routine()
        {
            for (var i = 0; i < after; i++)
                yield return null;
            probe.Object.ActiveSelf = false;
            yield return null;
            steps.Add("continued");
        }
    }

    [Fact]
    public void Long_frame_is_limited_and_slow_motion_does_not_change_fixed_ticks()
    {
        var counter = new Counter();
        game.Host.Ticks.Add((IFixedTickable)counter);
        game.Frame();
        // Two seconds count as no more than MaxFrameTime, so there are 5 fixed ticks and not about
        // 100.
        game.Frame(2);
        Assert.Equal(5, counter.Fixed);
        Assert.Equal(Clock.MaxFrameTime, game.Host.Clock.FrameTime);

        game.Host.Clock.TimeScale = 0.001f;
        // One second of frames adds about 50 fixed ticks, as these ignore the time scale. The game
        // time grows by only 0.001 s.
        game.Frames(50, 0.02);
        Assert.InRange(counter.Fixed, 54, 56);
        Assert.InRange(game.Host.Clock.GameTime, 0.1, 0.102);
    }

    [Fact]
    public void Suspended_game_runs_only_the_queue_and_fixed_ticks()
    {
        var counter = new Counter();
        game.Host.Ticks.Add((IFixedTickable)counter);
        game.Host.Ticks.Add((ITickable)counter);
        var told = new List<string>();
        game.Host.Paused += paused => told.Add($"pause {paused}");
        game.Host.FocusChanged += focused => told.Add($"focus {focused}");
        game.Frame();
        var real = game.Host.Clock.RealTime;

        game.Host.Suspend();
        // These 20 frames make one second, which has to give about 50 fixed ticks.
        game.Frames(20, 0.05);
        game.Host.Resume();
        game.Frame(0.5);

        // Resuming mirrors suspending: the focus goes first and comes back last.
        Assert.Equal(["focus False", "pause True", "pause False", "focus True"], told);
        // Only the frame before the suspension and the one after it have reached Tick.
        Assert.Equal(2, counter.Frames);
        Assert.True(counter.Fixed >= 49);
        // The first frame after resuming has no length for the game. The real time has grown by
        // its 0.5 s, but not by the second that was spent suspended.
        Assert.Equal(0f, game.Host.Clock.FrameTime);
        Assert.Equal(real + 0.5, game.Host.Clock.RealTime, 3);
    }

    [Fact]
    public void Restart_from_a_handler_removes_the_old_game()
    {
        var boots = 0;
        game.Host.Scenes.Register(0, "first", () => new SceneObject("probe").Add<Probe>().Tell = steps.Add);
        game.Host.Boot = () =>
        {
            boots++;
            game.Host.Scenes.Load(0);
        };
        game.Host.Start();
        for (var i = 0; i < 3; i++)
        {
            game.Frames(2);
            // Each round leaves something in every part that a restart has to empty: a routine, a
            // tween, a long sound, a room and a global value.
            game.Host.Routines.Start(Forever());
            Tween.Call(1000, () => { });
            var source = new SceneObject("song").Add<SoundSource>();
            source.Clip = new SoundClip("song", new float[SoundClip.Rate * 100]);
            source.Play();
            game.Host.Sound.Room = new RoomPlan(Seconds: 1, Wet: 1);
            game.Host.RenderScene.Globals.SetFloat("_Night", 1);
            // The request is made from the queue, in the middle of a frame, when the old game is
            // still in use.
            game.Host.MainThread.Enqueue(game.Host.RequestRestart);
            game.Frame();
        }

        game.Frame();
        steps.Clear();
        game.Frame();

        // One boot by Start and one for each of the three restarts.
        Assert.Equal(4, boots);
        // A probe that had survived from an earlier game would add its steps a second time.
        Assert.Equal(["update", "animate", "late", "follow"], steps);
        Assert.Equal((0, 0, 0), (game.Host.Routines.Count, game.Host.Tweens.Count, game.Host.Sound.SoundingCount));
        Assert.Equal((null, false), (game.Host.Sound.Room, game.Host.RenderScene.Globals.HasProperty("_Night")));
        Assert.Empty(game.Log);

        static IEnumerator Forever()
        {
            while (true)
                yield return null;
        }
    }

    [Fact]
    public void Clicks_that_are_faster_than_the_frames_do_not_go_on_after_the_last_one()
    {
        var input = game.Host.Input;
        for (var click = 0; click < 30; click++)
        {
            // X is the number of the click, so the positions that are collected later tell which
            // clicks they belong to.
            input.PressPointer(new(click, 0));
            input.MovePointer(new(click, 5));
            input.ReleasePointer(new(click, 5));
            // Ten frames have to cope with thirty clicks, so a backlog builds up.
            if (click % 3 == 0)
                game.Frame(0.3);
        }

        var begun = new List<float>();
        for (var i = 0; i < 20; i++)
        {
            game.Frame(0.3);
            begun.AddRange(input.Touches.Where(touch => touch.Phase == TouchPhase.Began).Select(touch => touch.Position.X));
        }

        // Once the clicking stops, only the last three clicks may still begin. Older ones must not
        // be played back late.
        Assert.Equal([27, 28, 29], begun);
    }

    /// <summary>The wheel is turned in one frame after the other.</summary>
    [Theory]
    [InlineData("notches of a mouse", new[] { -1f, 0, -1, -2, 1 }, new[] { -1, 0, -1, -2, 1 })]
    [InlineData("a slow swipe", new[] { 0.02f, 0, 0.02f, 0, 0, 0.02f }, new[] { 1, 0, 0, 0, 0, 0 })]
    [InlineData("a swipe with whole notches", new[] { 1f, 1.3f, 1, 2, 0.1f }, new[] { 1, 0, 0, 0, 0 })]
    [InlineData("two swipes", new[] { 0.4f, 0.4f, 0, 0, 0, 0, -0.4f, -0.4f }, new[] { 1, 0, 0, 0, 0, 0, -1, 0 })]
    [InlineData("a mouse after a swipe", new[] { 0.4f, 0, 0, 0, 0, 1, 1 }, new[] { 1, 0, 0, 0, 0, 1, 1 })]
    public void Wheel_turns_by_each_notch_and_each_swipe(string movement, float[] turns, int[] steps)
    {
        var counted = turns.Select(turn =>
        {
            game.Host.Input.TurnWheel(turn);
            // Whole turns count one by one, but a fraction starts a swipe, which gives a single
            // step however far it goes. Two idle frames, 0.08 s, do not end a swipe, while four,
            // 0.16 s, do. After that, whole turns count as notches again.
            game.Frame(0.04);
            return game.Host.Input.WheelSteps;
        });
        // Select is lazy, so this comparison is what turns the wheel and runs the frames, one for
        // each element.
        Assert.True(counted.SequenceEqual(steps), movement);
    }

    [Fact]
    public void Short_click_is_never_lost()
    {
        var input = game.Host.Input;
        // Both clicks are pressed and released before any frame runs, so the input has to store
        // them and hand out their phases in turn.
        input.PressPointer(new(10, 20));
        input.ReleasePointer(new(10, 20));
        input.PressPointer(new(30, 20));
        input.ReleasePointer(new(30, 20));
        var phases = new List<(TouchPhase, float)>();
        for (var i = 0; i < 6; i++)
        {
            game.Frame(1 / 15.0);
            phases.AddRange(input.Touches.Select(touch => (touch.Phase, touch.Position.X)));
        }

        Assert.Equal([(TouchPhase.Began, 10), (TouchPhase.Ended, 10), (TouchPhase.Began, 30), (TouchPhase.Ended, 30)], phases);
    }

    /// <param name="systemReleasesKeys">Some systems do this before they report that the window has lost the focus.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Lost_focus_cancels_a_touch_by_key(bool systemReleasesKeys)
    {
        var input = game.Host.Input;
        input.UseKeysAsTouch();
        input.PressKey(Key.Space);
        game.Frame();
        Assert.Equal(TouchPhase.Began, Assert.Single(input.Touches).Phase);

        if (systemReleasesKeys)
            input.ReleaseKey(Key.Space);
        input.CancelAll();
        game.Frame();
        // No frame has shown the release yet, so the cancellation must take its place. Otherwise
        // the touch would end like a completed tap.
        Assert.Equal(TouchPhase.Canceled, Assert.Single(input.Touches).Phase);
        game.Frame();
        Assert.Empty(input.Touches);
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 60, 0)]
    [InlineData(330, 200, 45)]
    [InlineData(90, 30, 0)]
    public void Euler_angles_are_converted_both_ways(float x, float y, float z)
    {
        var back = Rotation.Euler(x, y, z).ToEuler();
        // Different angles can mean the same rotation, above all at a pitch of 90 degrees, so the
        // rotations are compared. A quaternion and its negative are the same rotation, hence the
        // absolute value.
        Assert.Equal(1f, MathF.Abs(Quaternion.Dot(Rotation.Euler(back), Rotation.Euler(x, y, z))), 4);
    }

    [Fact]
    public void Rotations_match_the_left_handed_coordinate_system()
    {
        // Z is forward and Y is up: a yaw of 90 degrees turns forward to the right, and a pitch of
        // 90 degrees turns it down.
        Assert.True(Vector3.Distance(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Rotation.Euler(0, 90, 0))) < 1e-5);
        Assert.True(Vector3.Distance(-Vector3.UnitY, Vector3.Transform(Vector3.UnitZ, Rotation.Euler(90, 0, 0))) < 1e-5);
        var looking = Vector3.Normalize(new Vector3(1, -2, 3));
        Assert.True(Vector3.Distance(looking, Vector3.Transform(Vector3.UnitZ, Rotation.Look(looking))) < 1e-5);
    }

    [Fact]
    public void Reparenting_keeps_the_world_pose_on_request()
    {
        var parent = new SceneObject("parent");
        parent.Transform.SetPose(new(5, 0, 0), Rotation.Euler(0, 90, 0));
        parent.Transform.LocalScale = new(2, 2, 2);
        var child = new SceneObject("child");
        child.Transform.Position = new(1, 2, 3);

        child.Transform.SetParent(parent.Transform);
        // By default the world pose is kept, so the local values must make up for the parent's
        // offset, turn and double scale.
        Assert.True(Vector3.Distance(new(1, 2, 3), child.Transform.Position) < 1e-4);
        Assert.True(Vector3.Distance(Vector3.One, child.Transform.WorldScale) < 1e-4);

        child.Transform.SetParent(null, keepWorldPose: false);
        child.Transform.LocalPosition = new(0, 0, 1);
        child.Transform.SetParent(parent.Transform, keepWorldPose: false);
        // The local (0, 0, 1) is doubled by the scale, turned to X by the yaw and moved by 5: 2 +
        // 5 = 7.
        Assert.True(Vector3.Distance(new(7, 0, 0), child.Transform.Position) < 1e-4);
    }
}
