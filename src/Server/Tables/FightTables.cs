namespace MorvaneWorld.Server.Tables;

/// <summary>Rewards of won fights.</summary>
public sealed record FightTables(IReadOnlyList<MonsterDrop> Loot, IReadOnlyList<FightExperience> Experience)
{
    /// <summary>All possible drops of a monster of this family and rarity.</summary>
    public IEnumerable<MonsterDrop> LootOf(int family, int rarity) =>
        Loot.Where(drop => drop.Rarity == rarity && (drop.FamilyId == 0 || drop.FamilyId == family));

    public FightExperience ExperienceFor(int rarity) =>
        Experience.FirstOrDefault(row => row.Rarity == rarity) ?? Experience[0];
}

/// <param name="FamilyId">The monster family, or 0 for all.</param>
public sealed record MonsterDrop(int FamilyId, int Rarity, ItemTypeIds ItemTypeId, int ItemId, int Min, int Max, int Chance)
    : Drop(ItemTypeId, ItemId, Min, Max, Chance);

/// <summary>Experience for a monster of one rarity: for killing it, and bonuses for good fighting.</summary>
/// <param name="FirstTime">For the first kill of a monster kind.</param>
/// <param name="CriticalHit">For each critical hit.</param>
public sealed record FightExperience(
    int Rarity, int Slain, int FirstTime, int CriticalHit, int ProperOil, int QuickFight, int PerfectParry);
