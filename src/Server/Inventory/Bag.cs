namespace MorvaneWorld.Server.Inventory;

internal sealed class Bag
{
    /// <summary>The item types that count towards the inventory's size.</summary>
    public static readonly ItemTypeIds[] Kinds =
    [
        ItemTypeIds.Ingredients, ItemTypeIds.Bombs, ItemTypeIds.Potions, ItemTypeIds.Oils, ItemTypeIds.Lures,
        ItemTypeIds.SensesPotions, ItemTypeIds.Consumables, ItemTypeIds.Pack, ItemTypeIds.SummoningScroll,
    ];

    /// <summary>Amounts by item id, for each item type.</summary>
    public Dictionary<ItemTypeIds, Dictionary<int, int>> Items { get; set; } = [];

    public int Size { get; set; } = 100;

    /// <summary>Gold earned by selling on the day <see cref="SoldOn"/>.</summary>
    public int SoldFor { get; set; }

    public int SoldOn { get; set; }

    public bool HasRoom => Items.Values.Sum(kind => kind.Values.Sum(amount => (long)amount)) < Size;

    public IReadOnlyDictionary<int, int> Of(ItemTypeIds kind) => Items.GetValueOrDefault(kind) ?? [];

    public int Count(ItemTypeIds kind, int id) => Of(kind).GetValueOrDefault(id);

    public void Add(ItemTypeIds kind, int id, int amount = 1)
    {
        if (!Items.TryGetValue(kind, out var items))
            Items[kind] = items = [];
        items[id] = (int)Math.Min((long)items.GetValueOrDefault(id) + amount, int.MaxValue);
    }

    /// <summary>Removes an amount, or returns false and removes nothing.</summary>
    public bool TryTake(ItemTypeIds kind, int id, int amount = 1)
    {
        var owned = Count(kind, id);
        if (amount < 1 || owned < amount)
            return false;
        if (owned == amount)
            Items[kind].Remove(id);
        else
            Items[kind][id] = owned - amount;
        return true;
    }
}
