/*
 * Checks how an Animator runs the states, transitions, clip events and layers that an AnimatorPlan
 * describes. Tests hand a plan to Build, which puts an Animator on an object beside a Fighter,
 * then set parameters or call Play and step a TestGame by frames. Clip events reach Fighter's
 * methods by name and are recorded in the shared list of calls, which shows both their number and
 * their order. Some clips use delegates instead, which write to local variables or to the same
 * list.
 */
using MorvaneWorld.Engine.Animation;

namespace MorvaneWorld.Tests.Engine.Animation;

public sealed class AnimatorTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> calls = [];

    public void Dispose() => game.Dispose();

    private enum Side
    {
        Up,
        Down,
    }

    /// <summary>
    /// Receiver of the named clip events. Its methods are private and take an enum or a float, so
    /// the recorded calls also show that non-public methods are found and that "down" and 0.5 are
    /// converted to Side.Down and a float.
    /// </summary>
    private sealed class Fighter : Component
    {
        public List<string> Calls { get; set; } = [];

        public Action? OnHit { get; set; }

        private void Hit(Side side)
        {
            Calls.Add($"hit {side}");
            OnHit?.Invoke();
        }

        /// <summary>
        /// Invariant formatting keeps the point in "slow 0.5" where the current culture would write
        /// a comma.
        /// </summary>
        private void SlowDown(float factor) => Calls.Add(FormattableString.Invariant($"slow {factor}"));

        private void EndAttack() => Calls.Add("end");
    }

    private Animator Build(AnimatorPlan plan)
    {
        game.Frame();
        var fighter = new SceneObject("fighter");
        // The list is set before the animator is added, because adding one applies its first state
        // at once.
        fighter.Add<Fighter>().Calls = calls;
        return fighter.Add(new Animator(plan));
    }

    private static AnimatorPlan Attack(bool loops = false)
    {
        var plan = new AnimatorPlan().Trigger("attack", "interrupt").Bool("guard").Float("speed");
        var layer = plan.Layer("base");
        layer.State("idle", new Clip("idle", 1f, loops: true)).To("attack", 0.05f, "attack").To("guarding", 0f, "guard");
        // The last event lies exactly at the end of the clip, where a step beyond the end could
        // easily lose it. The trigger leaves this state early, while Then needs no parameter.
        layer.State("attack", new Clip("attack", 0.5f, loops)
                .Call(0.1f, "SlowDown", 0.5)
                .Call(0.3f, "Hit", "down")
                .Call(0.5f, "EndAttack"))
            .To("idle", 0.2f, "interrupt")
            .Then("idle", 0.1f);
        layer.State("guarding").To("idle", 0f, When.Not("guard"));
        return plan;
    }

    /// <summary>
    /// A frame of 2 s at speed 8 goes far beyond the 0.5 s clip, so three events fall due in one
    /// step and must still come in order of time.
    /// </summary>
    [Theory]
    [InlineData(1 / 60.0, 1f)]
    [InlineData(0.1, 1f)]
    [InlineData(0.1, 0.08f)]
    [InlineData(2, 8f)]
    public void Clip_events_fire_once_at_any_frame_rate(double frame, float speed)
    {
        var animator = Build(Attack());
        animator.Speed = speed;
        animator.SetTrigger("attack");
        // The animator starts in idle, so idle counts as the end of the attack only after a first
        // call. At speed 0.08 a frame of 0.1 s moves the clip by 0.008 s, which makes about 63
        // frames; the limit of 2000 stops a run that would not finish.
        for (var i = 0; i < 2000 && (animator.GetState() is not { Name: "idle" } || animator.IsInTransition() || calls.Count == 0); i++)
            game.Frame(frame);

        Assert.Equal(["slow 0.5", "hit Down", "end"], calls);
        Assert.Empty(game.Log);
    }

    [Fact]
    public void Clip_event_without_a_receiver_is_logged_once()
    {
        // No method of Fighter matches "EndAtack". Its time comes round at 0.1, 0.35, 0.6 and 0.85
        // s, yet one message is expected.
        var blink = new Clip("Blink", 0.25f, loops: true).Call(0f, "EndAttack").Call(0.1f, "EndAtack");
        var animator = Build(AnimatorPlan.ByTriggers(blink));
        animator.Play("Blink");
        game.Frames(10, 0.1);
        Assert.Contains("EndAtack", Assert.Single(game.Log).Message);
    }

    [Fact]
    public void Looped_clip_fires_its_events_in_each_repetition()
    {
        var animator = Build(AnimatorPlan.ByTriggers(new Clip("Blink", 0.25f, loops: true).Call(0f, "EndAttack")));
        animator.Play("Blink");
        // Ten frames make 1 s, and the start of the 0.25 s clip falls at 0, 0.25, 0.5, 0.75 and 1
        // s.
        game.Frames(10, 0.1);
        Assert.Equal(5, calls.Count);
    }

    [Fact]
    public void No_events_fire_while_stopped_after_a_jump_or_after_an_interruption()
    {
        var animator = Build(Attack());
        animator.Speed = 0f;
        // The jump lands beyond the first two events, which are skipped and not made up for.
        animator.Play("attack", from: 0.7f);
        game.Frames(30);
        Assert.Empty(calls);

        animator.Speed = 1f;
        // Set before the next frame, so the attack is already being left when time moves again.
        // What remains of it during the 0.2 s fade raises nothing.
        animator.SetTrigger("interrupt");
        game.Frames(60);
        Assert.Equal("idle", animator.GetState().Name);
        Assert.Empty(calls);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.2f)]
    public void State_that_is_left_before_its_first_frame_raises_the_events_at_its_start(float fade)
    {
        var plan = new AnimatorPlan().Bool("open");
        var layer = plan.Layer("pages");
        layer.State("closed", new Clip("closed", 0.1f).Call(0, () => calls.Add("close")).Call(0.05f, () => calls.Add("late")))
            .To("opened", fade, "open");
        layer.State("opened", new Clip("opened", 0.1f).Call(0, () => calls.Add("open")));
        var animator = Build(plan);
        // No frame has run yet, so "closed" is left before its clip advances. Its event at 0 is
        // still due, while the one at 0.05 s is dropped, even when a fade keeps the clip playing
        // for a while.
        animator.SetBool("open", true);
        game.Frames(30);
        Assert.Equal(["close", "open"], calls);

        // A transition does not use up a bool as it does a trigger: "open" is still true, so the
        // state is left again at once.
        animator.Play("closed");
        game.Frames(30);
        Assert.Equal(["close", "open", "close", "open"], calls);
    }

    [Fact]
    public void Handler_that_plays_another_state_skips_the_remaining_events()
    {
        var animator = Build(Attack());
        animator.GetComponent<Fighter>()!.OnHit = () => animator.Play("guarding");
        animator.Speed = 8f;
        animator.Play("attack");
        // At speed 8 this frame covers 0.8 s, so the hit and the end are due in the same step. The
        // handler changes the state between them, and the end is dropped.
        game.Frame(0.1);
        Assert.Equal(["slow 0.5", "hit Down"], calls);
        // Read before another frame runs, since "guard" is false and would lead from guarding back
        // to idle.
        Assert.Equal("guarding", animator.GetState().Name);
    }

    [Fact]
    public void Trigger_stays_set_until_it_is_used_or_reset()
    {
        var animator = Build(Attack());
        animator.SetTrigger("attack");
        game.Frame();
        Assert.Equal(("idle", true, "attack"), (animator.GetState().Name, animator.IsInTransition(), animator.GetNextState()?.Name));

        // The attack state has no transition for this trigger, so it waits until idle is reached
        // again and then starts a second attack. That is why two ends are counted below.
        animator.SetTrigger("attack");
        animator.SetTrigger("interrupt");
        animator.ResetTrigger("interrupt");
        game.Frames(50);
        Assert.Equal("attack", animator.GetState().Name);
        game.Frames(60);
        Assert.Equal(("idle", false), (animator.GetState().Name, animator.IsInTransition()));
        Assert.Equal(2, calls.Count(call => call == "end"));
    }

    [Fact]
    public void Disabled_animator_keeps_its_state_but_a_deactivated_object_resets_it()
    {
        var animator = Build(Attack());
        animator.SetBool("guard", true);
        game.Frame();
        Assert.Equal("guarding", animator.GetState().Name);

        animator.Enabled = false;
        animator.Enabled = true;
        Assert.Equal("guarding", animator.GetState().Name);

        animator.Object.ActiveSelf = false;
        // Set while the object is inactive, this trigger must not start an attack later. Reaching
        // idle also shows that "guard" went back to false, or the animator would be guarding
        // again.
        animator.SetTrigger("attack");
        animator.Object.ActiveSelf = true;
        game.Frames(2);
        Assert.Equal(("idle", false), (animator.GetState().Name, animator.IsInTransition()));

        // The calls on a destroyed animator have no assertion; the test fails if they throw.
        animator.Object.DestroyNow();
        animator.SetTrigger("attack");
        animator.Play("attack");
    }

    [Fact]
    public void Transition_blends_two_clips_and_layers_override_each_other()
    {
        var value = -1f;
        // A constant curve makes the value depend on the blend weights alone and not on the time
        // within the clip.
        Clip Still(string name, float at) => new Clip(name, 1f, loops: true).Along(() => value, v => value = v, Curve.Constant(at));
        var plan = new AnimatorPlan();
        var below = plan.Layer("below");
        below.State("ten", Still("ten", 10f));
        below.State("twenty", Still("twenty", 20f));
        plan.Layer("above", weight: 0f).State("hundred", Still("hundred", 100f));

        var animator = Build(plan);
        // No frame has run since the animator was added, so the first state is applied on adding.
        Assert.Equal(10f, value);
        animator.CrossFade("twenty", 1f);
        game.Frames(5, 0.1);
        // Half of the 1 s fade has passed: (10 + 20) / 2 = 15.
        Assert.Equal(15f, value, 3);
        animator.SetLayerWeight(1, 0.5f);
        // A frame of no length applies the new weight without advancing the fade: 15 + 0.5 * (100
        // - 15) = 57.5.
        game.Frame(0);
        Assert.Equal(57.5f, value, 3);
        game.Frames(6, 0.1);
        // The fade is over after 1.1 s, so the lower layer gives 20 and the upper one pulls it
        // halfway to 100.
        Assert.Equal(60f, value, 3);
    }

    [Fact]
    public void Parameter_blends_between_clips()
    {
        var value = 0f;
        Clip Gait(string name, float at) => new Clip(name, 1f, loops: true).Along(() => value, v => value = v, Curve.Constant(at));
        var plan = new AnimatorPlan().Float("speed");
        plan.Layer("base").Blend("moving", "speed", (0f, Gait("stand", 0f)), (2f, Gait("walk", 10f)), (4f, Gait("run", 50f)));
        var animator = Build(plan);

        // Between two thresholds the neighbours are mixed by distance: 3 lies midway between walk
        // and run, so (10 + 50) / 2 = 30. Beyond the last threshold, as with 9, the last clip
        // counts in full.
        foreach (var (speed, expected) in new[] { (0f, 0f), (1f, 5f), (2f, 10f), (3f, 30f), (9f, 50f) })
        {
            animator.SetFloat("speed", speed);
            game.Frame();
            Assert.Equal(expected, value, 3);
        }

        var run = plan.Clips.Last();
        // The speed is still 9, so the replacement of the run clip shows undiluted.
        animator.Override(run, Gait("gallop", 80f));
        game.Frame();
        Assert.Equal(80f, value);
        Assert.Contains(animator.Clips, clip => clip.Name == "gallop");
    }

    [Fact]
    public void Unscaled_animator_ignores_slow_motion()
    {
        var alpha = 0.4f;
        var animator = Build(AnimatorPlan.ByTriggers(
            new Clip("Show", 0.2f).To(() => alpha, a => alpha = a, 1f).Call(0.2f, "EndAttack")));
        animator.IsUnscaled = true;
        game.Host.Clock.TimeScale = 0.001f;
        animator.SetTrigger("Show");
        // Six frames make 0.24 s, enough for the 0.2 s clip. Scaled by 0.001 they would barely
        // move it.
        game.Frames(6, 0.04);
        Assert.Equal((1f, 1), (alpha, calls.Count));
    }

    [Fact]
    public void Plan_with_an_unknown_target_state_is_refused()
    {
        var plan = new AnimatorPlan().Trigger("go");
        plan.Layer("base").State("here").To("nowhere", 0f, "go");
        // The constructor throws and not the call of To above, because a plan may name a state
        // before declaring it, as Attack does.
        Assert.Contains("nowhere", Assert.Throws<ArgumentException>(() => new Animator(plan)).Message);
    }
}
