using MorvaneWorld.Combat.Fsm;
using static MorvaneWorld.Combat.SwordEvent;

namespace MorvaneWorld.Combat;

/// <summary>A technique of the sword.</summary>
public abstract class SwordPatch(int order) : BrainPatch<SwordBrain>
{
    private int Order => order;

    /// <summary>Patches build on each other, but join the player's list as their assets arrive.</summary>
    public static IEnumerable<BrainPatch> InOrder(IEnumerable<BrainPatch> patches) =>
        patches.DistinctBy(patch => patch.GetType()).OrderBy(patch => (patch as SwordPatch)?.Order ?? int.MaxValue);
}

/// <summary>Combos: a swipe right after a hit is a fast blow.</summary>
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
        brain.On(WindowClosed, brain.LateWindow, from: brain.GoodWindow);
    }
}

/// <summary>A swipe a moment after a hit is a strong blow.</summary>
public sealed class StrongAttackPatch() : SwordPatch(1)
{
    protected override void Patch(SwordBrain brain)
    {
        var attack = new TaskNode("Perfect attack", brain.States.StrongAttack());
        var hit = new TaskNode("Perfect hit", brain.States.StrongHit());
        brain.On(WindowOpened, brain.PerfectWindow, from: brain.GoodWindow);
        brain.On(FinisherEntered, brain.Finisher, from: [brain.PerfectWindow, hit, attack]);
        brain.On(Swiped, attack, from: brain.PerfectWindow);
        brain.On(Hit, hit, from: attack);
        brain.On(WindowOpened, brain.GoodWindow, from: hit);
        brain.On(WindowClosed, brain.LateWindow, from: brain.PerfectWindow);
    }
}

/// <summary>Holding the pointer parries: perfectly while the blade rises, plainly afterwards.</summary>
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

/// <summary>A perfect parry sends the blow back.</summary>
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
        var inWindow = new TaskNode("Finisher blocked input", brain.States.TutorialFinisher(showsHint: true));
        var tooLate = new TaskNode("Finisher too late blocked input", brain.States.TutorialFinisher(showsHint: false));

        // Not "inside the window": one long frame would skip it, and the state has no other way out.
        brain.Finisher.Transitions.Clear();
        brain.Finisher.When(() => clock.HasWindowOpened, inWindow);
        inWindow.When(() => clock.HasWindowClosed, tooLate);
        brain.On(SwordEvent.FinisherTapped, brain.FinisherProperAttack, from: inWindow);
        tooLate.When(() => clock.IsOver, brain.FinisherNoInput);
        brain.On(SwordEvent.FinisherTapped, brain.FinisherImproperAttack, from: tooLate);
    }
}
