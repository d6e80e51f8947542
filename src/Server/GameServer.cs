using System.Net;
using MorvaneWorld.Geo;
using MorvaneWorld.Server.Alchemy;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Fight;
using MorvaneWorld.Server.Friends;
using MorvaneWorld.Server.Inventory;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Services;
using MorvaneWorld.Server.Shop;
using MorvaneWorld.Server.Story;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Server;

/// <summary>
/// The game server. It runs inside any process, stores all players and determines all rewards; clients are not trusted. Disposing finishes
/// the requests in progress.
/// </summary>
public sealed class GameServer : IDisposable
{
    private readonly ServerClock clock;
    private readonly RequestProcessor processor;
    private readonly WorldService identity;
    private readonly Encryption? encryption;
    private readonly TimeService time;
    private readonly HttpService web;
    private readonly GameService game;
    private readonly Action<string> log;
    private volatile Maintenance? maintenance;
    private bool isDisposed;

    private GameServer(ServerOptions options)
    {
        log = options.Log;
        clock = new ServerClock(options.Clock);
        PackSpeed = options.PackSpeed;
        var tables = new GameData(options.ContentFolder, fault => options.Log($"Left out of the catalogue: {fault}"));
        var rules = new Rulebook(tables, options.Developer);
        var streets = MapChoice.Of(options.PlayersFolder, options.MapFile, options.Seed);
        var map = options.Map ?? OpenMap(streets, options);
        var world = new World(rules, map, streets.Seed);
        processor = new RequestProcessor(options, rules, world, clock, Methods());
        identity = new WorldService(processor, map, streets.Seed);
        try
        {
            if (options.MapFile is null && streets.File is null && processor.HasMapFile().GetAwaiter().GetResult())
                throw new MissingMapException("The streets of this world come from a map file, but its players were copied without it.");
            encryption = options.OnlyDevice is null ? Encryption.Of(processor) : null;
            time = new TimeService(new(options.Interface, options.TimePort), clock);
            options = options with { Log = new ClientErrorLog(options.Log).Write };
            game = new GameService(this, options, encryption);
            Func<Task<WorldInfo>>? describe = encryption is null ? null : () => identity.Describe(encryption.PublicKey);
            web = new HttpService(options, clock, encryption, new WebSite(this, describe, map.Tiles, options.ContentFolder).Answer);
            // Not if the player goes on without a map that cannot be read.
            if (streets.File is null == map.Tiles is null)
                Keep(streets, options);
        }
        catch
        {
            web?.Dispose();
            game?.Dispose();
            time?.Dispose();
            encryption?.Dispose();
            processor.Dispose();
            throw;
        }
    }

    internal RequestProcessor RequestProcessor => processor;

    public IPEndPoint GameEndPoint => game.EndPoint;

    /// <summary>Address of the time service (NTP).</summary>
    public IPEndPoint TimeEndPoint => time.EndPoint;

    /// <summary>Base address of the gatekeeper. Append "/" and an account id or device id.</summary>
    public string GatekeeperUrl => AddressOf(Reachable, WebSite.Gatekeeper);

    /// <summary>Base address of the news. Append a language code.</summary>
    public string NewsUrl => AddressOf(Reachable, WebSite.News) + "/";

    /// <summary>
    /// POST {"Email", "DeviceId"} returns {"AccountId"}, 400 for an invalid address, or 403 for the address of another device.
    /// </summary>
    public string SignInUrl => AddressOf(Reachable, WebSite.SignIn);

    /// <summary>POST {"Player": account id or device id, "ProductId"} returns the receipt of a simulated purchase.</summary>
    public string StoreUrl => AddressOf(Reachable, WebSite.Store);

    /// <summary>Base address of the web pages. Append a name such as "terms.en.html".</summary>
    public string PagesUrl => AddressOf(Reachable, WebSite.Pages) + "/";

    /// <summary>Address of the list of asset packs. Append "/" and a name to download one.</summary>
    public string PacksUrl => AddressOf(Reachable, WebSite.Packs);

    /// <summary>Address of the <see cref="WorldInfo"/>.</summary>
    public string WorldUrl => AddressOf(Reachable, WebSite.World);

    /// <summary>Maximum speed of pack downloads in bytes per second; 0 for unlimited.</summary>
    public int PackSpeed { get; set; }

    /// <summary>By which id this world knows the only device that can enter. Null if it had no player here at the start.</summary>
    public string? KnownDevice => processor.KnownDevice;

    /// <summary>Whether players had signed in here before the start, and the only device that can enter opens none without an account.</summary>
    public bool NeedsSignIn => processor.NeedsSignIn;

    /// <summary>Advances the clock for all players, for testing. Kept in the database, because players store times.</summary>
    public TimeSpan ClockOffset
    {
        get => clock.Offset;
        set => processor.MoveClock(value).GetAwaiter().GetResult();
    }

    /// <summary>Forces the weather until the server stops.</summary>
    public GetWeatherResponse.WeatherCode? Weather
    {
        get => processor.ForcedWeather;
        set => processor.ForcedWeather = value;
    }

    /// <summary>
    /// While set, all players are disconnected and new connections are refused. It ends by the computer's date, unlike everything else that is
    /// not stored, because players are told that date.
    /// </summary>
    public Maintenance? Maintenance
    {
        get => maintenance?.End <= DateTimeOffset.UtcNow ? null : maintenance;
        set
        {
            maintenance = value;
            if (value is not null)
                game.DropAll();
        }
    }

    /// <summary>Completes when the server accepts connections.</summary>
    public static GameServer Start(ServerOptions options) => new(options);

    /// <summary>Where the new players of a shared world begin. The first call takes some tenths of a second.</summary>
    public Task<S2LatLng> FindStartPlace() => identity.FindStartPlace();

    public void Dispose()
    {
        if (Interlocked.Exchange(ref isDisposed, true))
            return;
        processor.CancelSlowWork();
        // Whatever fails here, the players are saved and closed.
        foreach (var service in (IDisposable?[])[web, game, time, encryption])
        {
            try
            {
                service?.Dispose();
            }
            catch (Exception e)
            {
                log($"A service ended with an error: {e}");
            }
        }

        processor.Dispose();
    }

    internal static MethodTable Methods()
    {
        var methods = new MethodTable();
        StartRules.AddTo(methods);
        ProfileRules.AddTo(methods);
        InventoryRules.AddTo(methods);
        AlchemyRules.AddTo(methods);
        MapRules.AddTo(methods);
        GatheringRules.AddTo(methods);
        FightRules.AddTo(methods);
        Nests.AddTo(methods);
        DailyContracts.AddTo(methods);
        StampCard.AddTo(methods);
        MonsterEvents.AddTo(methods);
        StoryRules.AddTo(methods);
        ShopRules.AddTo(methods);
        FriendRules.AddTo(methods);
        return methods;
    }

    /// <summary>Only now that the world is open, because a map that cannot be used must not replace another one.</summary>
    private void Keep(MapChoice streets, ServerOptions options)
    {
        var noted = MapChoice.Read(options.PlayersFolder);
        if (noted is not null && !options.KeepsMap)
            return;
        if (noted != streets)
            streets.Note(options.PlayersFolder);
        processor.SetHasMapFile(streets.File is not null).GetAwaiter().GetResult();
    }

    private static IMapSource OpenMap(MapChoice streets, ServerOptions options)
    {
        if (streets.File is not null && options.Maps is null)
            PrivateFolder.Create(MapLibrary.SharedFolder);
        // The first start with a large map file takes minutes.
        var interval = TimeSpan.FromSeconds(3);
        var progress = new MapImportProgress();
        using var report = new Timer(_ => options.Log($"Reading {streets.File}: {progress.State}"), null, interval, interval);
        return WorldMap.Open(streets.File, streets.Seed, options.Log, options.Maps, progress);
    }

    private IPAddress Reachable =>
        web.EndPoint.Address.Equals(IPAddress.Any) ? IPAddress.Loopback
        : web.EndPoint.Address.Equals(IPAddress.IPv6Any) ? IPAddress.IPv6Loopback
        : web.EndPoint.Address;

    internal string AddressOf(IPAddress reached, string path) => $"http://{new IPEndPoint(reached, web.EndPoint.Port)}{path}";
}
