using System.Text;

namespace MorvaneWorld.Protocol;

public enum StaticGameDataMethod
{
    /// <summary>Returns the compressed document.</summary>
    FETCH = 1,

    /// <summary>Returns the download address of the document.</summary>
    GET_DATA_URL = 2,
}

/// <summary>Requests the static game data. It has no id and is not retried.</summary>
public sealed class StaticGameDataRequest : WireRecord
{
    public StaticGameDataMethod MethodId { get; set; }
    public byte[] Data { get; set; } = [];

    public override void Describe(Wire wire)
    {
        MethodId = wire.IntEnum(MethodId);
        Data = wire.Bytes(Data);
    }
}

public sealed class StaticGameDataAnswer : WireRecord
{
    public StaticGameDataMethod MethodId { get; set; }

    /// <summary>The document, or its address in ASCII.</summary>
    public byte[] Data { get; set; } = [];

    public static StaticGameDataAnswer Address(string url) =>
        new() { MethodId = StaticGameDataMethod.GET_DATA_URL, Data = Encoding.ASCII.GetBytes(url) };

    public override void Describe(Wire wire)
    {
        MethodId = wire.IntEnum(MethodId);
        Data = wire.Bytes(Data);
    }
}
