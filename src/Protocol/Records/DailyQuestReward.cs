/*
 * Passes a reward as item type, item id and amount, in that order; the parameterless constructor
 * gives a blank record that Describe can fill.
 */
namespace MorvaneWorld.Protocol;

/// <summary>An amount of one item, as a reward.</summary>
public sealed class DailyQuestReward(ItemTypeIds itemTypeId, int itemId, int amount) : WireRecord
{
    public DailyQuestReward() : this(ItemTypeIds.Unspecified, 0, 0)
    {
    }

    public ItemTypeIds ItemTypeId { get; private set; } = itemTypeId;
    public int ItemId { get; private set; } = itemId;
    public int Amount { get; private set; } = amount;

    public override void Describe(Wire wire)
    {
        ItemTypeId = wire.IntEnum(ItemTypeId);
        ItemId = wire.Int(ItemId);
        Amount = wire.Int(Amount);
    }
}
