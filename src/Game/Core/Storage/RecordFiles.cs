using System.Text.Json;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Core;

public interface IToFileSerializer
{
    void Serialize<T>(T objectToSerialize, string path);
}

public interface IFromFileDeserializer
{
    /// <summary>Nothing when there is no such file, or none that can be read; a damaged one is kept aside.</summary>
    T? Deserialize<T>(string path)
        where T : class;

    bool FileExists(string path);
}

/// <summary>
/// One record in one file, for things that must not be lost, such as purchases on their way. The reader decides what is
/// built: the file cannot name types.
/// </summary>
public sealed class RecordFiles : IToFileSerializer, IFromFileDeserializer
{
    private const int Version = 1;

    public void Serialize<T>(T objectToSerialize, string path) =>
        SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(new Envelope<T>(Version, objectToSerialize)));

    public T? Deserialize<T>(string path)
        where T : class =>
        SafeFile.Read(path, bytes =>
            JsonSerializer.Deserialize<Envelope<T>>(bytes) is { Version: Version } envelope ? envelope.Record : null);

    public bool FileExists(string path) => File.Exists(path);

    private sealed record Envelope<T>(int Version, T Record);
}
