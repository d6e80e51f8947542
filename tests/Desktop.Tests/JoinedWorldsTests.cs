/*
 * Checks how a player's machine recognizes the worlds of servers, by running real servers on
 * loopback ports. Open first asks an address which world answers there, then turns the answer into
 * the local game with its folder. A world is identified by its server's players folder, so serving
 * the same folder at another port has to lead to the same game. Servers are disposed before the
 * next one starts at their port, and lookups after that show what is remembered without an answer.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using MorvaneWorld.Core;
using MorvaneWorld.Desktop;
using MorvaneWorld.Geo;
using MorvaneWorld.Server;

namespace MorvaneWorld.Tests.Desktop;

public sealed class JoinedWorldsTests : IDisposable
{
    /// <summary>
    /// What the joining player's machine keeps; the other folder belongs to the server.
    /// </summary>
    private readonly TestFolder data = new();
    private readonly TestFolder players = new();
    private readonly JoinedWorlds worlds;

    /// <summary>
    /// Waits as long for an answer as the tests wait for anything, so that a slow machine does not
    /// make a running server look absent.
    /// </summary>
    public JoinedWorldsTests() => worlds = new JoinedWorlds(new DataFolder(data.Path)) { AnswerTimeout = TestWait.Limit };

    public void Dispose()
    {
        data.Dispose();
        players.Dispose();
    }

    [Fact]
    public void World_is_found_under_every_address_of_its_server()
    {
        JoinedGame first;
        var before = new ServerPlace("localhost", FreePort());
        using (Serve(players, before.Port))
        {
            first = Open(before);
            Assert.Equal(first, Open(before with { Host = "127.0.0.1" }));
        }

        // Another port but the same players folder, so it is the same world and must give an equal
        // game.
        var after = new ServerPlace("127.0.0.1", FreePort());
        using (Serve(players, after.Port))
            Assert.Equal(first, Open(after));

        // Its server is away now, so only the last address leads to it.
        Assert.Equal(first with { StartPlace = null }, Open(after));
        Assert.Null(Open(before).WorldId);
    }

    [Theory]
    [InlineData("2001:db8::10:4253")]
    [InlineData("[2001:db8::10]:4253")]
    public void Address_of_IPv6_can_be_written_without_brackets(string typed)
    {
        // Without brackets the part after the last colon is the port: 2001:db8::10:4253 is host
        // 2001:db8::10 and port 4253. The gatekeeper follows at 4254 and the time service at 4255.
        var services = ServerPlace.Parse(typed).ServicesOf("abc");

        Assert.Equal(("[2001:db8::10]", 4253), services.Game);
        Assert.Equal("[2001:db8::10]:4255", services.Time);
        Assert.Equal("https://abc@[2001:db8::10]:4254/gatekeeper", services.Gatekeeper.AbsoluteUri);
    }

    [Fact]
    public void Another_world_at_the_same_address_has_its_own_folder()
    {
        var place = new ServerPlace("127.0.0.1", FreePort());
        using var otherPlayers = new TestFolder();
        JoinedGame first;
        using (Serve(players, place.Port))
            first = Open(place);
        // Same port but another players folder, so the address alone must not decide which folder
        // is used.
        using (Serve(otherPlayers, place.Port))
            Assert.NotEqual(first.Folder, Open(place).Folder);
        using (Serve(players, place.Port))
            Assert.Equal(first, Open(place));
    }

    [Theory]
    [InlineData(404)]
    [InlineData(200)]
    public void Player_of_a_world_is_found_after_another_program_has_answered_at_its_address(int status)
    {
        var place = new ServerPlace("127.0.0.1", FreePort());
        JoinedGame first;
        using (Serve(players, place.Port))
            first = Open(place);
        // Listens one port above the game, where a server would answer over HTTP.
        using (var web = new HttpListener { Prefixes = { $"http://127.0.0.1:{place.Port + 1}/" } })
        {
            web.Start();
            // Answers a single request in the background, because Open blocks this thread until it
            // has its answer.
            var request = web.GetContextAsync().ContinueWith(
                request =>
                {
                    var response = request.Result.Response;
                    response.StatusCode = status;
                    // .NET does not know this encoding unless a provider is registered, so
                    // decoding the answer as text can fail too.
                    response.ContentType = "text/html; charset=windows-1252";
                    response.Close("<html>"u8.ToArray(), willBlock: true);
                },
                TaskScheduler.Default);
            // Puts the folder chosen during the foreign answer on the disk, so that a wrong one
            // would be there to mislead the next lookup.
            Directory.CreateDirectory(Open(place).Folder.Path);
            TestWait.Until(() => request.IsCompletedSuccessfully);
        }

        Assert.Equal(first.Folder, Open(place).Folder);
        using (Serve(players, place.Port))
            Assert.Equal(first, Open(place));
    }

    [Fact]
    public void Joined_game_has_the_streets_of_its_server()
    {
        var place = new ServerPlace("127.0.0.1", FreePort());
        var extract = data.File("town.osm");
        var seen = new List<string>();
        // The second round overwrites the extract under the same name, port and seed. The joined
        // game must then show three houses and not the map it got in the first round.
        foreach (var houses in (int[])[1, 3])
        {
            SmallExtract.Save(extract, houses);
            var map = WorldMap.Open(extract, seed: 7, library: new(data.File("maps")));
            seen.Add(SeenBy(map));
            using (Serve(players, place.Port, map, seed: 7))
                Assert.Equal(seen[^1], SeenBy(ServerMap.Open(place, Open(place))));
        }

        using (Serve(players, place.Port, WorldMap.Open(seed: 7), seed: 7))
            Assert.Equal(SeenBy(WorldMap.Open(seed: 7)), SeenBy(ServerMap.Open(place, Open(place))));
        // Proves that the two extracts look different; otherwise the comparisons above could pass
        // with an old map.
        Assert.NotEqual(seen[0], seen[1]);

        // The street of the extract, and generated ones beyond it.
        static string SeenBy(IMapSource map) => JsonSerializer.Serialize(
            S2CellId.Around(S2LatLng.FromDegrees(SmallExtract.Latitude, SmallExtract.Longitude), MapTile.Level, 500).Select(map.Load),
            new JsonSerializerOptions { IncludeFields = true });
    }

    [Fact]
    public async Task Server_of_a_game_that_is_played_alone_sends_no_map()
    {
        var extract = data.File("town.osm");
        SmallExtract.Save(extract, houses: 1);
        var map = WorldMap.Open(extract, library: new(data.File("maps")));
        using var http = new HttpClient();
        // The same request for a map tile succeeds when any device may join and fails when the
        // server is bound to one device.
        foreach (var device in (string?[])[null, "own"])
        {
            using var server = GameServer.Start(new() { PlayersFolder = players.Path, Map = map, OnlyDevice = device });
            using var answer = await http.GetAsync(new Uri(new(server.WorldUrl), $"map/{map.Tiles!.Id}/0"), TestContext.Current.CancellationToken);
            Assert.Equal(device is null, answer.IsSuccessStatusCode);
        }
    }

    private JoinedGame Open(ServerPlace server) => worlds.Open(server, worlds.Find(server).GetAwaiter().GetResult());

    /// <summary>A port for the game, with free ones after it for its other services.</summary>
    private static int FreePort()
    {
        while (true)
        {
            // Below the ports that the system gives to clients.
            var port = Random.Shared.Next(20_000, 32_000);
            // All three ports are held at once, since one may be taken while its neighbours are
            // free: for 25000 these are TCP 25000 and 25001 and UDP 25002. Returning releases them
            // for the server, and a port in use leads to another random number.
            try
            {
                using var game = new TcpListener(IPAddress.Loopback, port);
                using var web = new TcpListener(IPAddress.Loopback, port + 1);
                using var time = new UdpClient(new IPEndPoint(IPAddress.Loopback, port + 2));
                game.Start();
                web.Start();
                return port;
            }
            catch (SocketException)
            {
                // In use.
            }
        }
    }

    /// <summary>
    /// Uses the port order that an address implies: game, then HTTP, then time. FreePort tests the
    /// same three.
    /// </summary>
    private static GameServer Serve(TestFolder players, int port, IMapSource? map = null, long seed = 0) => GameServer.Start(new()
    {
        PlayersFolder = players.Path,
        Map = map,
        Seed = seed,
        GamePort = port,
        HttpPort = port + 1,
        TimePort = port + 2,
    });
}
