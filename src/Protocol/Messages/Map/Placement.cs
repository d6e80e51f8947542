namespace MorvaneWorld.Protocol;

/// <summary>Something that can stand at a place of the map.</summary>
public interface IMapEntity
{
    long InstanceId { get; }
}

/// <summary>One thing at one place.</summary>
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
