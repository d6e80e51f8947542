namespace MorvaneWorld.Protocol;

/// <summary>A monster nest on the map.</summary>
public sealed class Nest : WireRecord, IMapEntity
{
    public long InstanceId { get; set; }

    /// <summary>The catalogue id of the boss.</summary>
    public int BossType { get; set; }

    public NestState NestState { get; set; }

    public override void Describe(Wire wire)
    {
        InstanceId = wire.Long(InstanceId);
        BossType = wire.Int(BossType);
        NestState = wire.IntEnum(NestState);
    }
}
