using MorvaneWorld.Data;

namespace MorvaneWorld.Encounter;

/// <summary>Picks the bomb that goes into the slots and the consumables to recommend.</summary>
public sealed class AutoPicker(AutoEquipController autoEquip, Catalogues catalogues)
{
    /// <summary>The best of the bombs at hand, if any of them suits the monster.</summary>
    public Bomb? FindBomb(Monster monster, PreparationItems items) =>
        autoEquip.CalculatePriority(items.Bombs.GetAllItems(), monster).FirstOrDefault();

    /// <summary>The best potions and one oil of the whole catalogue, or the first of those that the fight offers.</summary>
    public List<TimedItem> Recommend(Monster monster, MonsterDifficulty difficulty, PreparationItems items)
    {
        var potions = items.PotionsOverridden ? items.Potions.GetAllItems() : autoEquip.CalculatePriority(catalogues.Potions.Records, monster);
        var oils = items.OilsOverridden ? items.Oils.GetAllItems() : autoEquip.CalculatePriority(catalogues.Oils.Records, monster);
        return [.. potions.Take(difficulty.RecommendPotionCount), .. oils.Take(Math.Min(difficulty.RecommendOilCount, 1))];
    }
}
