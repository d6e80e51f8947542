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

    /// <summary>
    /// Returns a bomb for each slot: the best available one as often as there are pieces, then the next best. Fewer, or none, if no other is
    /// effective against the monster.
    /// </summary>
    public IReadOnlyList<Bomb> FindBombs(Monster monster, PreparationItems items, int slots)
    {
        var best = autoEquip.CalculatePriority(items.Bombs.GetAllItems(), monster)
            .SelectMany(bomb => Enumerable.Repeat(bomb, PiecesOf(bomb))).Take(slots);
        // The fight uses the kind in the last slot: preferably one that can be thrown again, otherwise the best.
        return [.. best.Reverse().OrderBy(PiecesOf)];

        int PiecesOf(Bomb bomb) => Math.Min(items.CountOf(bomb), slots);
    }
}
