/*
 * Turns a pair of item type and id into a record by choosing the storage for the type and
 * searching it for the id. Both parts are needed because each type has its own storage. The
 * helpers below classify item types by numeric ranges, so their results depend on the order of the
 * enum's members.
 */
namespace MorvaneWorld.Data;

/// <summary>Finds records by item type and id.</summary>
public interface IItemManager
{
    /// <summary>Returns null when there is none.</summary>
    Item? GetItem(int itemId, ItemTypeIds itemTypeId);
}

public sealed class ItemManager(
    IIntStorage<Armor> armors,
    IIntStorage<Bomb> bombs,
    IIntStorage<Brewer> brewers,
    IIntStorage<Ingredient> ingredients,
    IIntStorage<Lure> lures,
    IIntStorage<Pack> packs,
    IIntStorage<Oil> oils,
    IIntStorage<Consumable> consumables,
    IIntStorage<SummoningScroll> summoningScrolls,
    IIntStorage<Potion> potions,
    IIntStorage<SensesPotion> sensesPotions,
    IIntStorage<Sword> swords) : IItemManager
{
    /// <summary>
    /// Types without a case, such as Unspecified, give null just like an unknown id. A new ownable
    /// type needs a storage in the constructor, a binding in the installer and a case here. The
    /// Swords case searches only the sword storage, although Weapon reports the same type.
    /// </summary>
    public Item? GetItem(int itemId, ItemTypeIds itemTypeId) => itemTypeId switch
    {
        ItemTypeIds.Ingredients => ingredients.Find(itemId),
        ItemTypeIds.Bombs => bombs.Find(itemId),
        ItemTypeIds.Potions => potions.Find(itemId),
        ItemTypeIds.Oils => oils.Find(itemId),
        ItemTypeIds.Lures => lures.Find(itemId),
        ItemTypeIds.SensesPotions => sensesPotions.Find(itemId),
        ItemTypeIds.Consumables => consumables.Find(itemId),
        ItemTypeIds.Armors => armors.Find(itemId),
        ItemTypeIds.Swords => swords.Find(itemId),
        ItemTypeIds.Brewer => brewers.Find(itemId),
        ItemTypeIds.Pack => packs.Find(itemId),
        ItemTypeIds.SummoningScroll => summoningScrolls.Find(itemId),
        _ => null,
    };
}

/// <summary>
/// A member inserted into one of the ranges is included automatically. The name lookup also relies
/// on its range having no gaps, since Enum.GetName returns null for an undefined number.
/// </summary>
public static class ItemTypeUtilities
{
    /// <summary>Returns the type's English name.</summary>
    public static string ToString(ItemTypeIds itemTypeId) =>
        itemTypeId is >= ItemTypeIds.Ingredients and <= ItemTypeIds.SummoningScroll
            ? Enum.GetName(itemTypeId)!
            : $"unknown type id:{itemTypeId}";

    /// <summary>Whether items of this type use inventory space.</summary>
    public static bool IsOccupyingItemsSpace(ItemTypeIds itemTypeId) => itemTypeId
        is (>= ItemTypeIds.Ingredients and <= ItemTypeIds.Consumables) or ItemTypeIds.Pack or ItemTypeIds.SummoningScroll;
}
