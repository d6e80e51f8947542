using MorvaneWorld.Protocol;
using Situation = MorvaneWorld.Protocol.StaticData.Container.AutoEquip.Type;

namespace MorvaneWorld.Data;

/// <summary>How well each item of one type suits each situation.</summary>
public sealed class AutoEquipPriorities
{
    /// <summary>Item, situation, weight.</summary>
    public IReadOnlyDictionary<int, IReadOnlyDictionary<Situation, int>> ItemsList { get; private set; } =
        new Dictionary<int, IReadOnlyDictionary<Situation, int>>();

    public void BuildAutoEquip(IReadOnlyDictionary<int, IReadOnlyDictionary<Situation, int>> itemsList) => ItemsList = itemsList;
}

/// <summary>What an item costs when it is bought on the way into a fight.</summary>
public sealed record AutoEquipItemPrice(int ItemId, ItemTypeIds ItemTypeId, int Price);
