namespace MorvaneWorld.Combat.Fsm;

/// <summary>A transition to another state. Transitions never unsubscribe, because the machine lives as long as its event sources.</summary>
public abstract class Transition(Node to)
{
    public Node To { get; } = to;

    /// <summary>While any transition of the current state is solo, only solo transitions fire.</summary>
    public bool Solo { get; set; }

    public abstract bool Decide();

    /// <summary>Resets the transition. Called whenever a state that contains it is entered or left.</summary>
    public virtual void Clear()
    {
    }
}

public sealed class DelegateTransition(Node to, Func<bool> condition) : Transition(to)
{
    public override bool Decide() => condition();
}

/// <summary>Fires depending on the screen time at which its source state was last entered.</summary>
public sealed class TimedTransition : Transition
{
    private readonly Func<float, bool> decide;
    private float enterTime;

    public TimedTransition(Node to, Node from, IScreenTimeProvider time, Func<float, bool> decide)
        : base(to)
    {
        this.decide = decide;
        from.OnEnter += () => enterTime = time.GetTime();
    }

    public override bool Decide() => decide(enterTime);
}

public sealed class EventTransition : Transition
{
    private bool fired;

    /// <param name="condition">If set, events are ignored while it returns false.</param>
    public EventTransition(Node to, Action<Action> subscribe, Func<bool>? condition = null)
        : base(to) => subscribe(() => fired = condition?.Invoke() ?? true);

    public override bool Decide() => fired;

    public override void Clear() => fired = false;
}

/// <summary>Passes the latest event data to its target state.</summary>
public sealed class DataEventTransition<T> : Transition
{
    private bool fired;

    public DataEventTransition(DataTask<T> to, Action<Action<T>> subscribe)
        : base(to) => subscribe(value =>
        {
            to.SetData(value);
            fired = true;
        });

    public override bool Decide() => fired;

    public override void Clear() => fired = false;
}

/// <summary>Fires after a delay that starts with its event. Other transitions of the state are blocked meanwhile.</summary>
public sealed class DelayedEventTransition : Transition
{
    private readonly IScreenTimeProvider time;
    private bool fired;
    private float invokeTime;
    private float delay;

    /// <param name="getDelay">Returns the delay for the screen time of the event.</param>
    public DelayedEventTransition(Node to, IScreenTimeProvider time, Func<float, float> getDelay, Action<Action> subscribe)
        : base(to)
    {
        this.time = time;
        subscribe(() =>
        {
            if (fired)
                return;
            Solo = fired = true;
            invokeTime = time.GetTime();
            delay = getDelay(invokeTime);
        });
    }

    public override bool Decide() => fired && delay < time.GetTime() - invokeTime;

    public override void Clear() => Solo = fired = false;
}
