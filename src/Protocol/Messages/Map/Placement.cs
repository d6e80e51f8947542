namespace MorvaneWorld.Protocol;

/// <summary>An object that can be at a place on the map.</summary>
public interface IMapEntity
{
    long InstanceId { get; }
}

/// <summary>An object at a place.</summary>
public sealed class Placement<T> : WireRecord where T : WireRecord, IMapEntity, new()
{
    public Placement()
    {
    }

    public Placement(byte type, string placeId, T? entity)
    {
        Type = type;
        PlaceId = placeId;
        Entity = entity;
    }

    public byte Type { get; set; }

    /// <summary>The <see cref="Location.PlaceId"/> at which the entity stands.</summary>
    public string PlaceId { get; set; } = "";

    public T? Entity { get; set; } = new();

    public override void Describe(Wire wire)
    {
        Type = wire.Byte(Type);
        PlaceId = wire.Ascii(PlaceId);
        Entity = wire.Record(Entity);
    }
}
