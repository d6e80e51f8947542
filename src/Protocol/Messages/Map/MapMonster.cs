namespace MorvaneWorld.Protocol;

/// <summary>A monster on the map.</summary>
public sealed class MapMonster : WireRecord, IMapEntity
{
    /// <summary>Unix seconds.</summary>
    public long SpawnTime { get; set; }

    /// <summary>Seconds that it stays from <see cref="SpawnTime"/> on.</summary>
    public int Ttl { get; set; }

    /// <summary>The monster's id in the catalogue.</summary>
    public int Type { get; set; }

    public int Level { get; set; }
    public long InstanceId { get; set; }

    /// <summary>Orders monsters by the time at which their places may be refilled; what is missing comes first.</summary>
    public static IComparer<Placement<MapMonster>?> RespawnComparer { get; } =
        Comparer<Placement<MapMonster>?>.Create((left, right) => RespawnTime(left).CompareTo(RespawnTime(right)));

    /// <summary>Unix seconds at which the monster is gone.</summary>
    public long GetRespawnTime() => SpawnTime + Ttl;

    public override void Describe(Wire wire)
    {
        // The wire counts in milliseconds.
        SpawnTime = wire.Long(SpawnTime * 1000, nameof(SpawnTime)) / 1000;
        Ttl = wire.Int(Ttl);
        Type = wire.Int(Type);
        Level = wire.Int(Level);
        InstanceId = wire.Long(InstanceId);
    }

    private static long RespawnTime(Placement<MapMonster>? placement) => placement?.Entity?.GetRespawnTime() ?? long.MinValue;
}
