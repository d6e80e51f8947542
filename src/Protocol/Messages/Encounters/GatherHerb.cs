namespace MorvaneWorld.Protocol;

public sealed class GatherHerbRequest(long instanceId = 0) : LongRequest(Method.GatherHerb, instanceId)
{
    public long InstanceId => Param;
}

public sealed class GatherHerbResponse() : MethodMessageResponseBase(Method.GatherHerb)
{
    public bool Success { get; set; }

    /// <summary>Ingredient ids, one entry per piece.</summary>
    public IReadOnlyList<int> Loot { get; set; } = [];

    /// <summary>Time in Unix seconds at which the herb can be gathered again.</summary>
    public int RespawnTime { get; set; }

    public long HerbInstanceId { get; set; }

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        Loot = wire.List(Loot);
        RespawnTime = wire.Int(RespawnTime);
        HerbInstanceId = wire.Long(HerbInstanceId);
    }
}
