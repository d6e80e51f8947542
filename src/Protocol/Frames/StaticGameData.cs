using System.Text;

namespace MorvaneWorld.Protocol;

public enum StaticGameDataMethod
{
    /// <summary>Returns the compressed document.</summary>
    FETCH = 1,

    /// <summary>Returns the download address of the document.</summary>
    GET_DATA_URL = 2,
}

/// <summary>Base of the requests for the static game data, which have no id. The server reads all of them as this class.</summary>
public class StaticGameDataRequest(StaticGameDataMethod method = StaticGameDataMethod.FETCH) : WireRecord
{
    public StaticGameDataMethod MethodId { get; private set; } = method;

    public byte[] Data { get; set; } = [];

    public override void Describe(Wire wire)
    {
        MethodId = wire.IntEnum(MethodId);
        Data = wire.Bytes(Data);
    }
}

public sealed class FetchStaticGameDataRequest() : StaticGameDataRequest(StaticGameDataMethod.FETCH);

public sealed class GetStaticDataUrlRequest() : StaticGameDataRequest(StaticGameDataMethod.GET_DATA_URL);

public sealed class StaticGameDataMessage : WireRecord
{
    public StaticGameDataMethod MethodId { get; set; }

    /// <summary>The document, or its address in ASCII.</summary>
    public byte[] Data { get; set; } = [];

    public static StaticGameDataMessage Address(string url) =>
        new() { MethodId = StaticGameDataMethod.GET_DATA_URL, Data = Encoding.ASCII.GetBytes(url) };

    public override void Describe(Wire wire)
    {
        MethodId = wire.IntEnum(MethodId);
        Data = wire.Bytes(Data);
    }
}
