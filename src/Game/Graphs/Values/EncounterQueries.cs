using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>What a behaviour graph can ask about its own encounter.</summary>
public static class EncounterQueries
{
    /// <summary>The previous graph of the chain ended with a win. A loss, a surrender and no result all count as not won.</summary>
    public static GraphCondition PreviousFightWon { get; } = new(graph => ((BehaviourGraph)graph).Context.PreviousResult is Win);

    /// <summary>The tapped monster, or the nest, holds at least so many of this kind.</summary>
    public static GraphCondition Encounters(string monsterSlug, int minQuantity = 1) => new(graph =>
        ((BehaviourGraph)graph).Context.InjectedPOIs.OfType<MonsterInstance>().Count(monster => monster.Slug == monsterSlug) >= minQuantity);
}
