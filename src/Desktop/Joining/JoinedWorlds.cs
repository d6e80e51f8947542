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
internal sealed record JoinedGame(DataFolder Folder, string? WorldId = null, S2LatLng? StartPlace = null);

/// <summary>
/// The data folders for other players' worlds. Each world has its own, so that no server receives the device id or account id used on
/// another. A world is recognised by its id, so its folder is found again when the address of its server changes.
/// </summary>
internal sealed class JoinedWorlds(DataFolder root)
{
    /// <summary>In each folder: the address at which the world was found last.</summary>
    private const string AddressFile = "address";

    /// <summary>The game's window does not react while it waits for a server that is away.</summary>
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

    /// <summary>Asks the server which world it is. If it does not answer, the folder of the last world at its address is used.</summary>
    public JoinedGame Open(ServerPlace server)
    {
        JoinedWorld? world;
        try
        {
            world = Task.Run(() => Ask(server)).GetAwaiter().GetResult();
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException or JsonException or ProtocolException)
        {
            Log.Warning($"{server} does not tell which world it is: {exception.Message}");
            return FindByAddress(server) is { } last ? new(last, IdOf(last)) : new(new DataFolder(Unknown));
        }

        var byAddress = FolderOfAddress(server);
        if (world is null)
            return new(new DataFolder(byAddress));
        var byId = Path.Combine(folder, world.Id);
        if (Directory.Exists(byAddress) && !Directory.Exists(byId))
            Directory.Move(byAddress, byId);
        PrivateFolder.Create(byId);
        SafeFile.Write(Path.Combine(byId, AddressFile), server.ToString());
        return new(new DataFolder(byId), world.Id, world.StartPlace);
    }

    /// <summary>The folder of the world that was last found at an address, without asking its server.</summary>
    public DataFolder? FindByAddress(ServerPlace server)
    {
        if (!Directory.Exists(folder))
            return null;
        var latest = Directory.GetDirectories(folder).Select(world => new FileInfo(Path.Combine(world, AddressFile)))
            .Where(file => file.Exists && File.ReadAllText(file.FullName) == server.ToString())
            .MaxBy(file => file.LastWriteTimeUtc);
        if (latest is not null)
            return new DataFolder(latest.DirectoryName!);
        var byAddress = FolderOfAddress(server);
        return Directory.Exists(byAddress) ? new DataFolder(byAddress) : null;
    }

    private async Task<JoinedWorld?> Ask(ServerPlace server)
    {
        using var http = DirectConnection.NewHttpClient(AnswerTimeout, connectTimeout: ConnectTimeout);
        return await WorldLookup.Ask(http, server.World, CancellationToken.None);
    }

    /// <summary>Null for a folder that is named by an address.</summary>
    private static string? IdOf(DataFolder world) => File.Exists(world.File(AddressFile)) ? Path.GetFileName(world.Path) : null;

    /// <summary>
    /// The folder for a server that does not tell which world it is, as in earlier versions. It is renamed once the server does, unless the
    /// world has a folder: then another program may have answered at that address for a while, and nothing that it caused replaces the player.
    /// </summary>
    private string FolderOfAddress(ServerPlace server)
    {
        var name = string.Concat(server.Host.ToLowerInvariant().Select(c => char.IsLetterOrDigit(c) || c is '.' or '-' ? c : '_'));
        return Path.Combine(folder, $"{name}_{server.Port}");
    }
}
