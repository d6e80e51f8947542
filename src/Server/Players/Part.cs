using System.Text.Json;
using System.Text.Json.Serialization;

namespace MorvaneWorld.Server.Players;

/// <summary>One part of a player's state, together with its saved form. It is compared with that only if it was accessed.</summary>
internal sealed class Part<T>(string name, byte[]? saved) : IPart where T : class, new()
{
    private static readonly JsonSerializerOptions Json = new() { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault };

    private byte[]? saved = saved;
    private T? value;
    private bool isSeen;

    public string Name => name;

    public T Value
    {
        get
        {
            isSeen = true;
            return value ??= saved is null ? new T() : JsonSerializer.Deserialize<T>(saved, Json)!;
        }
    }

    public byte[]? FindChange()
    {
        if (!isSeen)
            return null;
        isSeen = false;
        var now = JsonSerializer.SerializeToUtf8Bytes(value, Json);
        return saved is not null && saved.AsSpan().SequenceEqual(now) ? null : now;
    }

    public void MarkSaved(byte[] data) => saved = data;

    public void Revert()
    {
        value = null;
        isSeen = false;
    }
}

internal interface IPart
{
    string Name { get; }

    /// <summary>The serialized part if it has changed since the last save, else null.</summary>
    byte[]? FindChange();

    void MarkSaved(byte[] data);

    /// <summary>Discards all changes since the last save.</summary>
    void Revert();
}
