namespace MorvaneWorld.Analytics;

/// <summary>The first time in this run that a monster of this kind is in range.</summary>
/// <param name="Source">"map", or how it was summoned.</param>
public sealed record MonsterInInteractionRangeAnalyticsEvent(string MonsterSlug, string Source);

/// <param name="MonsterList">Catalogue ids.</param>
public sealed record MonsterSummonedAnalyticsEvent(string Source, IReadOnlyList<int> MonsterList);

/// <summary>Numbers of monsters revealed by a senses potion.</summary>
public sealed record FalconUsedAnalyticsEvent(int CommonCount, int RareCount, int LegendaryCount);
