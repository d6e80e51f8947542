using System.Diagnostics;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using MorvaneWorld.Geo;
using MorvaneWorld.Server;

namespace MorvaneWorld.Bench;

/// <summary>
/// Measures how long another player waits while guests of one address repeat the same request as fast as they can, for each request whose cost
/// depends on what the client sends.
/// </summary>
internal static class ServerFlood
{
    private const int OfflinePlayers = 100;
    private const int FriendsOfGuest = 45;
    private static readonly TimeSpan Duration = TimeSpan.FromSeconds(3);
    private static readonly IPAddress AddressOfGuests = IPAddress.Parse("127.0.0.2");
    private static readonly HttpClient Http = new();

    /// <summary>Fills the largest request.</summary>
    private static readonly int[] LongList = [.. Enumerable.Repeat(1, 8_000)];

    private static readonly Dictionary<string, Func<Guest, int, Task>> Kinds = new()
    {
        ["ping"] = Ask((_, _) => new PingRequest()),
        ["weather"] = Ask((guest, _) => WeatherAt(guest.Near(300))),
        ["new-ground"] = Ask((_, _) => new GetLocationsByCellRequest(CellsAround(Anywhere()))),
        ["known-ground"] = Ask((guest, _) => new GetLocationsByCellRequest(CellsAround(guest.Home))),
        ["far-cell"] = Ask((_, _) => new LoadCellsRequest([CellAt(Anywhere())])),
        ["far-monsters"] = Ask((guest, i) => i % 2 == 0
            ? new LoadCellsRequest([CellAt(guest.Home = Anywhere())])
            : new GetMonsterInstancesRequest([.. Enumerable.Range(0, 500).Select(_ => StreetPlace.IdOf(guest.Near(2300)))])),
        ["old-monster"] = Ask((guest, i) => new EncounterMonsterRequest(MonsterAt(CellAt(guest.Home), period: i))),
        ["start"] = Ask((_, _) => new GetInitialPlayerDataRequest()),
        ["friends"] = Ask((_, _) => new GetFriendsRequest()),
        ["news-of-friends"] = Ask((_, _) => new GetFriendsNotificationsRequest()),
        ["many-facts"] = Ask((_, i) => new SetFactsRequest(Enumerable.Range(0, 4000).ToDictionary(id => 10_000 + id, _ => i))),
        ["read-facts"] = Ask((_, _) => new GetFactsRequest(LongList)),
        ["many-bombs"] = Ask((_, _) => new PrepareToCombatRequest(LongList)),
        ["buy-many"] = Ask((_, _) => new BuyAutoEquipItemsRequest(LongList)),
        ["reconnect"] = (guest, _) => Connect(guest, guest.Device),
        ["new-player"] = (guest, _) => Connect(guest, $"{Guid.NewGuid()}"),
        ["gatekeeper"] = (guest, _) => Http.GetAsync($"{guest.Web}gatekeeper/{Guid.NewGuid()}"),
        ["world"] = (guest, _) => Http.GetAsync($"{guest.Web}world"),
        ["encryption"] = (guest, _) => Encrypt(guest.Server),
        ["pack"] = (guest, _) => Http.GetAsync($"{guest.Web}packs/s00_monsters_textures_lq_season_shared_assets_all"),
        ["catalogue"] = (guest, _) => Http.GetAsync($"{guest.Web}static-data.json.gz"),
    };

    /// <param name="only">Names from the table above, separated by commas. All if it is empty.</param>
    /// <param name="running">The address of a server in another process, for example of another version.</param>
    public static async Task Run(int guests, string only, string? running)
    {
        foreach (var name in only.Length > 0 ? only.Split(',') : [.. Kinds.Keys])
        {
            if (running is not null)
            {
                var server = IPEndPoint.Parse(running);
                await Measure(name, guests, server, new($"http://{server.Address}:{server.Port + 1}/"));
                continue;
            }

            var folder = Directory.CreateTempSubdirectory("morvane-flood-").FullName;
            using (var server = GameServer.Start(new ServerOptions { PlayersFolder = folder, Log = Console.WriteLine }))
                await Measure(name, guests, server.GameEndPoint, new(server.PacksUrl));
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task Measure(string name, int count, IPEndPoint server, Uri web)
    {
        var friends = name.EndsWith("friends", StringComparison.Ordinal) ? await AddOfflinePlayers(server) : [];
        S2LatLng[] homes = [.. Enumerable.Range(0, name == "weather" ? count : 5).Select(_ => Anywhere())];
        var guests = await Task.WhenAll(Enumerable.Range(0, count).Select(i =>
            Enter(new($"guest-{i}", server, new(web, "/")) { Home = homes[i % homes.Length] }, friends.Skip(i % FriendsOfGuest).Take(FriendsOfGuest))));
        using var player = new LoadClient(server);
        await player.Enter($"player-{Guid.NewGuid()}");
        using var walker = new LoadClient(server);
        await walker.Enter($"walker-{Guid.NewGuid()}");

        using var end = new CancellationTokenSource(Duration);
        var floods = guests.Select(guest => Task.Run(() => Repeat(guest, Kinds[name], end.Token))).ToList();
        var walk = Task.Run(() => Time(walker, () => new GetLocationsByCellRequest(CellsAround(Anywhere())), end.Token));
        var pings = await Time(player, () => new PingRequest(), end.Token);
        var ground = await walk;
        foreach (var guest in guests)
            guest.Client.Dispose();
        var requests = (await Task.WhenAll(floods)).Sum() / Duration.TotalSeconds;
        Console.WriteLine($"{name,-16} {requests,6:0} a second; another player's ping takes {Describe(pings)}, and their new ground {Describe(ground)}");
    }

    private static string Describe(List<double> waits) => $"{waits.Order().ElementAt(waits.Count / 2):0.0} ms (at most {waits.Max():0} ms)";

    private static async Task<List<double>> Time(LoadClient client, Func<MethodMessageRequestBase> next, CancellationToken end)
    {
        var waits = new List<double>();
        while (!end.IsCancellationRequested)
        {
            var asked = Stopwatch.GetTimestamp();
            await client.Ask(next());
            waits.Add(Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
            await Task.Delay(10);
        }

        return waits;
    }

    private static async Task<int> Repeat(Guest guest, Func<Guest, int, Task> act, CancellationToken end)
    {
        var count = 0;
        try
        {
            while (!end.IsCancellationRequested)
                await act(guest, count++);
        }
        catch (Exception e) when (e is IOException or SocketException or ObjectDisposedException)
        {
            // The measurement has ended.
        }

        return count;
    }

    private static Func<Guest, int, Task> Ask(Func<Guest, int, MethodMessageRequestBase> next) =>
        (guest, i) => guest.Client.Ask(next(guest, i));

    private static async Task Connect(Guest guest, string device)
    {
        using var client = new LoadClient(guest.Server, AddressOfGuests);
        await client.Enter(device);
    }

    private static async Task Encrypt(IPEndPoint server)
    {
        using var client = new TcpClient(new IPEndPoint(AddressOfGuests, 0));
        await client.ConnectAsync(server);
        await using var encrypted = new SslStream(client.GetStream(), leaveInnerStreamOpen: false, (_, _, _, _) => true);
        await encrypted.AuthenticateAsClientAsync("any");
    }

    private static async Task<Guest> Enter(Guest guest, IEnumerable<long> friends)
    {
        await guest.Client.Enter(guest.Device);
        await guest.Client.Ask(new GetLocationsByCellRequest(CellsAround(guest.Home)));
        foreach (var friend in friends)
            await guest.Client.Ask(new AddFriendRequest(friend));
        return guest;
    }

    private static async Task<List<long>> AddOfflinePlayers(IPEndPoint server)
    {
        var ids = new List<long>();
        for (var i = 0; i < OfflinePlayers; i++)
        {
            using var client = new LoadClient(server);
            await client.Enter($"offline-{i}");
            ids.Add((await client.Ask<GetFriendsResponse>(new GetFriendsRequest())).CurrentPlayerId);
        }

        return ids;
    }

    private static GetWeatherRequest WeatherAt(S2LatLng place) => new((float)place.LatDegrees, (float)place.LngDegrees);

    private static S2LatLng Anywhere() => S2LatLng.FromDegrees(Random.Shared.NextDouble() * 100 - 50, Random.Shared.NextDouble() * 360 - 180);

    private static ulong CellAt(S2LatLng place) => S2CellId.FromLatLng(place).ParentForLevel(MapTile.Level).Id;

    /// <summary>The cell itself comes last, as in the requests of the game.</summary>
    private static ulong[] CellsAround(S2LatLng place)
    {
        var cells = new List<S2CellId>();
        new S2CellId(CellAt(place)).GetAllNeighbors(MapTile.Level, cells);
        return [.. cells.Select(cell => cell.Id), CellAt(place)];
    }

    /// <summary>The instance id of a monster at the fifth place of a cell, in any spawn period.</summary>
    private static long MonsterAt(ulong cell, int period) => (long)(cell >> 33) << 30 | 4L << 24 | (uint)(period & 0x7FFFF) << 5;

    /// <param name="Web">The root of the server's web pages.</param>
    private sealed record Guest(string Device, IPEndPoint Server, Uri Web)
    {
        public LoadClient Client { get; } = new(Server, AddressOfGuests);

        public required S2LatLng Home { get; set; }

        public S2LatLng Near(double metres) => new TangentPlane(Home).ToLatLng(Offset(metres), Offset(metres));

        private static double Offset(double metres) => (Random.Shared.NextDouble() * 2 - 1) * metres / Math.Sqrt(2);
    }
}
