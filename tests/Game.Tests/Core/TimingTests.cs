/*
 * Checks the helpers that run code later: delayed actions counted in fixed ticks, a repeating
 * timer, and routines advanced by the frames of a scene. Delayed actions run inside FixedTick,
 * which the tests call by hand, so their results are exact, while the timer has to be awaited.
 */
using System.Collections;

namespace MorvaneWorld.Tests.Game.Core;

public sealed class TimingTests
{
    [Fact]
    public void Delayed_action_runs_once_in_the_tick_when_it_is_due()
    {
        var runner = new DelayedActionsRunner();
        var runs = 0;
        runner.QueueAction(() => runs++, 0.05f);

        // The third tick is the first to reach 0.05 seconds; two ticks together are still shorter.
        Assert.Equal([0, 0, 1, 1], RunsAfterEachTick(runner, 4, () => runs));
    }

    [Fact]
    public void Failing_action_is_not_repeated_and_does_not_block_others()
    {
        using var game = new TestGame();
        var runner = new DelayedActionsRunner();
        var failures = 0;
        var others = 0;
        runner.QueueAction(Fail, 0);
        runner.QueueAction(() => others++, 0);

        // The failing action was queued first, so the other one runs only if the exception is
        // caught inside the tick.
        Assert.Equal([1, 1], RunsAfterEachTick(runner, 2, () => others));
        Assert.Equal(1, failures);

        void Fail()
        {
            failures++;
            throw new InvalidOperationException("by intent");
        }
    }

    [Fact]
    public void Actions_can_queue_and_stop_others()
    {
        var runner = new DelayedActionsRunner();
        var log = "";
        var stopped = 0;
        runner.QueueAction(
            () =>
            {
                log += "first ";
                // The variable is read when the action runs; by then it holds the number of the
                // second action.
                runner.StopAction(stopped);
                // Even with a delay of 0, an action queued during a tick waits for the next one.
                runner.QueueAction(() => log += "next ", 0);
            },
            0);
        stopped = runner.QueueAction(() => log += "stopped ", 0);

        runner.FixedTick();
        Assert.Equal("first ", log);
        runner.FixedTick();
        Assert.Equal("first next ", log);
    }

    [Fact]
    public async Task Timer_continues_after_a_failing_call()
    {
        var calls = 0;
        var third = new TaskCompletionSource();
        using var timer = new AsyncTimer();
        _ = timer.Run(
            () =>
            {
                // Testing for equality lets later calls pass without completing the task a second
                // time, which would throw.
                if (++calls == 3)
                    third.SetResult();
                throw new OperationCanceledException("by intent");
            },
            0.001f);

        await third.Task.WaitAsync(TestWait.Limit);
    }

    [Fact]
    public void Routines_can_be_started_again_after_their_scene_is_unloaded()
    {
        using var game = new TestGame();
        game.Host.Scenes.Register(0, "first", () => { });
        var steps = 0;
        game.Host.Scenes.Load(0);
        game.Frame();
        RoutineRunner.PlayRoutine(Count());
        game.Host.Scenes.Load(0);
        game.Frames(3);
        var before = steps;

        RoutineRunner.PlayRoutine(Count());
        game.Frames(3);

        // One step runs at once and three follow in the frames. Had the old routine survived the
        // scene change, there would be 7.
        Assert.Equal(before + 4, steps);

        IEnumerator Count()
        {
            while (true)
            {
                steps++;
                yield return null;
            }
        }
    }

    private static int[] RunsAfterEachTick(DelayedActionsRunner runner, int ticks, Func<int> runs)
    {
        var seen = new int[ticks];
        for (var i = 0; i < ticks; i++)
        {
            runner.FixedTick();
            seen[i] = runs();
        }

        return seen;
    }
}
