/*
 * Checks how the client asks a gatekeeper over HTTP for its server, and how it reacts to
 * maintenance, invalid answers, lasting faults and servers with another world. The nested
 * Gatekeeper is a small web server on a free local port: it returns its current Answer whatever
 * path is requested and keeps the request lines in Asked. Settings puts its address into the
 * client settings, after which ConnectedGame is ticked as in the connection tests. Tests may
 * replace Answer while the game runs, and read Asked to prove what was requested and what was not.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using MorvaneWorld.Tests.Game.Platform;

namespace MorvaneWorld.Tests.Game.Backend;

public class GatekeeperTests
{
    /// <summary>
    /// The reply to a question for the world. It names no streets, so the client has to assume the
    /// default ones.
    /// </summary>
    private const string OtherWorld = """{"Key":"MFkw","Latitude":1,"Longitude":2}""";

    [Fact]
    public void Gatekeeper_returns_the_server_of_this_player()
    {
        using var server = new ScriptedServer();
        // The property is written "type" here and "Type" in other tests, so the client has to read
        // both.
        using var gatekeeper = new Gatekeeper($$"""{"type":1,"Address":"127.0.0.1:{{server.Port}}","MorvaneId":42}""");
        using var game = new ConnectedGame(Settings(gatekeeper.Url));
        var announced = new ConcurrentQueue<ConnectionInfoChanged>();
        game.Signals.Subscribe<ConnectionInfoChanged>(announced.Enqueue);
        game.Connect();
        Assert.Equal("GET /device HTTP/1.1", gatekeeper.Asked.First());
        // The server of the settings comes first, so that the connection is tested even if the gatekeeper never responds.
        Assert.Equal([(1, 0), (server.Port, 14)], announced.Select(info => (info.Port, info.MorvaneId.Length)));
    }

    [Fact]
    public void Maintenance_shows_its_end_time_and_stops_further_requests()
    {
        using var gatekeeper = new Gatekeeper("""{"Type":2,"Message":3,"EndTime":"noon"}""");
        using var game = new ConnectedGame(Settings(gatekeeper.Url));
        game.Module.InitializeModule();
        game.Until(() => game.Screens.Count > 0);
        // On a busy machine the first request may have timed out.
        var asked = gatekeeper.Asked.Count;
        // The game would ask again within these ticks if it treated maintenance like a fault.
        game.Ticks(2000);
        // "noon" is no valid time, so the test also shows that the end is displayed as the
        // gatekeeper wrote it.
        Assert.Equal(["maintenance 3 noon"], game.Screens);
        Assert.Equal(asked, gatekeeper.Asked.Count);
    }

    [Theory]
    [InlineData("no JSON at all")]
    [InlineData("""{"Type":1,"Address":null}""")]
    public void Invalid_gatekeeper_response_is_requested_again(string answer)
    {
        using var server = new ScriptedServer();
        using var gatekeeper = new Gatekeeper(answer);
        using var game = new ConnectedGame(Settings(gatekeeper.Url));
        game.Module.InitializeModule();
        // More than two requests mean that the client has asked again at least twice after an
        // answer it could not use.
        game.Until(() => gatekeeper.Asked.Count > 2);
        // The gatekeeper reads Answer for each response, so the next repetition already receives a
        // usable address.
        gatekeeper.Answer = $$"""{"Type":1,"Address":"127.0.0.1:{{server.Port}}"}""";
        game.Until(() => game.Module.Initialized);
    }

    /// <summary>Nobody reads a terminal or a log that repeats it for hours.</summary>
    [Fact]
    public void Lasting_fault_is_logged_once_until_the_server_was_reached()
    {
        using var server = new ScriptedServer();
        // In UTF-8 this character starts with the byte 0xC2, which cannot begin a JSON value. The
        // error message names that byte, so Count can tell this fault from other log entries.
        using var gatekeeper = new Gatekeeper("§");
        using var game = new ConnectedGame(Settings(gatekeeper.Url));
        var faults = 0;
        // The event is static and outlives this test, so the handler has to be removed again
        // below.
        Log.Written += Count;
        game.Module.InitializeModule();
        FailInEveryWay();
        Assert.Equal(1, faults);

        gatekeeper.Answer = $$"""{"Type":1,"Address":"127.0.0.1:{{server.Port}}"}""";
        // Reaching the server ends the fault. The same one is news afterwards and must be logged a
        // second time.
        game.Until(() => game.Module.Initialized && !game.Worker.IsPaused);
        gatekeeper.Answer = "§";
        FailInEveryWay();
        Log.Written -= Count;
        Assert.Equal(2, faults);

        // The client tries again by itself, and the game also makes it start anew from time to time.
        void FailInEveryWay()
        {
            // Three starts with at least three requests each give nine failures or more, of which
            // one may be logged.
            for (var start = 0; start < 3; start++)
            {
                game.Signals.Fire(new TryReconnect());
                var asked = gatekeeper.Asked.Count;
                game.Until(() => gatekeeper.Asked.Count > asked + 2);
            }
        }

        // Entries can be written by several threads at once, hence the interlocked addition.
        void Count(LogEntry entry) => Interlocked.Add(ref faults, entry.Message.Contains("0xC2", StringComparison.Ordinal) ? 1 : 0);
    }

    [Fact]
    public async Task Device_id_is_never_sent_unencrypted()
    {
        using var game = new ConnectedGame(Settings("http://gatekeeper.example"));
        var locator = game.Container.Resolve<ServerLocator>();
        // Asks the locator directly, because the running game would catch the exception and try
        // again.
        var refusal = await Assert.ThrowsAsync<HttpRequestException>(() => locator.SetupServerAddress(CancellationToken.None));
        Assert.Contains("https", refusal.Message);
    }

    [Theory]
    [InlineData(true, "https://abc@home.example:30001/static-data.json.gz")]
    [InlineData(false, "http://192.168.1.10:4254/static-data.json.gz")]
    public void Services_of_a_chosen_server_are_requested_where_it_was_reached(bool isChosen, string expected)
    {
        var settings = Settings("https://abc@home.example:30001/gatekeeper");
        using var game = new ConnectedGame(settings with { Production = settings.Production with { IsChosenByPlayer = isChosen } });

        // For a chosen server, scheme, user, host and port come from the gatekeeper's address and
        // only the path is kept. Otherwise the address stays as it is.
        Assert.Equal(expected, game.Worker.ToReachable("http://192.168.1.10:4254/static-data.json.gz"));
    }

    [Fact]
    public void Testing_server_with_another_world_receives_no_secret()
    {
        using var old = new ScriptedServer { Greeting = AuthenticationResult.ERROR_VERSION_NEWER };
        using var testing = new Gatekeeper(OtherWorld);
        // Both addresses lead to the same Gatekeeper, so a request that carries the device id
        // would appear in Asked next to the one for the world.
        using var game = new ConnectedGame(ConnectedGame.Settings(old.Port) with
        {
            Testing = new ServerSettings("127.0.0.1", 1) { GatekeeperUrl = testing.Url, World = new Uri($"{testing.Url}/world") },
        });
        game.Module.InitializeModule();
        game.Until(() => game.Screens.Count > 0);

        Assert.Equal(["outdated"], game.Screens);
        Assert.All(testing.Asked, request => Assert.StartsWith("GET /world ", request));
    }

    /// <param name="knownWorld">Empty for the one that the server has. Its streets are new.</param>
    [Theory]
    [InlineData("the old world", true)]
    [InlineData(null, false)]
    [InlineData("", false)]
    public void Game_starts_again_in_another_world_or_on_new_streets_without_sending_a_secret(string? knownWorld, bool asks)
    {
        using var server = new Gatekeeper(OtherWorld);
        var settings = Settings(server.Url);
        // The settings contain streets that differ from the server's. For the empty case the world
        // id is derived from the key in OtherWorld, so the streets are the only difference.
        using var game = new ConnectedGame(settings with
        {
            Production = settings.Production with
            {
                World = new Uri($"{server.Url}/world"),
                WorldId = knownWorld == "" ? WorldInfo.IdOf(Convert.FromBase64String("MFkw")) : knownWorld,
                Streets = new(Seed: 5),
            },
        });
        var restarts = 0;
        game.Signals.Subscribe<ResetGame>(() => restarts++);
        game.Module.InitializeModule();
        // Waits for whichever comes first, the question or the restart; the ticks after it reveal
        // a second one.
        game.Until(() => game.Screens.Count + restarts > 0);
        game.Ticks(2000);

        // Without a known world, the player has lost nothing and is not asked.
        Assert.Equal(asks ? (1, 0) : (0, 1), (game.Screens.Count, restarts));
        // The world to join is kept for the next start under its type, even while the player is
        // still being asked. Its streets are those of the server and not the seed from the
        // settings.
        Assert.Equal(new WorldStreets(), ((JoinedWorld)Host.Current.KeptOnRestart[typeof(JoinedWorld)]).Streets);
        Assert.All(server.Asked, request => Assert.StartsWith("GET /world ", request));
    }

    [Fact]
    public void Server_too_old_to_tell_its_world_is_outdated_and_receives_no_secret()
    {
        using var server = new SmallWebServer().Answer("/world", "404 Not Found");
        var settings = Settings($"{server.Address}");
        using var game = new ConnectedGame(settings with
        {
            Production = settings.Production with { World = new Uri(server.Address, "world"), WorldId = "known" },
        });
        game.Module.InitializeModule();
        game.Until(() => game.Screens.Count > 0);

        Assert.Equal(["outdated"], game.Screens);
        // Exactly one request: the 404 is final, so the client neither repeats it nor goes on to
        // the gatekeeper.
        Assert.Equal(["/world"], server.Asked);
    }

    [Fact]
    public void Unanswered_request_is_sent_when_its_player_has_signed_in_again()
    {
        using var server = new ScriptedServer { FailsAt = 5 };
        using var gatekeeper = new Gatekeeper("");
        using var game = new ConnectedGame(Settings(gatekeeper.Url));
        // Request 5 is left unanswered by the server and saved for the player with the number 42.
        Enter("acc_first", number: 42);
        game.Worker.SendApiRequest(5, new AddGoldRequest(1000));
        server.FailsAt = 0;

        // Another player must not inherit the request, although the device and the folder are the
        // same.
        Enter(account: null, number: 43);
        Assert.False(game.Unanswered.IsFromLastStart(5));
        // The account differs from the first one but the number is 42 again. The number decides
        // whose requests are loaded.
        Enter("acc_second", number: 42);
        game.Until(() => server.Done.ContainsKey(5));

        // Ends the running start before it changes the account and the answer, so that both apply
        // only to the next one.
        void Enter(string? account, long number)
        {
            game.Restart();
            game.Account = account;
            gatekeeper.Answer = $$"""{"Type":1,"Address":"127.0.0.1:{{server.Port}}","MorvaneId":{{number}}}""";
            game.Connect();
        }
    }

    [Fact]
    public void Requests_saved_by_version_38_are_sent_once()
    {
        using var server = new ScriptedServer();
        using var gatekeeper = new Gatekeeper($$"""{"Type":1,"Address":"127.0.0.1:{{server.Port}}","MorvaneId":42}""");
        using var game = new ConnectedGame(Settings(gatekeeper.Url));
        // The number in the name has to match the MorvaneId that the gatekeeper returns, as the
        // client looks for the file of this player.
        var file = Path.Combine(game.Folder, "unanswered-42.json");
        var frame = Frame.ToServer(
            Channel.API, new ApiMessage { Type = ApiMessageType.REQUEST, Id = 5, MethodId = (int)Method.AddGold }, Wire.Serialize(new AddGoldRequest(7)).Unread);
        File.WriteAllText(file, $$"""{"ApiVersion":38,"Requests":[{"Id":5,"Frame":"{{Convert.ToBase64String(frame)}}","Starts":1}]}""");

        game.Connect();
        game.Until(() => server.Done.ContainsKey(5));
        // Deleted when the response has arrived.
        game.Until(() => !File.Exists(file));
        // A further start shows that the request was not copied into a newer file and kept there.
        game.Restart();
        game.Connect();

        Assert.False(game.Unanswered.IsFromLastStart(5));
    }

    /// <summary>
    /// The settings point to port 1, so a test reaches its server only through the address in the
    /// gatekeeper's answer.
    /// </summary>
    private static ClientSettings Settings(string gatekeeper)
    {
        var settings = ConnectedGame.Settings(1);
        return settings with { Production = settings.Production with { GatekeeperUrl = gatekeeper } };
    }

    private sealed class Gatekeeper : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system choose a free one. Url can be read only after Start, when the
        /// port is known.
        /// </summary>
        private readonly TcpListener listener = new(IPAddress.Loopback, 0);

        public Gatekeeper(string answer)
        {
            Answer = answer;
            listener.Start();
            // Runs in the background until Dispose stops the listener. Answer is set before, so
            // that the first request finds it.
            _ = Serve();
        }

        public string Answer { get; set; }

        /// <summary>
        /// Filled by responses that run at the same time while the test reads it, hence a
        /// concurrent queue.
        /// </summary>
        public ConcurrentQueue<string> Asked { get; } = new();

        public string Url => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}";

        public void Dispose() => listener.Dispose();

        /// <summary>
        /// Stopping the listener makes the pending accept throw, and that is how the endless loop
        /// ends. Other exceptions are not caught here.
        /// </summary>
        private async Task Serve()
        {
            try
            {
                while (true)
                {
                    // Not one after the other: a client that has cancelled a request can keep its connection for the next one.
                    _ = Respond(await listener.AcceptTcpClientAsync());
                }
            }
            catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
            {
            }
        }

        private async Task Respond(TcpClient client)
        {
            try
            {
                using var reader = new StreamReader(client.GetStream());
                // Null means that the client closed the connection without asking anything, which
                // must not count as a request.
                if (await reader.ReadLineAsync() is not { } request)
                    return;
                Asked.Enqueue(request);
                // Skips the headers up to the empty line that ends them, or to the end of the
                // stream. A body is not read, so this suits only requests without one.
                while (!string.IsNullOrEmpty(await reader.ReadLineAsync()))
                {
                }

                // Announces the end of the connection because the reader closes the stream after
                // this single response; a client that reused it would fail.
                await reader.BaseStream.WriteAsync(Encoding.UTF8.GetBytes(
                    $"HTTP/1.1 200 OK\r\nContent-Type: application/json\r\nContent-Length: {Answer.Length}\r\nConnection: close\r\n\r\n{Answer}"));
            }
            catch (IOException)
            {
                // The game has cancelled the request.
            }
        }
    }
}
