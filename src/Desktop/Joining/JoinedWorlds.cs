using System.Text;
using System.Text.Json;
using MorvaneWorld.Backend;
using MorvaneWorld.Core;
using MorvaneWorld.Engine.Files;
using MorvaneWorld.Geo;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Desktop;

/// <summary>Where a joined game keeps its data.</summary>
/// <param name="WorldId">Null if it is not known, because the server did not answer or is too old to tell.</param>
/// <param name="StartPlace">Where new players of the world begin, if known.</param>
internal sealed record JoinedGame(DataFolder Folder, string? WorldId = null, S2LatLng? StartPlace = null)
{
    /// <summary>Those of a new world, until the server has answered.</summary>
    public WorldStreets Streets { get; init; } = new();
}

/// <summary>
/// The data folders for other players' worlds. Each world has its own, so that no server receives the device id or account id used on
/// another. A world is recognised by its id, so its folder is found again when the address of its server changes.
/// </summary>
internal sealed class JoinedWorlds(DataFolder root)
{
    /// <summary>In each folder: the address at which the world was found last.</summary>
    private const string AddressFile = "address";

    /// <summary>The window shows nothing while it waits for a server that is away.</summary>
    private static readonly TimeSpan ConnectTimeout = TimeSpan.FromSeconds(3);

    private readonly string folder = root.File("servers");

    /// <summary>
    /// As long as the game waits when it connects later. With less, it would find the world of a slow server only then, and start again for it
    /// each time.
    /// </summary>
    public TimeSpan AnswerTimeout { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>The server of the last game, if that was a joined one.</summary>
    public ServerPlace? Last
    {
        get => SafeFile.Read(LastFile, bytes => ServerPlace.Parse(Encoding.UTF8.GetString(bytes)), mustOpen: true);
        set => SafeFile.Try(
            () =>
            {
                if (value is not null)
                    SafeFile.Write(LastFile, value.ToString());
                else if (File.Exists(LastFile))
                    SafeFile.Delete(LastFile);
            },
            LastFile);
    }

    private string LastFile => Path.Combine(folder, "last");

    /// <summary>Used until a new server answers.</summary>
    private string Unknown => Path.Combine(folder, "unknown");

    /// <summary>Asks the server which world it is. Returns null if it does not tell.</summary>
    public async Task<JoinedWorld?> Find(ServerPlace server)
    {
        try
        {
            using var http = DirectConnection.NewHttpClient(AnswerTimeout, connectTimeout: ConnectTimeout);
            return await WorldLookup.Ask(http, server.World, CancellationToken.None);
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException or JsonException)
        {
            Log.Warning($"{server} does not tell which world it is: {exception.Message}");
            return null;
        }
    }

    /// <param name="world">What the server has told. Without that, the folder of the last world at its address is used.</param>
    public JoinedGame Open(ServerPlace server, JoinedWorld? world)
    {
        if (world is null)
            return FindByAddress(server) is { } last ? new(last, Path.GetFileName(last.Path)) : new(new DataFolder(Unknown));
        var joined = new DataFolder(Path.Combine(folder, world.Id));
        PrivateFolder.Create(joined.Path);
        SafeFile.Write(joined.File(AddressFile), server.ToString());
        return new(joined, world.Id, world.StartPlace) { Streets = world.Streets };
    }

    /// <summary>The folder of the world that was last found at an address, without asking its server.</summary>
    public DataFolder? FindByAddress(ServerPlace server)
    {
        if (!Directory.Exists(folder))
            return null;
        var latest = Directory.GetDirectories(folder).Select(world => new FileInfo(Path.Combine(world, AddressFile)))
            .Where(file => file.Exists && File.ReadAllText(file.FullName) == server.ToString())
            .MaxBy(file => file.LastWriteTimeUtc);
        return latest is null ? null : new DataFolder(latest.DirectoryName!);
    }
}
