using MorvaneWorld.Combat.Fsm;
using static MorvaneWorld.Combat.SwordEvent;

namespace MorvaneWorld.Combat;

/// <summary>
/// The sword's state machine. It contains the first attack and the finisher; timing windows and parries are added by the learned <see
/// cref="SwordPatch"/>es.
/// </summary>
public sealed class SwordBrain : IBrain
{
    public SwordBrain(SwordStates states, SwordModule sword, IScreenTimeProvider time)
    {
        States = states;
        Sword = sword;
        Idle = new("Idle", states.Idle());
        FirstAttack = new("First attack", states.FirstAttack());
        FirstHit = new("First hit", states.FirstHit());
        LateWindow = new("Late Window", states.LateWindow());
        Finisher = new("Finisher", states.Finisher());
        FinisherProperAttack = new("Finisher proper attack", states.FinisherAttackWithInterrupt());
        FinisherImproperAttack = new("Finisher improper attack", states.FinisherAttack());
        FinisherNoInput = new("Finisher no input", states.FinisherNoInput());
        var lateAttack = new TaskNode("Late attack", states.StrongAttack());
        var lateHit = new TaskNode("Late hit", states.StrongHit());
        var properHit = new TaskNode("Finisher proper hit", states.FinisherProperHit());
        var improperHit = new TaskNode("Finisher improper hit", states.FinisherImproperHit());
        AfterFinisher = [properHit, improperHit, FinisherNoInput];
        ToIdle = new DelegateTransition(Idle, sword.IsIdling);

        StartNode = new TaskNode("Engage").AddTransition(ToIdle).After(time, () => sword.Settings.StalledDuration, InterruptibleEngage);
        On(Swiped, FirstAttack, from: InterruptibleEngage);
        InterruptibleEngage.AddTransition(ToIdle);

        On(FinisherEntered, Finisher, from: [Idle, FirstAttack, FirstHit, LateWindow, lateAttack, lateHit]);
        foreach (var state in (Node[])[FirstHit, LateWindow, .. AfterFinisher])
            state.AddTransition(ToIdle);
        On(Swiped, FirstAttack, from: [Idle, Anticipate, .. AfterFinisher]);
        On(Hit, FirstHit, from: FirstAttack);
        On(Swiped, lateAttack, from: LateWindow);
        On(Hit, lateHit, from: lateAttack);
        On(WindowOpened, GoodWindow, from: lateHit);

        var flow = new Flow("attack flow").When(() => sword.Finisher.IsProperFinisher, FinisherProperAttack).Always(FinisherImproperAttack);
        Finisher.When(() => sword.Finisher.IsOver, FinisherNoInput);
        On(SwordEvent.FinisherTapped, flow, from: Finisher);
        On(Hit, properHit, from: FinisherProperAttack);
        On(Hit, improperHit, from: FinisherImproperAttack);
    }

    public SwordStates States { get; }

    public SwordModule Sword { get; }

    public Node StartNode { get; }

    /// <summary>Fires when the rig is idle and the pointer is not held.</summary>
    public Transition ToIdle { get; }

    public TaskNode InterruptibleEngage { get; } = new("Interruptible Engage");

    public TaskNode Idle { get; }

    public TaskNode FirstAttack { get; }

    public TaskNode FirstHit { get; }

    /// <summary>From a hit to the clip event "OpenWindow". A swipe is a fast attack.</summary>
    public TaskNode GoodWindow { get; } = new("Good window");

    /// <summary>From "OpenWindow" to "CloseWindow". A swipe is a strong attack.</summary>
    public TaskNode PerfectWindow { get; } = new("Perfect window");

    public TaskNode LateWindow { get; }

    /// <summary>While the blade is being raised. A hit in this state is parried perfectly.</summary>
    public TaskNode Anticipate { get; } = new("Parrying and deflecting");

    public TaskNode Finisher { get; }

    public TaskNode FinisherProperAttack { get; }

    public TaskNode FinisherImproperAttack { get; }

    public TaskNode FinisherNoInput { get; }

    /// <summary>The three states that follow a finisher.</summary>
    public IReadOnlyList<Node> AfterFinisher { get; }

    /// <summary>Adds a transition to each of the given states.</summary>
    public void On(SwordEvent which, Node to, params IEnumerable<Node> from)
    {
        foreach (var state in from)
            state.On(raise => Sword.SwordActions.Subscribe(which, raise), to);
    }
}
