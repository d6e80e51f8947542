using System.Text.Json;
using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Server;

/// <summary>The streets of a world. They are noted beside its players, so that only one start has to name them.</summary>
/// <param name="File">The full path of an extract. Null for the generated town.</param>
/// <param name="Seed">Of the generated town, which also surrounds the streets of an extract.</param>
public sealed record MapChoice(string? File = null, long Seed = 0)
{
    /// <summary>Typed in place of a file, to go back to the generated town.</summary>
    public const string None = "none";

    /// <summary>Other programs hardly use it. People also choose folders that have other files.</summary>
    internal const string FileName = "players.map.json";

    /// <param name="file">As typed, or null for that of the last start.</param>
    /// <param name="seed">The same.</param>
    public static MapChoice Of(string playersFolder, string? file, long? seed)
    {
        var noted = Read(playersFolder) ?? new();
        return new(file is null ? noted.File : file == None ? null : Path.GetFullPath(file), seed ?? noted.Seed);
    }

    /// <summary>Null for a world that has none.</summary>
    internal static MapChoice? Read(string playersFolder)
    {
        try
        {
            return JsonSerializer.Deserialize<MapChoice>(System.IO.File.ReadAllBytes(NoteIn(playersFolder)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            return null;
        }
    }

    internal void Note(string playersFolder)
    {
        var path = NoteIn(playersFolder);
        using (var file = PrivateFolder.CreateFile(path + ".new", FileMode.Create))
        {
            JsonSerializer.Serialize(file, this);
            file.Flush(flushToDisk: true);
        }

        StoreFiles.Move(path + ".new", path);
    }

    private static string NoteIn(string playersFolder) => Path.Combine(playersFolder, FileName);
}
