namespace MorvaneWorld.Protocol;

/// <summary>Who speaks in an <see cref="ApiMessage"/>.</summary>
public enum ApiMessageType : byte
{
    REQUEST = 1,
    RESPONSE = 2,
}

/// <summary>The envelope of a request or answer; the body of its method follows.</summary>
public sealed class ApiMessage : WireRecord
{
    public const byte API_VERSION = 1;

    public ApiMessageType Type { get; set; }

    /// <summary>The answers that arrived since the client's last request. The server sends none.</summary>
    public IReadOnlyList<long> Received { get; set; } = [];

    /// <summary>The request's id, also in its answer.</summary>
    public long Id { get; set; }

    public int MethodId { get; set; }

    public override void Describe(Wire wire)
    {
        // Nobody ever looked at the version of an arriving message.
        wire.Byte(API_VERSION);
        Type = wire.ByteEnum(Type);
        Received = wire.List(Received);
        Id = wire.Long(Id);
        MethodId = wire.Int(MethodId);
    }
}
