namespace MorvaneWorld.Combat.Fsm;

/// <summary>Runs a brain's state machine. Paused until <see cref="Start"/>; may be updated several times per frame.</summary>
public sealed class StateController(IBrain brain)
{
    private bool paused = true;

    public Node? CurrentState { get; private set; }

    /// <summary>Must be called before <see cref="Start"/>. Transitions of patches are tried after those of the brain.</summary>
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

    /// <summary>Fires at most one transition, then updates the current state. States without transitions are not updated.</summary>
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

        // Entering the state may have ended the fight and cleaned up this controller.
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
