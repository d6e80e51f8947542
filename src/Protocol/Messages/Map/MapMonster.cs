namespace MorvaneWorld.Protocol;

public sealed class MapMonster : WireRecord, IMapEntity
{
    /// <summary>Unix seconds.</summary>
    public long SpawnTime { get; set; }

    /// <summary>Lifetime in seconds, starting at <see cref="SpawnTime"/>.</summary>
    public int Ttl { get; set; }

    /// <summary>The monster's id in the catalogue.</summary>
    public int Type { get; set; }

    public int Level { get; set; }
    public long InstanceId { get; set; }

    /// <summary>Sorts monsters by the time at which their places can be refilled; null comes first.</summary>
    public static IComparer<Placement<MapMonster>?> RespawnComparer { get; } =
        Comparer<Placement<MapMonster>?>.Create((left, right) => RespawnTime(left).CompareTo(RespawnTime(right)));

    /// <summary>Unix seconds at which the monster expires.</summary>
    public long GetRespawnTime() => SpawnTime + Ttl;

    public override void Describe(Wire wire)
    {
        // Sent in milliseconds.
        SpawnTime = wire.Long(SpawnTime * 1000, nameof(SpawnTime)) / 1000;
        Ttl = wire.Int(Ttl);
        Type = wire.Int(Type);
        Level = wire.Int(Level);
        InstanceId = wire.Long(InstanceId);
    }

    private static long RespawnTime(Placement<MapMonster>? placement) => placement?.Entity?.GetRespawnTime() ?? long.MinValue;
}
