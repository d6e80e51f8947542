using MorvaneWorld.Protocol;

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
    public Item? GetItem(int itemId, ItemTypeIds itemTypeId) => itemTypeId switch
    {
        ItemTypeIds.Ingredients => Find(ingredients, itemId),
        ItemTypeIds.Bombs => Find(bombs, itemId),
        ItemTypeIds.Potions => Find(potions, itemId),
        ItemTypeIds.Oils => Find(oils, itemId),
        ItemTypeIds.Lures => Find(lures, itemId),
        ItemTypeIds.SensesPotions => Find(sensesPotions, itemId),
        ItemTypeIds.Consumables => Find(consumables, itemId),
        ItemTypeIds.Armors => Find(armors, itemId),
        ItemTypeIds.Swords => Find(swords, itemId),
        ItemTypeIds.Brewer => Find(brewers, itemId),
        ItemTypeIds.Pack => Find(packs, itemId),
        ItemTypeIds.SummoningScroll => Find(summoningScrolls, itemId),
        _ => null,
    };

    private static T? Find<T>(IIntStorage<T> storage, int id)
        where T : class => storage.TryGetValue(id, out var record) ? record : null;
}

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
