namespace MorvaneWorld.Protocol.Contracts;

/// <summary>An action of the player that contracts may count.</summary>
public abstract record ContractEvent;

/// <param name="Foes">One monster, or up to three in a nest.</param>
/// <param name="Loot">Ingredient ids, one entry per piece.</param>
/// <param name="Items">Items that were prepared for the fight or used in it.</param>
public sealed record FightFinished(
    bool Won, IReadOnlyList<Foe> Foes, IReadOnlyList<int> Loot, int Sword, SwordType SwordType, Daylight Light,
    FightItems Items) : ContractEvent;

/// <param name="Counters">The thirteen counters of a fight, by <see cref="Counter"/>.</param>
public sealed record Foe(int Monster, IReadOnlyList<int> Counters)
{
    public int this[Counter counter] => (int)counter < Counters.Count ? Counters[(int)counter] : 0;
}

/// <param name="Thrown">Bombs thrown since the last preparation.</param>
/// <param name="SensesPotion">The last senses potion. A start on another day forgets it.</param>
public sealed record FightItems(
    IReadOnlyList<int> Bombs, IReadOnlyList<int> Potions, IReadOnlyList<int> Oils, IReadOnlyList<int> Thrown, int? SensesPotion = null);

/// <summary>A nest was won and paid gold.</summary>
public sealed record NestCleared : ContractEvent;

public sealed record DistanceWalked(int Metres) : ContractEvent;

public sealed record BombThrown(int Bomb) : ContractEvent;

public sealed record ItemCrafted(ItemTypeIds Kind, int Id) : ContractEvent;

public sealed record LevelReached(int Level) : ContractEvent;

public sealed record SkillAcquired(int Skill) : ContractEvent;

public sealed record QuestCompleted(int Quest) : ContractEvent;

public sealed record FightPrepared(FightItems Items, int Sword) : ContractEvent;

public sealed record SensesUsed(int Potion) : ContractEvent;

public sealed record HerbGathered(IReadOnlyList<int> Loot) : ContractEvent;

/// <summary>The time of day by the position of the sun, with the numbers used by contracts.</summary>
public enum Daylight
{
    Dawn = 1,
    Day = 2,
    Dusk = 3,
    Night = 4,
}

/// <summary>The counters of a fight, in the order of the protocol.</summary>
public enum Counter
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
