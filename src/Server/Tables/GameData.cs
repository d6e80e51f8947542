using System.Text.Json;
using System.Text.Json.Serialization;
using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Server.Tables;

/// <summary>
/// All game data of the server: the catalogue, which clients download, and the server's own tables, which stay secret so that nobody can
/// look up drops.
/// </summary>
public sealed class GameData
{
    private static readonly JsonSerializerOptions Options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
    };

    private readonly string folder;
    private readonly Lazy<byte[]> document;

    /// <param name="folder">The folder "data" that comes with the game.</param>
    /// <param name="report">Called for each invalid row of the catalogue, which is skipped.</param>
    public GameData(string folder, Action<StaticDataFault>? report = null)
    {
        this.folder = folder;
        Catalogue = CatalogueFolder.Read(Path.Combine(folder, "catalogue"), report);
        Levels = ExperiencePath.Of(Catalogue);
        Fights = Read<FightTables>("fights");
        Herbs = Read<HerbTables>("herbs");
        Packs = Read<PackTables>("packs");
        Spawns = Read<SpawnTables>("spawns");
        Quests = Read<QuestTables>("quests");
        NewPlayer = Read<NewPlayerTables>("new-player");
        document = new Lazy<byte[]>(Pack);
    }

    /// <summary>The folder beside the program.</summary>
    public static string DefaultFolder => Path.Combine(AppContext.BaseDirectory, "data");

    public Container Catalogue { get; }
    public ExperiencePath Levels { get; }
    public FightTables Fights { get; }
    public HerbTables Herbs { get; }
    public PackTables Packs { get; }
    public SpawnTables Spawns { get; }
    public QuestTables Quests { get; }
    public NewPlayerTables NewPlayer { get; }

    /// <summary>The catalogue as the game downloads it.</summary>
    public ReadOnlyMemory<byte> Document => document.Value;

    private T Read<T>(string name)
    {
        using var json = File.OpenRead(Path.Combine(folder, "server", name + ".json"));
        return JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException($"{name}.json contains no data.");
    }

    private byte[] Pack()
    {
        var packed = new MemoryStream();
        StaticDataDocument.WritePacked(Catalogue, packed);
        return packed.ToArray();
    }
}
