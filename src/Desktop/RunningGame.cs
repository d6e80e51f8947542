using MorvaneWorld.Account;
using MorvaneWorld.Backend;
using MorvaneWorld.Content;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Core;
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
    private readonly Host host;
    private readonly CommandLine options;
    private readonly JoinedWorlds worlds;
    private readonly Action<string> receive;
    private GameSetup setup;

    private FolderInUse? inUse;
    private bool wasPlayable;

    /// <param name="streets">The map, shared by the game and its server. A joined world has its own.</param>
    /// <param name="raise">Brings the window to the front.</param>
    /// <param name="fail">Called when the game cannot start after all.</param>
    public RunningGame(Host host, CommandLine options, IMapSource streets, Action raise, Action<Exception> fail)
    {
        this.host = host;
        this.options = options;
        var folder = FolderOf(options);
        RequireWritable(folder.Path);
        SafeFile.DeleteLeftovers(folder.Path);
        CreatureLibrary.Cache = new BodyCache(folder.File("meshes"), BuildVersion);
        SoundClip.Cache = new FileCache(folder.File("sounds"), BuildVersion);
        var storageEvents = new StorageEvents();
        if (options.Track is { } track && TrackPlayer.Open(track) is null)
            throw new IOException($"{track} is not a recorded track.");
        var links = ReceivedLinks.Of(host);
        receive = link =>
        {
            if (link.Length > 0)
                links.Add(link);
            raise();
        };
        DeviceId? device = null;
        if (options.Join is null)
        {
            inUse = new FolderInUse(folder, host.MainThread, receive);
            var players = Path.Combine(PlayersIn(folder), "players.db");
            if (DeviceId.HasPlayed(folder) && !HasAnyOf(players))
                storageEvents.Report(new(StorageEventKind.Lost, players));
            try
            {
                device = new DeviceId(folder);
                server = StartServer(folder, device.Value, streets, storageEvents);
                if (server.NeedsSignIn && !KnowsOfSignIn(PreferencesIn(folder), isOwnWorld: server.KnownDevice == device.Value))
                    storageEvents.Report(new(StorageEventKind.NeedsSignIn, players));
                device.Save(storageEvents, server.KnownDevice);
            }
            catch
            {
                // Another start may succeed while this one still shows why it could not.
                server?.Dispose();
                inUse.Dispose();
                throw;
            }
        }

        worlds = new JoinedWorlds(folder);
        worlds.Last = options.Join;
        if (options.Link is { } link)
            links.Add(link);
        setup = new GameSetup(folder, server is null ? options.Join!.ServicesOf(worldId: null) : LocalAddresses(server, options.Deliver is not null))
        {
            SettingsFolder = folder,
            Device = device,
            StorageEvents = storageEvents,
            Developer = options.Dev,
            AcceptsPolicy = options.Yes,
            // During the prologue, only the reminder leads to the settings, where players sign in.
            RemindsOfSafety = !options.Yes || server is { NeedsSignIn: true } && !PreferencesIn(folder).Has(SettingsProperty.ACCOUNT_ID),
            OpensNews = !options.Yes,
            StoryStart = options is { Yes: true, Shot: null } ? new(MapFrames: 0) : new(),
            IsMetered = options.Metered,
            SimulatesAr = options.Ar,
            Streets = streets,
            Place = options.Place,
            Track = options.Track,
        };
        if (options.Join is not null)
            Join(options.Join);
        boot = GameScopes.Boot(host, SetupOfNextStart);
        boot.Failed += fail;
        host.On(FramePhase.Layout, new StartPreloader(boot, setup.Streets, options.Place).Update);
        host.On(FramePhase.Draw, new MemoryTrimmer(host, boot).Update);
        host.On(FramePhase.Draw, LogWhenPlayable);
        host.On(FramePhase.Draw, new JitProfile(boot).Update);
    }

    public bool IsPlaying => boot.IsPlaying;

    /// <summary>Only this user can write to it.</summary>
    public static string DefaultFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "MorvaneWorld");

    /// <summary>The folder of the player's data.</summary>
    public static DataFolder FolderOf(CommandLine options) =>
        new(options.Data is { } chosen ? Path.GetFullPath(chosen) : DefaultFolder);

    /// <summary>The map of the player's own world. A joined one has that of its server, whatever was typed.</summary>
    public static MapChoice MapOf(CommandLine options) =>
        options.Join is null ? MapChoice.Of(PlayersIn(FolderOf(options)), options.Map, options.Seed) : new();

    /// <summary>
    /// Identifies the code that generates meshes and sounds, for their caches. The compiler derives a module's id from all of its code and
    /// resources.
    /// </summary>
    private static string BuildVersion => $"{typeof(CreatureLibrary).Module.ModuleVersionId} {typeof(SoundClip).Module.ModuleVersionId}";

    public void Dispose()
    {
        boot.Dispose();
        server?.Dispose();
        // Last, because the next start waits for it.
        inUse?.Dispose();
    }

    private static string PlayersIn(DataFolder folder) => folder.File("players");

    private static Preferences PreferencesIn(DataFolder folder) => new(folder.File("preferences.json"));

    /// <summary>Whether there is content in a file or its copies, whose names begin with its own.</summary>
    private static bool HasAnyOf(string file) =>
        new FileInfo(file) is { Directory: { Exists: true } folder, Name: var name }
        && folder.EnumerateFiles(name + "*").Any(one => one.Length > 0);

    /// <summary>
    /// Whether somebody is signed in, or has just signed out or deleted their account. That clears the preferences, except for the date of the first
    /// start, and no guest has begun since. Otherwise the players or the preferences are others than at the last start.
    /// </summary>
    /// <param name="isOwnWorld">Whether the players are from this computer.</param>
    private static bool KnowsOfSignIn(Preferences preferences, bool isOwnWorld) =>
        preferences.Has(SettingsProperty.ACCOUNT_ID)
        || isOwnWorld && preferences.Has(SettingsProperty.FIRST_TIME_APP_STARTUP_DATE) && !preferences.Has(SettingsProperty.LOGIN_COUNT);

    private GameServer StartServer(DataFolder folder, string device, IMapSource streets, StorageEvents storageEvents) => GameServer.Start(new()
    {
        PlayersFolder = PlayersIn(folder),
        OnlyDevice = device,
        MapFile = options.Map,
        Seed = options.Seed,
        KeepsMap = options.Shot is null,
        Random = options.Seed is { } seed ? new Random(seed) : Random.Shared,
        Map = streets,
        Developer = options.Dev,
        SkipsPrologue = options.SkipPrologue,
        PackSpeed = (options.Deliver ?? 0) * 1024,
        Log = line => Log.Warning($"Server: {line}"),
        OnStorageEvent = storageEvents.Report,
    });

    private void LogWhenPlayable()
    {
        if (wasPlayable || !IsPlaying)
            return;
        wasPlayable = true;
        StartLog.Reached(StartLog.Playable);
    }

    private GameSetup SetupOfNextStart()
    {
        // The server has opened another world since the last start, or has other streets.
        if (options.Join is { } server && host.KeptOnRestart.ContainsKey(typeof(JoinedWorld)))
            Join(server);
        return setup;
    }

    private void Join(ServerPlace server)
    {
        host.KeptOnRestart.Remove(typeof(JoinedWorld), out var found);
        var joined = worlds.Open(server, (JoinedWorld?)found);
        RequireWritable(joined.Folder.Path);
        if (inUse?.Folder != joined.Folder)
        {
            inUse?.Dispose();
            inUse = new FolderInUse(joined.Folder, host.MainThread, receive);
            // The player's position and everything else of this session belong to the previous world.
            host.KeptOnRestart.Remove(typeof(GameSession));
        }

        // On other streets, the last place of this session is anywhere.
        if (joined.Streets != setup.Servers.Streets)
            GameSession.Of(host).LastPlace = null;
        setup = setup with
        {
            DataFolder = joined.Folder,
            Servers = server.ServicesOf(joined.WorldId) with { Streets = joined.Streets, Testing = options.Testing?.ServicesOf(joined.WorldId) },
            FirstPlace = joined.StartPlace,
            Streets = ServerMap.Open(server, joined),
        };
    }

    private static void RequireWritable(string folder)
    {
        if (File.Exists(folder))
            throw new IOException($"{folder} is a file, but the game needs a folder there.");
        try
        {
            PrivateFolder.Create(folder, "device-id*", "preferences.json*", "playing", "analytics", "servers");
            using var probe = File.Create(Path.Combine(folder, Path.GetRandomFileName()), 0, FileOptions.DeleteOnClose);
            probe.Write(new byte[64 * 1024]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            var kind = StorageEvent.IsDiskFull(exception) ? StorageEventKind.DiskFull : StorageEventKind.NotWritable;
            throw new IOException(new StorageEvent(kind, folder).ToString(), exception);
        }
    }

    private static ServerAddresses LocalAddresses(GameServer server, bool deliversPacks) => new(
        new Uri(server.GatekeeperUrl), new Uri(server.SignInUrl), new Uri(server.StoreUrl), new Uri(server.NewsUrl), new Uri(server.PagesUrl),
        server.TimeEndPoint.ToString())
    {
        GamePort = server.GameEndPoint.Port,
        Packs = deliversPacks ? new Uri(server.PacksUrl) : null,
    };
}
