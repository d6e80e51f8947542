namespace MorvaneWorld.Protocol;

/// <summary>Requests the rewards granted while the player was offline, once per start. The parameter is always 1.</summary>
public sealed class ResolveRewardsRequest(int param = 0) : IntRequest(Method.ResolveRewards, param);

public sealed class ResolveRewardsResponse() : MethodMessageResponseBase(Method.ResolveRewards)
{
    public bool Success { get; set; }
    public IReadOnlyList<AlchemyItem> Items { get; set; } = [];

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);

        // The count refers to numbers, two for each item. The last number of an odd count is ignored.
        var count = wire.Count(Items.Count * 2, ByteBuffer.INT_SIZE) / 2;
        var items = wire.IsReading ? new AlchemyItem[count] : Items;
        for (var i = 0; i < count; i++)
        {
            var item = wire.Record(items[i], "Item");
            if (items is AlchemyItem[] read)
                read[i] = item;
        }

        Items = items;
    }
}
