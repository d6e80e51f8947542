using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Map;

namespace MorvaneWorld.Server.Contracts;

/// <summary>Something the player did that contracts may count.</summary>
internal abstract record Deed;

/// <param name="Foes">One, or up to three in a nest.</param>
/// <param name="Loot">Ingredients, one entry a piece.</param>
/// <param name="Items">What was prepared for it and thrown in it.</param>
internal sealed record FightFinished(
    bool Won, bool InNest, IReadOnlyList<Foe> Foes, IReadOnlyList<int> Loot, int Sword, SwordType SwordType, Daylight Light, FightItems Items) : Deed;

/// <param name="Counters">The thirteen numbers of a fight, by <see cref="Counter"/>.</param>
internal sealed record Foe(int Monster, IReadOnlyList<int> Counters)
{
    public int this[Counter counter] => (int)counter < Counters.Count ? Counters[(int)counter] : 0;
}

internal sealed record FightItems(IReadOnlyList<int> Bombs, IReadOnlyList<int> Potions, IReadOnlyList<int> Oils, IReadOnlyList<int> Thrown);

internal sealed record NestCleared : Deed;

internal sealed record DistanceWalked(int Metres) : Deed;

internal sealed record BombThrown(int Bomb) : Deed;

internal sealed record ItemCrafted(ItemTypeIds Kind, int Id) : Deed;

internal sealed record LevelReached(int Level) : Deed;

internal sealed record SkillAcquired(int Skill) : Deed;

internal sealed record QuestCompleted(int Quest) : Deed;

internal sealed record FightPrepared(FightItems Items, int Sword) : Deed;

internal sealed record SensesUsed(int Potion) : Deed;

internal sealed record HerbGathered(IReadOnlyList<int> Loot) : Deed;

internal enum SwordType
{
    Unspecified = -1,
    Steel = 0,
    Silver = 1,
}

/// <summary>The counters of a fight in the order in which they are sent.</summary>
internal enum Counter
{
    Duration = 0,
    PerfectAttacks = 1,
    Parries = 2,
    Deflects = 3,
    VorthCasts = 4,
    PyrraCasts = 5,
    TesselCasts = 6,
    StrongAttacks = 7,
    FastAttacks = 8,
    CriticalHits = 9,
    UsedProperOil = 10,
    PerfectParries = 11,
    BombsUsed = 12,
}
