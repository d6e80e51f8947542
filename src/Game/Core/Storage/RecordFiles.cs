using System.Text.Json;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Core;

public interface IToFileSerializer
{
    void Serialize<T>(T objectToSerialize, string path);
}

public interface IFromFileDeserializer
{
    /// <summary>Returns null if the file does not exist or cannot be read. A damaged file is renamed.</summary>
    T? Deserialize<T>(string path)
        where T : class;

    bool FileExists(string path);
}

/// <summary>
/// Stores one record per file, for important data such as pending purchases. The type is determined by the caller, not by the file.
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
