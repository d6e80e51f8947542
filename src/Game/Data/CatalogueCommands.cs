/*
 * Edits or prints the shared catalogue records in memory, so everyone who holds the same bomb sees
 * a change at once. The commands that edit a bomb ignore an unknown id without any message.
 */
namespace MorvaneWorld.Data;

/// <summary>Console commands that show catalogue records or change them until the next load.</summary>
public sealed class CatalogueCommands(Catalogues all)
{
    [Command("ClearBomb", "Clear bomb damage")]
    public void ClearBomb(int bombId)
    {
        if (all.Bombs.TryGetValue(bombId, out var bomb))
            bomb.BombData.DmgByType.Clear();
    }

    [Command("AddBombDamage", "Add bomb damage. Bomb ID, Damage type, Damage value")]
    public void AddBombDamage(int bombId, int damageType, int damage)
    {
        if (all.Bombs.TryGetValue(bombId, out var bomb))
            bomb.BombData.DmgByType.Add((damageType, damage));
    }

    /// <summary>
    /// The text comes from the catalogue's ToString: the record type's name, then a bracketed key
    /// and record for each entry.
    /// </summary>
    [Command("PrintBomb", "Show all bombs data")]
    public string PrintBomb() => all.Bombs.ToString();

    [Command("PrintPotion", "Show all potions data")]
    public string PrintPotion() => all.Potions.ToString();

    [Command("PrintOil", "Show all oils data")]
    public string PrintOil() => all.Oils.ToString();
}
