/*
 * Checks when the state machine follows a transition: order, events, delays and pauses. The test
 * class is itself the brain that supplies the start node. Each test first connects the nodes, then
 * starts the machine, and moves time by hand, so a state changes only in Update.
 */
using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Tests.Game.Combat;

public sealed class StateMachineTests : IBrain
{
    private readonly TaskNode start = new("start");
    private readonly TaskNode first = new("first");
    private readonly TaskNode second = new("second");
    private readonly StateController machine;
    private readonly GameScreenTimeProvider time = new();
    /// <summary>
    /// Collects the handlers that event transitions register; calling it raises the event.
    /// </summary>
    private Action? raise;

    public StateMachineTests() => machine = new(this);

    Node IBrain.StartNode => start;

    [Fact]
    public void Update_fires_only_the_first_matching_transition()
    {
        start.Always(first).Always(second);
        first.Always(second);
        machine.Start();

        machine.Update();

        // Both transitions of start match and the first one added wins. The machine also stops at
        // first, although its own transition matches as well.
        Assert.Same(first, machine.CurrentState);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Events_before_the_entry_of_a_state_are_ignored(bool raisedByEntry)
    {
        start.On(handler => raise += handler, first);
        // Must follow On, because the delegate is read here and would otherwise still be null.
        if (raisedByEntry)
            start.SetAction(StateAction.Of(enter: raise));
        // The handler is registered as soon as the transition is defined, so this event does
        // arrive, but entering the state discards it. An event raised by the enter action itself
        // counts.
        raise!();

        machine.Start();
        machine.Update();

        Assert.Equal(raisedByEntry, machine.IsInState(first));
    }

    [Fact]
    public void Delayed_transition_keeps_its_first_time_and_blocks_others()
    {
        start.Always(first).AddTransition(new DelayedEventTransition(second, time, _ => 1, handler => raise += handler));
        machine.Start();
        raise!();

        time.Update(1);
        // A second event must not restart the delay: counted from here it would end at 2, but the
        // state already changes at 1.1. At exactly 1 the delay is not over, and the pending
        // transition holds back the Always one.
        raise();
        machine.Update();
        Assert.Same(start, machine.CurrentState);

        time.Update(0.1f);
        machine.Update();
        Assert.Same(second, machine.CurrentState);
    }

    [Fact]
    public void Paused_state_machine_keeps_its_state()
    {
        start.After(time, () => 1, first);
        machine.Start();
        machine.Pause();
        // Time passes the limit of 1 during the pause, so the first update after Resume follows
        // the transition at once.
        time.Update(2);

        machine.Update();
        Assert.Same(start, machine.CurrentState);

        machine.Resume();
        machine.Update();
        Assert.Same(first, machine.CurrentState);
    }
}
