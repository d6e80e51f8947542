using Situation = MorvaneWorld.Protocol.StaticData.Container.AutoEquip.Type;

namespace MorvaneWorld.Data;

/// <summary>Weights of the items of one type for automatic selection.</summary>
public sealed class AutoEquipPriorities
{
    /// <summary>Weights by item and situation.</summary>
    public IReadOnlyDictionary<int, IReadOnlyDictionary<Situation, int>> ItemsList { get; private set; } =
        new Dictionary<int, IReadOnlyDictionary<Situation, int>>();

    public void BuildAutoEquip(IReadOnlyDictionary<int, IReadOnlyDictionary<Situation, int>> itemsList) => ItemsList = itemsList;
}

/// <summary>Price of an item that is bought during the preparation of a fight.</summary>
public sealed record AutoEquipItemPrice(int ItemId, ItemTypeIds ItemTypeId, int Price);
