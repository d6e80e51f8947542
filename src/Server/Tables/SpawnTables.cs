namespace MorvaneWorld.Server.Tables;

/// <summary>Which monsters appear where and for how long, in nests and when summoned.</summary>
public sealed record SpawnTables(
    IReadOnlyList<MonsterSpawn> Monsters,
    IReadOnlyList<MonsterStay> TimeToLive,
    IReadOnlyList<NestGuests> Nests,
    IReadOnlyList<Summoning> Summonings);

/// <summary>Relative frequency of a monster in a biome.</summary>
/// <param name="NightFactor">Multiplies the weight at night.</param>
public sealed record MonsterSpawn(int Biome, int MonsterId, int Weight, int NightFactor = 1);

public sealed record MonsterStay(int Rarity, int MinSeconds, int MaxSeconds);

/// <summary>The monsters of a nest and the reward for clearing it, for players of one rank.</summary>
public sealed record NestGuests(
    int PlayerRank, int GuardianRarity, int BossRarity, int LegendaryBossChance, int GoldMin, int GoldMax, int Experience);

/// <summary>
/// The monsters summoned by a scroll or a skill: their number, duration in seconds, and the chance of each rarity in percent.
/// </summary>
public sealed record Summoning(
    ItemTypeIds ItemTypeId, int ItemId, int Min, int Max, int Duration, int Common = 0, int Rare = 0, int Legendary = 0);
