namespace MorvaneWorld.Protocol;

/// <summary>The direction of an <see cref="ApiMessage"/>.</summary>
public enum ApiMessageType : byte
{
    REQUEST = 1,
    RESPONSE = 2,
}

/// <summary>The header of a request or response, followed by the body of the method.</summary>
public sealed class ApiMessage : WireRecord
{
    public const byte API_VERSION = 1;

    public ApiMessageType Type { get; set; }

    /// <summary>Ids of the responses that the client has received since its last request. Always empty in responses.</summary>
    public IReadOnlyList<long> Received { get; set; } = [];

    /// <summary>The id of the request, repeated in the response.</summary>
    public long Id { get; set; }

    public int MethodId { get; set; }

    public override void Describe(Wire wire)
    {
        // The version of a received message is ignored.
        wire.Byte(API_VERSION);
        Type = wire.ByteEnum(Type);
        Received = wire.List(Received);
        Id = wire.Long(Id);
        MethodId = wire.Int(MethodId);
    }
}
