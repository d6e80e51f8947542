/*
 * Sells part of a stack and reports the gold earned and what is left. The request takes the item
 * type as a plain int, while the response exposes it as ItemTypeIds.
 */
namespace MorvaneWorld.Protocol;

/// <summary>Sells an amount of one item for gold.</summary>
public sealed class SellResourcesInventoryItemsRequest(int itemTypeId = 0, int itemId = 0, int amount = 0)
    : IntIntIntRequest(Method.SellResourcesInventoryItems, itemTypeId, itemId, amount);

public sealed class SellResourcesInventoryItemsResponse() : MethodMessageResponseBase(Method.SellResourcesInventoryItems)
{
    public bool Success { get; set; }

    /// <summary>Gold earned by this sale.</summary>
    public int EarnedGoldAmount { get; set; }

    public ItemTypeIds ItemTypeId { get; set; }
    public int ItemId { get; set; }

    /// <summary>The remaining amount.</summary>
    public int ItemsLeft { get; set; }

    public override void Describe(Wire wire)
    {
        // The flag does not end the message: the four fields after it are transferred for a failed
        // sale too.
        Success = wire.Bool(Success);
        EarnedGoldAmount = wire.Int(EarnedGoldAmount);
        ItemTypeId = wire.IntEnum(ItemTypeId);
        ItemId = wire.Int(ItemId);
        ItemsLeft = wire.Int(ItemsLeft);
    }
}
