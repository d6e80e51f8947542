using MorvaneWorld.Combat;

namespace MorvaneWorld.Graphs;

/// <summary>Creates an end condition for each fight.</summary>
/// <param name="NotificationKey">Text key of the objective in the HUD. Null hides it.</param>
public sealed record FightEndConditionNode(Func<Fight, SignalBus, FightEndCondition> GetCondition, string? NotificationKey = null)
{
    public bool Optional { get; init; }

    public bool Interrupt { get; init; }
}

/// <summary>Conditions that win or lose a fight. Goals joined by <c>&amp;</c> must all be met.</summary>
public sealed record FightGoal(params IReadOnlyList<FightEndConditionNode> Conditions)
{
    public static FightGoal operator &(FightGoal a, FightGoal b) => new([.. a.Conditions, .. b.Conditions]);

    /// <summary>Displayed and counted, but not required.</summary>
    public FightGoal Optional() => new([.. Conditions.Select(condition => condition with { Optional = true })]);

    /// <summary>Ends the fight on its own, regardless of the other goals.</summary>
    public FightGoal Interrupting() => new([.. Conditions.Select(condition => condition with { Interrupt = true })]);
}

/// <summary>The goals for <c>g.Fight(…)</c>. Counted goals need the text key that the HUD displays.</summary>
public static class FightGoals
{
    /// <summary>Met when the monster's health is at or below this percentage.</summary>
    public static FightGoal EnemyHP(float percentage) =>
        new(new FightEndConditionNode((fight, _) => new EnemyHPCondition(percentage, fight)));

    public static FightGoal PlayerHP(float percentage) =>
        new(new FightEndConditionNode((fight, _) => new PlayerHPCondition(percentage, fight)));

    public static FightGoal Hit(int amount, string term, params HitType[] types) =>
        Counted(amount, term, (fight, signalBus) => CountedCondition.Hit(amount, term, types, signalBus, fight));

    public static FightGoal TimedHit(int amount, string term) =>
        Counted(amount, term, (_, signalBus) => CountedCondition.TimedHit(amount, term, signalBus));

    public static FightGoal Parry(int amount, string term) =>
        Counted(amount, term, (_, signalBus) => CountedCondition.Parry(amount, term, signalBus));

    public static FightGoal SignCast(int amount, string term) =>
        Counted(amount, term, (_, signalBus) => CountedCondition.SignCast(amount, term, signalBus));

    public static FightGoal BombThrow(int amount, string term) =>
        Counted(amount, term, (_, signalBus) => CountedCondition.ThrowBomb(amount, term, signalBus));

    private static FightGoal Counted(int amount, string term, Func<Fight, SignalBus, FightEndCondition> create)
    {
        return new(new FightEndConditionNode(Announce, term));

        FightEndCondition Announce(Fight fight, SignalBus signalBus)
        {
            signalBus.SafeFire(new FightObjectiveCreated(term, amount));
            return create(fight, signalBus);
        }
    }
}
