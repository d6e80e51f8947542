namespace MorvaneWorld.Combat.Fsm;

/// <summary>
/// A state of a state machine. Its transitions are tried in the order in which they were added:
/// <code>idle.When(() => health.CurrentHP &lt;= 0, death).On(raise => player.Swiped += raise, attack);</code>
/// </summary>
public abstract class Node(string name)
{
    public event Action? OnEnter;
    public event Action? OnExit;
    public event Action? OnUpdate;

    /// <summary>One transition may be shared by several states.</summary>
    public List<Transition> Transitions { get; } = [];

    /// <summary>Discards events that were raised while the state was not active.</summary>
    public virtual void Enter()
    {
        ClearTransitions();
        OnEnter?.Invoke();
    }

    public virtual void Exit()
    {
        ClearTransitions();
        OnExit?.Invoke();
    }

    public virtual void Update() => OnUpdate?.Invoke();

    public Node AddTransition(Transition transition)
    {
        Transitions.Add(transition);
        return this;
    }

    public Node When(Func<bool> condition, Node to) => AddTransition(new DelegateTransition(to, condition));

    /// <summary>Leaves the state on the step after it was entered.</summary>
    public Node Always(Node to) => When(static () => true, to);

    /// <param name="subscribe">Attaches the given handler to the event: <c>raise => owner.Event += raise</c>.</param>
    public Node On(Action<Action> subscribe, Node to) => AddTransition(new EventTransition(to, subscribe));

    /// <summary>Leaves the state after this many seconds of screen time.</summary>
    public Node After(IScreenTimeProvider time, Func<float> seconds, Node to) =>
        AddTransition(new TimedTransition(to, this, time, entered => time.GetTime() - entered >= seconds()));

    public override string ToString() => name;

    private void ClearTransitions()
    {
        foreach (var transition in Transitions)
            transition.Clear();
    }
}

/// <summary>A state with an optional action.</summary>
public sealed class TaskNode(string name, StateAction? action = null) : Node(name)
{
    private StateAction? action = action;

    public void SetAction(StateAction? replacement) => action = replacement;

    public override void Enter()
    {
        base.Enter();
        action?.OnEnter();
    }

    public override void Exit()
    {
        base.Exit();
        action?.OnExit();
    }

    public override void Update()
    {
        base.Update();
        action?.OnUpdate();
    }
}

/// <summary>A decision state without an action. Its transitions work like an if-else chain.</summary>
public sealed class Flow(string name) : Node(name);

/// <summary>A state whose action receives the data of the event that caused the transition.</summary>
public sealed class DataTask<T>(string name, DataAction<T>? action = null) : Node(name)
{
    private T? data;

    public void SetData(T value) => data = value;

    public override void Enter()
    {
        base.Enter();
        var value = data;
        data = default;
        action?.OnEnter(value);
    }

    public override void Exit()
    {
        base.Exit();
        action?.OnExit();
    }

    public override void Update()
    {
        base.Update();
        action?.OnUpdate();
    }
}
