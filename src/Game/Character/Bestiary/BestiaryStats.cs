/*
 * Keeps, per rarity, how many monster types the storage holds and how many of them the player
 * knows beyond the locked state. Nothing is counted at construction: the numbers stay 0 until
 * OnGameStarted or a knowledge update triggers Refresh, which replaces them through Count and logs
 * them. Clear zeroes them only until the next such event.
 */
namespace MorvaneWorld.Character;

/// <summary>Numbers of monster types per rarity, in total and as met by the player, for analytics.</summary>
public sealed class BestiaryStats
{
    private readonly IIntStorage<Monster> monsters;
    private readonly BestiaryKnowledge knowledge;

    public BestiaryStats(IIntStorage<Monster> monsters, BestiaryKnowledge knowledge, SignalBus signalBus)
    {
        this.monsters = monsters;
        this.knowledge = knowledge;
        signalBus.Subscribe<OnGameStarted>(Refresh);
        knowledge.Updated += _ => Refresh();
    }

    public int TotalAmountCommonMonsters { get; private set; }

    public int TotalAmountRareMonsters { get; private set; }

    public int TotalAmountLegendaryMonsters { get; private set; }

    public int TotalAmountAchievedCommonMonsters { get; private set; }

    public int TotalAmountAchievedRareMonsters { get; private set; }

    public int TotalAmountAchievedLegendaryMonsters { get; private set; }

    public void Clear()
    {
        TotalAmountCommonMonsters = TotalAmountRareMonsters = TotalAmountLegendaryMonsters = 0;
        TotalAmountAchievedCommonMonsters = TotalAmountAchievedRareMonsters = TotalAmountAchievedLegendaryMonsters = 0;
    }

    private void Refresh()
    {
        (TotalAmountCommonMonsters, TotalAmountAchievedCommonMonsters) = Count(monster => monster.IsCommon());
        (TotalAmountRareMonsters, TotalAmountAchievedRareMonsters) = Count(monster => monster.IsRare());
        (TotalAmountLegendaryMonsters, TotalAmountAchievedLegendaryMonsters) = Count(monster => monster.IsLegendary());
        Log.Info($"PlayerStats => Bestiary Stats: CommonMonsters {TotalAmountAchievedCommonMonsters}/{TotalAmountCommonMonsters}, "
            + $"RareMonsters {TotalAmountAchievedRareMonsters}/{TotalAmountRareMonsters}, "
            + $"LegendaryMonster {TotalAmountAchievedLegendaryMonsters}/{TotalAmountLegendaryMonsters}");
    }

    /// <summary>
    /// Filters the storage once per call, so a refresh walks it three times. Both numbers come from
    /// the same list, so Met cannot exceed All. A type with no knowledge record, or a Locked one,
    /// counts only in All: five common types with one Started, one Locked and three without a
    /// record give (5, 1).
    /// </summary>
    private (int All, int Met) Count(Func<Monster, bool> isOfRarity)
    {
        var kinds = monsters.GetAll().Select(entry => entry.Value).Where(isOfRarity).ToList();
        return (kinds.Count, kinds.Count(kind => knowledge.GetKnowledge(kind) is { KnowledgeState: not MonsterKnowledge.State.Locked }));
    }
}
