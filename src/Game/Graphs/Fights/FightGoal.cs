using MorvaneWorld.Combat;

namespace MorvaneWorld.Graphs;

/// <summary>Makes one of the conditions that end a fight, anew for each fight.</summary>
/// <param name="NotificationKey">The term under which the HUD counts the objective; null for one that it does not show.</param>
public sealed record FightEndConditionNode(Func<Fight, SignalBus, FightEndCondition> GetCondition, string? NotificationKey = null)
{
    public bool Optional { get; init; }

    public bool Interrupt { get; init; }
}

/// <summary>What wins or loses a fight. Goals joined by <c>&amp;</c> all have to be met.</summary>
public sealed record FightGoal(params IReadOnlyList<FightEndConditionNode> Conditions)
{
    public static FightGoal operator &(FightGoal a, FightGoal b) => new([.. a.Conditions, .. b.Conditions]);

    /// <summary>Shown and counted, but not needed.</summary>
    public FightGoal Optional() => new([.. Conditions.Select(condition => condition with { Optional = true })]);

    /// <summary>Ends the fight by itself, whatever the goals beside it say.</summary>
    public FightGoal Interrupting() => new([.. Conditions.Select(condition => condition with { Interrupt = true })]);
}

/// <summary>The goals of <c>g.Fight(…)</c>. Counted ones take the term under which the HUD shows them.</summary>
public static class FightGoals
{
    /// <summary>The monster's health is at or below this percentage.</summary>
    public static FightGoal EnemyHealth(float percentage) =>
        new(new FightEndConditionNode((fight, _) => new EnemyHPCondition(percentage, fight)));

    public static FightGoal PlayerHealth(float percentage) =>
        new(new FightEndConditionNode((fight, _) => new PlayerHPCondition(percentage, fight)));

    public static FightGoal Hits(int amount, string term, params HitType[] types) =>
        Counted(amount, term, (fight, signals) => CountedCondition.Hit(amount, term, types, signals, fight));

    public static FightGoal Parries(int amount, string term) =>
        Counted(amount, term, (_, signals) => CountedCondition.Parry(amount, term, signals));

    public static FightGoal SignCasts(int amount, string term) =>
        Counted(amount, term, (_, signals) => CountedCondition.SignCast(amount, term, signals));

    public static FightGoal BombThrows(int amount, string term) =>
        Counted(amount, term, (_, signals) => CountedCondition.ThrowBomb(amount, term, signals));

    private static FightGoal Counted(int amount, string term, Func<Fight, SignalBus, FightEndCondition> create)
    {
        return new(new FightEndConditionNode(Announce, term));

        FightEndCondition Announce(Fight fight, SignalBus signals)
        {
            signals.SafeFire(new FightObjectiveCreated(term, amount));
            return create(fight, signals);
        }
    }
}
