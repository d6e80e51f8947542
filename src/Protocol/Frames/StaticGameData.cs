using System.Text;

namespace MorvaneWorld.Protocol;

public enum StaticGameDataMethod
{
    /// <summary>The document itself, compressed.</summary>
    FETCH = 1,

    /// <summary>The address from which it can be loaded.</summary>
    GET_DATA_URL = 2,
}

/// <summary>Asks for the static game data. It has no id, and nobody repeats the answer.</summary>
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

    /// <summary>The document, or the address in ASCII.</summary>
    public byte[] Data { get; set; } = [];

    public static StaticGameDataAnswer Address(string url) =>
        new() { MethodId = StaticGameDataMethod.GET_DATA_URL, Data = Encoding.ASCII.GetBytes(url) };

    public override void Describe(Wire wire)
    {
        MethodId = wire.IntEnum(MethodId);
        Data = wire.Bytes(Data);
    }
}
