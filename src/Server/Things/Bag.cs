using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Things;

internal sealed class Bag
{
    /// <summary>What lies in a bag and takes room there.</summary>
    public static readonly ItemTypeIds[] Kinds =
    [
        ItemTypeIds.Ingredients, ItemTypeIds.Bombs, ItemTypeIds.Potions, ItemTypeIds.Oils, ItemTypeIds.Lures,
        ItemTypeIds.SensesPotions, ItemTypeIds.Consumables, ItemTypeIds.Pack, ItemTypeIds.SummoningScroll,
    ];

    /// <summary>Amounts by item id, for each kind.</summary>
    public Dictionary<ItemTypeIds, Dictionary<int, int>> Items { get; set; } = [];

    public int Size { get; set; } = 100;

    /// <summary>Gold earned by selling, and the day on which it was.</summary>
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

    /// <summary>Takes so many, or none and says no.</summary>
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
