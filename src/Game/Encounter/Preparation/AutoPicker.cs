using MorvaneWorld.Data;

namespace MorvaneWorld.Encounter;

/// <summary>Selects the sword and bomb to equip and the consumables to recommend.</summary>
public sealed class AutoPicker(AutoEquipController autoEquip, Catalogues catalogues)
{
    /// <summary>
    /// Returns the equipped sword, or the best available one if the monster is vulnerable only to that. If the fight provides swords,
    /// returns the first of them.
    /// </summary>
    public Sword? FindSword(Monster monster, PreparationItems items)
    {
        if (items.SwordsOverridden || monster.HitBy(items.FirstSword) is not null)
            return items.FirstSword;
        var best = autoEquip.CalculatePriority(items.Swords.GetAllItems(), monster).FirstOrDefault();
        return monster.HitBy(best) is null ? items.FirstSword : best;
    }

    /// <summary>Returns the best available bomb, or null when none is effective against the monster.</summary>
    public Bomb? FindBomb(Monster monster, PreparationItems items) =>
        autoEquip.CalculatePriority(items.Bombs.GetAllItems(), monster).FirstOrDefault();

    /// <summary>Returns the best potions and one oil from the catalogue, or the first ones that the fight provides.</summary>
    public List<TimedItem> Recommend(Monster monster, MonsterDifficulty difficulty, PreparationItems items)
    {
        var potions = items.PotionsOverridden ? items.Potions.GetAllItems() : autoEquip.CalculatePriority(catalogues.Potions.Records, monster);
        var oils = items.OilsOverridden ? items.Oils.GetAllItems() : autoEquip.CalculatePriority(catalogues.Oils.Records, monster);
        return [.. potions.Take(difficulty.RecommendPotionCount), .. oils.Take(Math.Min(difficulty.RecommendOilCount, 1))];
    }
}
