using MorvaneWorld.Player;

namespace MorvaneWorld.Encounter;

/// <summary>Selects the consumables to recommend for a fight, from the catalogue or from those that the fight provides.</summary>
public sealed class RecommendedAutoPicker(AutoEquipController autoEquip, Catalogues catalogues, IPlayerModifiers modifiers)
{
    /// <param name="opponents">All monsters of the encounter. The preparation is for the last one.</param>
    public List<TimedItem> Recommend(IReadOnlyList<Monster> opponents, MonsterDifficulty difficulty, PreparationItems items)
    {
        List<TimedItem> recommended = [.. FindPotions(opponents[^1], items).Take(difficulty.RecommendPotionCount)];
        if (difficulty.RecommendOilCount > 0 && FindOil(opponents, items) is { } oil)
            recommended.Add(oil);
        return recommended;
    }

    /// <summary>Of equally good potions, prefers those that the player has, and of these the most advanced ones.</summary>
    private List<Potion> FindPotions(Monster monster, PreparationItems items) =>
        items.PotionsOverridden ? items.Potions.GetAllItems() : autoEquip.CalculatePriority(OwnFirst(items), monster);

    private Oil? FindOil(IReadOnlyList<Monster> opponents, PreparationItems items)
    {
        if (items.OilsOverridden)
            return items.Oils.GetAllItems().FirstOrDefault();
        var best = autoEquip.CalculatePriority(catalogues.Oils.Records, opponents[^1]).FirstOrDefault();
        return best is null ? null : KeepActive(best, opponents);
    }

    /// <summary>Returns the active oil instead if it is for the last opponent too, or for more of them than the one that would replace it.</summary>
    private Oil KeepActive(Oil best, IReadOnlyList<Monster> opponents)
    {
        return modifiers.FindReplacedOil(best) is { } active
            && (active.IsForFamily(opponents[^1].Family) || CountSuited(active) > CountSuited(best)) ? active : best;

        int CountSuited(Oil oil) => opponents.Count(opponent => oil.IsForFamily(opponent.Family));
    }

    /// <summary>The catalogue's potions. They are listed there by the level that unlocks them.</summary>
    private IEnumerable<Potion> OwnFirst(PreparationItems items)
    {
        var own = catalogues.Potions.Records.Where(potion => items.Potions.ContainsItem(potion) || modifiers.IsConsumableActive(potion)).ToList();
        return own.AsEnumerable().Reverse().Concat(catalogues.Potions.Records.Except(own));
    }
}
