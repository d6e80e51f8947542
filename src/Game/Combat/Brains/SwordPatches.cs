using MorvaneWorld.Combat.Fsm;
using static MorvaneWorld.Combat.SwordEvent;

namespace MorvaneWorld.Combat;

/// <summary>A sword technique that the player can learn.</summary>
public abstract class SwordPatch(int order) : BrainPatch<SwordBrain>
{
    private int Order => order;

    /// <summary>Sorts the patches, because they depend on each other but are loaded in any order.</summary>
    public static IEnumerable<BrainPatch> InOrder(IEnumerable<BrainPatch> patches) =>
        patches.DistinctBy(patch => patch.GetType()).OrderBy(patch => (patch as SwordPatch)?.Order ?? int.MaxValue);
}

/// <summary>Adds fast attacks: a swipe right after a hit.</summary>
public sealed class FastAttackPatch() : SwordPatch(0)
{
    protected override void Patch(SwordBrain brain)
    {
        var attack = new TaskNode("Good attack", brain.States.FastAttack());
        var hit = new TaskNode("Good hit", brain.States.FastHit());
        brain.On(FinisherEntered, brain.Finisher, from: [attack, brain.GoodWindow, hit]);
        brain.On(WindowOpened, brain.GoodWindow, from: [brain.FirstHit, hit]);
        brain.On(Hit, hit, from: attack);
        brain.On(Swiped, attack, from: brain.GoodWindow);
        brain.GoodWindow.AddTransition(brain.ToIdle);
        brain.On(SwordEvent.WindowClosed, brain.LateWindow, from: brain.GoodWindow);
    }
}

/// <summary>Adds strong attacks: a well-timed swipe after a hit. The blade shows when.</summary>
public sealed class StrongAttackPatch() : SwordPatch(1)
{
    /// <summary>Maximum time from pressing to the detection of a swipe, in real seconds.</summary>
    private const double MaxSwipeTime = 0.15;

    protected override void Patch(SwordBrain brain)
    {
        var attack = new TaskNode("Perfect attack", brain.States.StrongAttack());
        var hit = new TaskNode("Perfect hit", brain.States.TimedHit());
        brain.On(WindowOpened, brain.PerfectWindow, from: brain.GoodWindow);
        brain.On(FinisherEntered, brain.Finisher, from: [brain.PerfectWindow, hit, attack]);
        brain.On(Swiped, attack, from: brain.PerfectWindow);
        brain.On(Hit, hit, from: attack);
        brain.On(WindowOpened, brain.GoodWindow, from: hit);
        brain.On(SwordEvent.WindowClosed, brain.LateWindow, from: brain.PerfectWindow);

        brain.GoodWindow.OnEnter += () => brain.Sword.Light?.Run();
        brain.GoodWindow.OnExit += () => brain.Sword.Light?.Cool();
        brain.PerfectWindow.OnEnter += () => brain.Sword.Light?.Glow();
        brain.PerfectWindow.OnExit += () => brain.Sword.Light?.Cool();

        // The press at the start of a swipe raises the sword for a parry. The swipe still counts as made in the window.
        var closed = double.NegativeInfinity;
        brain.PerfectWindow.OnExit += () => closed = Host.Current.Clock.ScreenTime;
        brain.Anticipate.Transitions.Insert(0, new EventTransition(
            attack,
            raise => brain.Sword.SwordActions.Subscribe(Swiped, raise),
            condition: () => Host.Current.Clock.ScreenTime - closed <= MaxSwipeTime));
    }
}

/// <summary>Adds parrying by holding the pointer. The parry is perfect while the blade is being raised.</summary>
public sealed class ParryPatch() : SwordPatch(2)
{
    protected override void Patch(SwordBrain brain)
    {
        var parrying = new TaskNode("Parrying", brain.States.LateAnticipate());
        brain.Anticipate.SetAction(brain.States.Anticipate());
        brain.On(
            InputHeldDown, brain.Anticipate,
            from: [brain.InterruptibleEngage, brain.Idle, brain.PerfectWindow, brain.LateWindow, .. brain.AfterFinisher]);
        brain.On(Swiped, brain.FirstAttack, from: parrying);
        brain.On(InputReleased, brain.Idle, from: [brain.Anticipate, parrying]);
        brain.On(AnticipationEnded, parrying, from: brain.Anticipate);
    }
}

/// <summary>A perfect parry reflects the damage.</summary>
public sealed class DeflectPatch() : SwordPatch(3)
{
    protected override void Patch(SwordBrain brain) => brain.Anticipate.SetAction(brain.States.AnticipateWithDeflect());
}

/// <summary>The finisher ignores taps until its window opens, and then waits for one.</summary>
public sealed class TutorialPatch() : SwordPatch(4)
{
    protected override void Patch(SwordBrain brain)
    {
        var clock = brain.Sword.Finisher;
        var finisherBlockedInput = new TaskNode("Finisher blocked input", brain.States.TutorialFinisher(showsHint: true));
        var finisherTooLateBlockedInput = new TaskNode("Finisher too late blocked input", brain.States.TutorialFinisher(showsHint: false));

        // Only the lower bound is checked: a long frame could skip the whole window, and the state has no other exit.
        brain.Finisher.Transitions.Clear();
        brain.Finisher.When(() => clock.HasWindowOpened, finisherBlockedInput);
        finisherBlockedInput.When(() => clock.HasWindowClosed, finisherTooLateBlockedInput);
        brain.On(SwordEvent.FinisherTapped, brain.FinisherProperAttack, from: finisherBlockedInput);
        finisherTooLateBlockedInput.When(() => clock.IsOver, brain.FinisherNoInput);
        brain.On(SwordEvent.FinisherTapped, brain.FinisherImproperAttack, from: finisherTooLateBlockedInput);
    }
}
