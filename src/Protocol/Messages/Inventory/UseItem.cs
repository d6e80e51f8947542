namespace MorvaneWorld.Protocol;

/// <summary>Uses an item that starts a timed modifier.</summary>
public sealed class UseItemRequest(int itemTypeId = 0, int itemId = 0) : IntIntRequest(Method.UseItem, itemTypeId, itemId)
{
    public ItemTypeIds ItemTypeId => (ItemTypeIds)First;
    public int ItemId => Second;
}

public sealed class UseItemResponse() : MethodMessageResponseBase(Method.UseItem)
{
    public bool Success { get; set; }
    public ItemTypeIds ItemTypeId { get; set; }
    public int ItemId { get; set; }

    /// <summary>Unix seconds at which the modifier ends.</summary>
    public int EndTime { get; set; }

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        ItemTypeId = wire.IntEnum(ItemTypeId);
        ItemId = wire.Int(ItemId);
        EndTime = wire.Int(EndTime);
    }
}

public sealed class UseConsumableRequest(int consumableId = 0) : IntRequest(Method.UseConsumable, consumableId);

/// <summary><see cref="IntIntResponse.First"/> is the consumable that was used.</summary>
public sealed class UseConsumableResponse(bool result = false, int first = 0, int second = 0)
    : IntIntResponse(Method.UseConsumable, result, first, second);
