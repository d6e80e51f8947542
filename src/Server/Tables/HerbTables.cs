using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Tables;

/// <summary>Where herbs grow, what they give and how long they take to grow again.</summary>
public sealed record HerbTables(
    IReadOnlyList<HerbYield> Yields, IReadOnlyList<HerbRespawn> Respawn, IReadOnlyList<HerbGrowth> Growth);

public sealed record HerbYield(int HerbId, ItemTypeIds ItemTypeId, int ItemId, int Min, int Max, int Chance)
    : Drop(ItemTypeId, ItemId, Min, Max, Chance);

public sealed record HerbRespawn(int HerbId, int MinSeconds, int MaxSeconds);

/// <summary>How often a herb is found in a biome, compared with the others there.</summary>
public sealed record HerbGrowth(int Biome, int HerbId, int Weight);
