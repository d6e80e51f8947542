/*
 * Spawns a monster with a chosen type, level and lifetime at a position, and returns its instance
 * id. The constructor defaults let the method table create an empty request, which Describe then
 * fills through the private setters.
 */
namespace MorvaneWorld.Protocol;

/// <summary>Developer request: spawns a monster at a position.</summary>
public sealed class SpawnMonsterRequest(float latitude = 0, float longitude = 0, int type = 0, int level = 0, int ttl = 0)
    : MethodMessageRequestBase(Method.SpawnMonster)
{
    public float Latitude { get; private set; } = latitude;
    public float Longitude { get; private set; } = longitude;

    /// <summary>The monster's id in the catalogue.</summary>
    public int Type { get; private set; } = type;

    public int Level { get; private set; } = level;

    /// <summary>Lifetime in seconds.</summary>
    public int Ttl { get; private set; } = ttl;

    public override void Describe(Wire wire)
    {
        // Two floats, then three ints, in this order on the wire.
        Latitude = wire.Float(Latitude);
        Longitude = wire.Float(Longitude);
        Type = wire.Int(Type);
        Level = wire.Int(Level);
        Ttl = wire.Int(Ttl);
    }
}

public sealed class SpawnMonsterResponse() : MethodMessageResponseBase(Method.SpawnMonster)
{
    public bool Success { get; set; }
    public long InstanceId { get; set; }

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        // Transferred even if spawning failed; it is 0 unless set.
        InstanceId = wire.Long(InstanceId);
    }
}
