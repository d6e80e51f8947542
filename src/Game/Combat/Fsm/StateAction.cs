/*
 * Behaviour is attached to a state here: the node clears its transitions and raises its own event
 * before calling the matching hook.
 */
namespace MorvaneWorld.Combat.Fsm;

/// <summary>The behaviour of a <see cref="TaskNode"/>.</summary>
public abstract class StateAction
{
    /// <summary>Creates an action from callbacks.</summary>
    public static StateAction Of(Action? enter = null, Action? update = null, Action? exit = null) => new Inline(enter, update, exit);

    public virtual void OnEnter()
    {
    }

    /// <summary>
    /// Runs in the same step as OnEnter when a transition led here, but not while the state has no
    /// transitions.
    /// </summary>
    public virtual void OnUpdate()
    {
    }

    /// <summary>
    /// Also runs on cleanup, when the controller's CurrentState is already null.
    /// </summary>
    public virtual void OnExit()
    {
    }

    private sealed class Inline(Action? enter, Action? update, Action? exit) : StateAction
    {
        public override void OnEnter() => enter?.Invoke();

        public override void OnUpdate() => update?.Invoke();

        public override void OnExit() => exit?.Invoke();
    }
}

/// <summary>The behaviour of a <see cref="DataTask{T}"/>.</summary>
public abstract class DataAction<T>
{
    /// <summary>
    /// The data is default when the state was entered without SetData, since the node forgets it on
    /// each entry.
    /// </summary>
    public abstract void OnEnter(T? data);

    public virtual void OnUpdate()
    {
    }

    public virtual void OnExit()
    {
    }
}
