using MorvaneWorld.Content;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Files;
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Geo;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;
using MorvaneWorld.Server;
using MorvaneWorld.Startup;
using MorvaneWorld.World;

namespace MorvaneWorld.Desktop;

/// <summary>
/// The running game, with its own local server or connected to a remote one.
/// </summary>
internal sealed class RunningGame : IDisposable
{
    private readonly GameServer? server;
    private readonly GameBoot boot;
    private readonly SingleInstancePipe pipe;
    private bool wasPlayable;

    /// <param name="streets">The map, shared by the game and its server.</param>
    /// <param name="raise">Brings the window to the front.</param>
    /// <param name="fail">Called when the game cannot start after all.</param>
    public RunningGame(Host host, CommandLine options, IMapSource streets, Action raise, Action<Exception> fail)
    {
        var folder = FolderOf(options);
        RequireWritable(folder.Path);
        SafeFile.DeleteLeftovers(folder.Path);
        CreatureLibrary.Cache = new BodyCache(folder.File("meshes"), BuildVersion);
        SoundClip.Cache = new FileCache(folder.File("sounds"), BuildVersion);
        var storageEvents = new StorageEvents();
        if (options.Track is { } track && TrackPlayer.Open(track) is null)
            throw new IOException($"{track} is not a recorded track.");
        if (options.Join is null)
        {
            server = GameServer.Start(new ServerOptions
            {
                PlayersFolder = folder.File("players"),
                Seed = options.Seed ?? 0,
                Random = options.Seed is { } seed ? new Random(seed) : Random.Shared,
                Map = streets,
                Developer = options.Dev,
                SkipsPrologue = options.SkipPrologue,
                PackSpeed = (options.Deliver ?? 0) * 1024,
                Log = line => Log.Info($"Server: {line}"),
                OnStorageEvent = storageEvents.Report,
            });
        }

        var setup = options.Join is { } joined
            ? new GameSetup(FolderForServer(folder, joined), RemoteAddresses(joined))
            : new GameSetup(folder, LocalAddresses(server!, options.Deliver is not null));
        boot = GameScopes.Boot(host, setup with
        {
            StorageEvents = storageEvents,
            Developer = options.Dev,
            AcceptsPolicy = options.Yes,
            RemindsOfSafety = !options.Yes,
            OpensNews = !options.Yes,
            StoryStart = options is { Yes: true, Shot: null } ? new(MapFrames: 0) : new(),
            IsMetered = options.Metered,
            Streets = streets,
            Place = options.Place,
            Track = options.Track,
        });

        boot.Failed += fail;
        host.On(FramePhase.Layout, new StartPreloader(boot, streets, options.Place).Update);
        host.On(FramePhase.Draw, new MemoryTrimmer(host, boot).Update);
        host.On(FramePhase.Draw, LogWhenPlayable);
        host.On(FramePhase.Draw, new JitProfile(boot).Update);

        var links = ReceivedLinks.Of(host);
        if (options.Link is { } link)
            links.Add(link);
        // Created last, because the constructor has failed by now if another game uses the same folder.
        pipe = new SingleInstancePipe(folder.Path, received =>
        {
            if (received.Length > 0)
                links.Add(received);
            host.MainThread.Enqueue(raise);
        });
    }

    private static string DefaultFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "MorvaneWorld");

    /// <summary>The folder of the player's data.</summary>
    public static DataFolder FolderOf(CommandLine options) =>
        new(options.Data is { } chosen ? Path.GetFullPath(chosen) : DefaultFolder);

    /// <summary>
    /// Identifies the code that generates meshes and sounds, for their caches. The compiler derives a module's id from all of its code and
    /// resources.
    /// </summary>
    private static string BuildVersion => $"{typeof(CreatureLibrary).Module.ModuleVersionId} {typeof(SoundClip).Module.ModuleVersionId}";

    public bool IsPlaying => boot.IsPlaying;

    public void Dispose()
    {
        pipe.Dispose();
        boot.Dispose();
        server?.Dispose();
    }

    private void LogWhenPlayable()
    {
        if (wasPlayable || !IsPlaying)
            return;
        wasPlayable = true;
        StartLog.Reached(StartLog.Playable);
    }

    /// <summary>Each remote server has its own folder, so that none receives the device id or account id used on another.</summary>
    private static DataFolder FolderForServer(DataFolder root, (string Host, int Port) server)
    {
        var name = string.Concat(server.Host.ToLowerInvariant().Select(c => char.IsLetterOrDigit(c) || c is '.' or '-' ? c : '_'));
        var path = Path.Combine(root.Path, "servers", $"{name}_{server.Port}");
        RequireWritable(path);
        return new DataFolder(path);
    }

    private static void RequireWritable(string folder)
    {
        if (File.Exists(folder))
            throw new IOException($"{folder} is a file, but the game needs a folder there.");
        try
        {
            PrivateFolder.Create(folder);
            using var probe = File.Create(Path.Combine(folder, Path.GetRandomFileName()), 0, FileOptions.DeleteOnClose);
            probe.Write(new byte[64 * 1024]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // ENOSPC on Linux and macOS, ERROR_DISK_FULL on Windows.
            var kind = (exception.HResult & 0xFFFF) is 28 or 112 ? StorageEventKind.DiskFull : StorageEventKind.NotWritable;
            throw new IOException(new StorageEvent(kind, folder).ToString(), exception);
        }
    }

    private static ServerAddresses LocalAddresses(GameServer server, bool deliversPacks) => new(
        new Uri(server.GatekeeperUrl), new Uri(server.SignInUrl), new Uri(server.StoreUrl), new Uri(server.NewsUrl), new Uri(server.PagesUrl),
        server.TimeEndPoint.ToString())
    {
        Packs = deliversPacks ? new Uri(server.PacksUrl) : null,
    };

    /// <summary>The web pages of a server use the next port after the game, and its clock the one after that.</summary>
    private static ServerAddresses RemoteAddresses((string Host, int Port) place)
    {
        var web = new UriBuilder(Uri.UriSchemeHttp, place.Host, place.Port + 1).Uri;
        return new ServerAddresses(
            new Uri(web, "gatekeeper"), new Uri(web, "accounts"), new Uri(web, "store"), new Uri(web, "news/"), new Uri(web, "pages/"),
            $"{place.Host}:{place.Port + 2}")
        {
            Game = place,
        };
    }
}
