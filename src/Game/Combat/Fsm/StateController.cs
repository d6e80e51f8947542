namespace MorvaneWorld.Combat.Fsm;

/// <summary>Steps a brain's machine. It is paused until <see cref="Start"/>, and may be stepped several times a frame.</summary>
public sealed class StateController(IBrain brain)
{
    private bool paused = true;

    public Node? CurrentState { get; private set; }

    /// <summary>Before <see cref="Start"/>. Transitions that a patch adds come after those of the brain.</summary>
    public void ApplyPatch(IEnumerable<BrainPatch>? patches)
    {
        foreach (var patch in patches ?? [])
            patch.Apply(brain);
    }

    public void Start()
    {
        paused = false;
        Reset();
    }

    public void Reset() => GoToState(brain.StartNode);

    public void GoToState(Node node)
    {
        CurrentState?.Exit();
        CurrentState = node;
        node.Enter();
    }

    /// <summary>Fires at most one transition, then updates the current state. A state without transitions is never updated.</summary>
    public void Update()
    {
        if (paused || CurrentState is not { Transitions: { Count: > 0 } transitions })
            return;

        var hasSolo = transitions.Exists(static transition => transition.Solo);
        for (var i = 0; i < transitions.Count; i++)
        {
            if (!transitions[i].Decide() || (hasSolo && !transitions[i].Solo))
                continue;
            GoToState(transitions[i].To);
            break;
        }

        // Entering a state may have ended the fight and cleaned this controller up.
        CurrentState?.Update();
    }

    public bool IsInState(Node node) => CurrentState == node;

    public void Pause() => paused = true;

    public void Resume() => paused = false;

    public void Cleanup()
    {
        var last = CurrentState;
        CurrentState = null;
        last?.Exit();
    }
}
