namespace MorvaneWorld.Combat.Fsm;

/// <summary>What a <see cref="TaskNode"/> does.</summary>
public abstract class StateAction
{
    /// <summary>For behaviours without state of their own.</summary>
    public static StateAction Of(Action? enter = null, Action? update = null, Action? exit = null) => new Inline(enter, update, exit);

    public virtual void OnEnter()
    {
    }

    public virtual void OnUpdate()
    {
    }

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

/// <summary>What a <see cref="DataTask{T}"/> does.</summary>
public abstract class DataAction<T>
{
    public abstract void OnEnter(T? data);

    public virtual void OnUpdate()
    {
    }

    public virtual void OnExit()
    {
    }
}
