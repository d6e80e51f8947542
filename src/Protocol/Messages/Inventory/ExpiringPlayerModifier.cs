namespace MorvaneWorld.Protocol;

/// <summary>A timed modifier of the player, and the item that started it.</summary>
public sealed class ExpiringPlayerModifier : WireRecord
{
    public int Id { get; set; }

    /// <summary>Unix seconds.</summary>
    public int StartTimestamp { get; set; }

    /// <summary>Unix seconds.</summary>
    public int ExpireTimestamp { get; set; }

    public ItemTypeIds UsedItemTypeId { get; set; }
    public int UsedItemId { get; set; }

    public override void Describe(Wire wire)
    {
        Id = wire.Int(Id);
        StartTimestamp = wire.Int(StartTimestamp);
        ExpireTimestamp = wire.Int(ExpireTimestamp);
        UsedItemTypeId = wire.IntEnum(UsedItemTypeId);
        UsedItemId = wire.Int(UsedItemId);
    }
}
