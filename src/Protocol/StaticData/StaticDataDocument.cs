using System.IO.Compression;
using System.Text.Json;

namespace MorvaneWorld.Protocol.StaticData;

/// <summary>
/// The static data as a document: JSON with one list of rows per table, compressed with gzip for transfer. Invalid rows and tables are
/// reported and skipped. Incomplete or invalid JSON throws a <see cref="JsonException"/> or an <see cref="InvalidDataException"/>.
/// </summary>
public static class StaticDataDocument
{
    /// <summary>Maximum size of an unpacked document.</summary>
    public const long SizeLimit = 64 * 1024 * 1024;

    private static readonly Dictionary<string, Table> ByKey = Table.All.ToDictionary(table => table.Key);

    /// <summary>Reads a complete compressed document. Missing tables are reported and stay empty.</summary>
    public static Container ReadPacked(Stream packed, Action<StaticDataFault>? report = null)
    {
        using var json = new GZipStream(packed, CompressionMode.Decompress, leaveOpen: true);
        var container = new Container();
        var present = ReadInto(container, json, report);
        foreach (var table in Table.All)
            if (!present.Contains(table.Key))
                report?.Invoke(new StaticDataFault(table.Key, null, "is missing"));
        return container;
    }

    /// <summary>Adds the tables of a JSON text, which may contain only some of them. Returns the names of those it contained.</summary>
    public static IReadOnlySet<string> ReadInto(Container container, Stream json, Action<StaticDataFault>? report = null)
    {
        var present = new HashSet<string>();
        var tokens = new JsonTokens(json, SizeLimit);
        if (!tokens.Next() || tokens.Current.TokenType != JsonTokenType.StartObject)
            throw new JsonException("The static data does not begin with an object.");
        while (tokens.Next() && tokens.Current.TokenType == JsonTokenType.PropertyName)
        {
            var key = tokens.Current.GetString()!;
            tokens.Next();
            if (ByKey.TryGetValue(key, out var table) && present.Add(key))
                table.Read(ref tokens, container, report);
            else
                tokens.Skip();
        }

        return present;
    }

    public static void WritePacked(Container container, Stream packed)
    {
        using var gzip = new GZipStream(packed, CompressionLevel.Optimal, leaveOpen: true);
        Write(container, gzip);
    }

    /// <summary>Writes all tables as JSON, including empty ones.</summary>
    public static void Write(Container container, Stream json)
    {
        using var writer = new Utf8JsonWriter(json);
        writer.WriteStartObject();
        foreach (var table in Table.All)
        {
            table.Write(writer, container);
            if (writer.BytesPending > 64 * 1024)
                writer.Flush();
        }

        writer.WriteEndObject();
    }
}
