using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Conditions on the encounter that a behaviour graph belongs to.</summary>
public static class EncounterQueries
{
    /// <summary>True if the previous graph of the chain ended with a win. False after a loss, a surrender or without a result.</summary>
    public static GraphCondition PreviousFightWon { get; } = new(graph => ((BehaviourGraph)graph).Context.PreviousResult is Win);

    /// <summary>A number that distinguishes the tapped monster from others, to store in a fact. 0 without a monster.</summary>
    public static GraphValue EncounteredMonster { get; } = new(graph =>
        unchecked((int)(((BehaviourGraph)graph).Context.InjectedPOIs.OfType<MonsterInstance>().FirstOrDefault()?.Id ?? 0)));

    /// <summary>True if the tapped monster group or nest contains at least this many monsters of the type.</summary>
    public static GraphCondition Encounters(string monsterSlug, int minQuantity = 1) => new(graph =>
        ((BehaviourGraph)graph).Context.InjectedPOIs.OfType<MonsterInstance>().Count(monster => monster.Slug == monsterSlug) >= minQuantity);
}
