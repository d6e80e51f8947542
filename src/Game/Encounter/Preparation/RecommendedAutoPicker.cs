using MorvaneWorld.Data;
using MorvaneWorld.Player;

namespace MorvaneWorld.Encounter;

/// <summary>Selects the sword and bomb to equip and the consumables to recommend.</summary>
public sealed class AutoPicker(AutoEquipController autoEquip, Catalogues catalogues, IPlayerModifiers modifiers)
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

    /// <summary>
    /// Returns the best potions and one oil from the catalogue, or the first ones that the fight provides. Of equally good potions, it prefers
    /// those that the player has, and of these the most advanced ones.
    /// </summary>
    /// <param name="opponents">All monsters of the encounter. The preparation is for the last one.</param>
    public List<TimedItem> Recommend(IReadOnlyList<Monster> opponents, MonsterDifficulty difficulty, PreparationItems items)
    {
        var monster = opponents[^1];
        var potions = items.PotionsOverridden ? items.Potions.GetAllItems() : autoEquip.CalculatePriority(OwnFirst(items), monster);
        var oils = items.OilsOverridden
            ? items.Oils.GetAllItems()
            : autoEquip.CalculatePriority(catalogues.Oils.Records, monster).Take(1).Select(oil => KeepActive(oil, opponents));
        return [.. potions.Take(difficulty.RecommendPotionCount), .. oils.Take(Math.Min(difficulty.RecommendOilCount, 1))];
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
