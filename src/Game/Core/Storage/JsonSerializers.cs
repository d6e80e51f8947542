/*
 * Converts objects to JSON text and reads them back from bytes, either plain or gzipped, behind
 * generic interfaces.
 */
using System.IO.Compression;
using System.Text.Json;

namespace MorvaneWorld.Core;

public interface ISerializer<out T>
{
    T Serialize<K>(K objectToSerialize);
}

public interface IDeserializer<in K>
{
    T? Deserialize<T>(K dataToDeserialize)
        where T : class;
}

public sealed class JsonDataContractSerializer : ISerializer<string>
{
    public string Serialize<K>(K objectToSerialize) => JsonSerializer.Serialize(objectToSerialize);
}

public sealed class JsonDataContractDeserializer : IDeserializer<byte[]>
{
    public T? Deserialize<T>(byte[] dataToDeserialize)
        where T : class => JsonSerializer.Deserialize<T>(dataToDeserialize);

    /// <summary>
    /// Unpacks while parsing, so the whole JSON text is never held as one array. Disposing the
    /// GZipStream also closes the memory stream inside it.
    /// </summary>
    public T? DeserializeGzipped<T>(byte[] dataToDeserialize)
        where T : class
    {
        using var unpacked = new GZipStream(new MemoryStream(dataToDeserialize), CompressionMode.Decompress);
        return JsonSerializer.Deserialize<T>(unpacked);
    }
}
