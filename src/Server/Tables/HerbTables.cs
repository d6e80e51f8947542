namespace MorvaneWorld.Server.Tables;

/// <summary>Where herbs grow, their yields and their growth times.</summary>
public sealed record HerbTables(
    IReadOnlyList<HerbYield> Yields, IReadOnlyList<HerbRespawn> Respawn, IReadOnlyList<HerbGrowth> Growth);

public sealed record HerbYield(int HerbId, ItemTypeIds ItemTypeId, int ItemId, int Min, int Max, int Chance)
    : Drop(ItemTypeId, ItemId, Min, Max, Chance);

public sealed record HerbRespawn(int HerbId, int MinSeconds, int MaxSeconds);

/// <summary>Relative frequency of a herb in a biome.</summary>
public sealed record HerbGrowth(int Biome, int HerbId, int Weight);
