using MorvaneWorld.Data;

namespace MorvaneWorld.Encounter;

/// <summary>Selects the sword and bomb to equip, from the items available for a fight.</summary>
public sealed class BestOwnedAutoPicker(AutoEquipController autoEquip)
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
}
