namespace MorvaneWorld.Protocol;

public sealed class MapHerb : WireRecord, IMapEntity
{
    public long InstanceId { get; set; }
    public int Type { get; set; }

    /// <summary>Time in Unix seconds from which it can be gathered.</summary>
    public int SpawnTime { get; set; }

    public override void Describe(Wire wire)
    {
        InstanceId = wire.Long(InstanceId);
        Type = wire.Int(Type);
        SpawnTime = wire.Int(SpawnTime);
    }
}
