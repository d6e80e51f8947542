using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Tables;

/// <summary>Which monsters appear where, how long they stay, who lives in nests and who answers a summons.</summary>
public sealed record SpawnTables(
    IReadOnlyList<MonsterSpawn> Monsters,
    IReadOnlyList<MonsterStay> TimeToLive,
    IReadOnlyList<NestGuests> Nests,
    IReadOnlyList<Summoning> Summonings);

/// <summary>How often a monster is met in a biome, compared with the others there.</summary>
/// <param name="NightFactor">Its weight is multiplied by this at night.</param>
public sealed record MonsterSpawn(int Biome, int MonsterId, int Weight, int NightFactor = 1);

public sealed record MonsterStay(int Rarity, int MinSeconds, int MaxSeconds);

/// <summary>The two guardians and the boss of a nest, and what clearing it pays, for players of one rank.</summary>
public sealed record NestGuests(
    int PlayerRank, int GuardianRarity, int BossRarity, int LegendaryBossChance, int GoldMin, int GoldMax, int Experience);

/// <summary>Who comes to a scroll or a skill: how many, for how many seconds, and the chances of each rarity in percent.</summary>
public sealed record Summoning(
    ItemTypeIds ItemTypeId, int ItemId, int Min, int Max, int Duration, int Common = 0, int Rare = 0, int Legendary = 0);
