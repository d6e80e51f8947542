/*
 * Checks from outside what a running server offers: the gatekeeper, sign-in, world information and
 * pages over HTTP, the time service over UDP, and the game itself through TestClient. Each test
 * starts a server of its own, and they share only the HttpClient. To fill a server with players, a
 * test stops it, writes to players.db with a PlayerStore and starts a server on that file again.
 * SignIn turns a refusal into null, so that tests can check both outcomes in one line.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Http.Json;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Tests.Server;

public class ServicesTests
{
    /// <summary>
    /// The time limit makes a test fail instead of hanging when a server does not answer.
    /// </summary>
    private static readonly HttpClient Http = new() { Timeout = TestWait.Limit };

    [Fact]
    public async Task Gatekeeper_returns_the_address_of_the_game()
    {
        using var server = new TestServer();
        var answer = await Http.GetFromJsonAsync<JsonElement>($"{server.Running.GatekeeperUrl}/a-device");
        Assert.Equal(1, answer.GetProperty("Type").GetInt32());
        Assert.Equal(server.Running.GameEndPoint, IPEndPoint.Parse(answer.GetProperty("Address").GetString()!));
        using var client = TestClient.Enter(server, "a-device");
        // The gatekeeper was asked before the device entered the game, and it must already name
        // the player that the device gets there.
        Assert.Equal(client.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId, answer.GetProperty("MorvaneId").GetInt64());
    }

    [Fact]
    public async Task Full_server_refuses_new_players_with_a_message_and_others_go_on()
    {
        using var server = new TestServer();
        // Creates the one player who belongs to a device. With the Limits.Players - 1 added below,
        // the server is exactly full.
        TestClient.Enter(server, "known").Dispose();
        // The store below opens the same file, so the server has to release it first.
        server.Running.Dispose();
        using (var store = new PlayerStore(Path.Combine(server.Options.PlayersFolder, "players.db"), _ => { }, _ => { }))
            store.Transact(() =>
            {
                for (var id = 1; id < Limits.Players; id++)
                    store.Create(id, now: 0);
            });
        server.Restart();

        var answer = await Http.GetFromJsonAsync<JsonElement>($"{server.Running.GatekeeperUrl}/new");
        Assert.Equal((2, 4), (answer.GetProperty("Type").GetInt32(), answer.GetProperty("Message").GetInt32()));
        // Exactly one line is logged up to here, although the restart and the refusal both lie
        // behind.
        Assert.StartsWith("New players are refused.", Assert.Single(server.Log));
        using var refused = new TestClient(server.Running.GameEndPoint);
        // The game connection gives no reason: it just ends while the client waits for its answer.
        Assert.Throws<EndOfStreamException>(() => refused.Authenticate("new"));

        answer = await Http.GetFromJsonAsync<JsonElement>($"{server.Running.GatekeeperUrl}/known");
        Assert.Equal(1, answer.GetProperty("Type").GetInt32());
        TestClient.Enter(server, "known").Dispose();
        // The same address is refused on a device without a player, as signing in would need a new
        // one, and accepted on the known device, whose player already exists.
        Assert.Null(await SignIn(server, "ada@example.org", "new"));
        Assert.NotNull(await SignIn(server, "ada@example.org", "known"));
    }

    [Fact]
    public async Task World_keeps_its_id_and_start_place_but_another_database_is_another_world()
    {
        using var server = new TestServer();
        using var other = new TestServer();
        var first = await Join(server);
        server.Clock.Advance(TimeSpan.FromHours(5));
        server.Restart();

        // Compares the id and both coordinates. For the other world only the id has to differ, so
        // its start place may be the same.
        Assert.Equal(first, await Join(server));
        Assert.NotEqual(first.Id, (await Join(other)).Id);

        async Task<(string Id, double, double)> Join(TestServer joined)
        {
            var world = (await Http.GetFromJsonAsync<WorldInfo>(joined.Running.WorldUrl))!;
            return (WorldInfo.IdOf(world.Key), world.Latitude, world.Longitude);
        }
    }

    /// <summary>Any program can ask, and finding the middle of a map file takes tenths of a second.</summary>
    [Fact]
    public async Task Start_place_of_a_map_is_looked_for_once()
    {
        var map = new MapWithMiddle();
        using var server = new TestServer(options => options with { Map = map });
        // Five questions at once, so that they can arrive while the first search is still going
        // on. They have to share its result.
        await Task.WhenAll(Enumerable.Range(0, 5).Select(_ => Http.GetStringAsync(server.Running.WorldUrl)));

        Assert.Equal(1, map.Searches);
    }

    [Fact]
    public async Task Maintenance_closes_all_connections()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        server.Running.Maintenance = new Maintenance(3, new DateTimeOffset(2999, 12, 31, 12, 0, 0, TimeSpan.FromHours(2)));
        // The connection was open before the maintenance began, and the server has to end it. The
        // next line tries a new one, which may break at different steps, so any IOException will
        // do.
        Assert.Throws<EndOfStreamException>(client.ReadFrame);
        Assert.ThrowsAny<IOException>(() => TestClient.Enter(server));
        var answer = await Http.GetFromJsonAsync<JsonElement>($"{server.Running.GatekeeperUrl}/a-device");
        // The end was set as 12:00 with an offset of two hours, and is reported as 10:00 in UTC.
        Assert.Equal((2, 3, "2999-12-31 10:00:00Z"),
            (answer.GetProperty("Type").GetInt32(), answer.GetProperty("Message").GetInt32(), answer.GetProperty("EndTime").GetString()));

        // Nobody has to open it.
        server.Running.Maintenance = new Maintenance(3, DateTimeOffset.UtcNow);
        // The end has already passed when this question arrives, so the server has to compare the
        // time itself.
        answer = await Http.GetFromJsonAsync<JsonElement>($"{server.Running.GatekeeperUrl}/a-device");
        Assert.Equal(1, answer.GetProperty("Type").GetInt32());
        TestClient.Enter(server).Dispose();
    }

    [Fact]
    public void Console_commands_change_maintenance_clock_and_weather()
    {
        using var server = new TestServer();
        var before = DateTimeOffset.Now;
        var answer = AdminConsole.Do(server.Running, "close 30");
        var end = server.Running.Maintenance!.End!.Value;
        // The end is rounded up to a full minute: closing at 12:00:20 for 30 minutes gives
        // 12:31:00, which is 30 minutes and 40 seconds later. The other 30 seconds up to 31.5 are
        // for a slow machine.
        Assert.InRange(end - before, TimeSpan.FromMinutes(30), TimeSpan.FromMinutes(31.5));
        // It opens in the minute that the operator and the players read.
        Assert.Contains(FormattableString.Invariant($"{end:yyyy-MM-dd HH:mm}"), answer);
        Assert.Equal(0, end.Second);
        AdminConsole.Do(server.Running, " open ");
        Assert.Null(server.Running.Maintenance);
        AdminConsole.Do(server.Running, "skip 5");
        Assert.Equal(TimeSpan.FromHours(5), server.Running.ClockOffset);
        AdminConsole.Do(server.Running, "weather 3");
        Assert.Equal(GetWeatherResponse.WeatherCode.Rain, server.Running.Weather);
        // A missing, negative, huge or unknown value brings back the help text. An exception from
        // any of them would fail the test.
        foreach (var nonsense in (string[])["", "close", "skip -1", "skip 99999999", "weather 8", "weather 0"])
            Assert.Equal(AdminConsole.Help, AdminConsole.Do(server.Running, nonsense));
        // An exception would end the program while it saves.
        server.Running.Dispose();
        Assert.Equal("The server is stopping.", AdminConsole.Do(server.Running, "skip 5"));
    }

    [Fact]
    public async Task Static_data_is_at_the_reported_address()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        // The address is asked for over the game connection, on a channel of its own, and comes
        // back as ASCII text in the data of the message.
        client.Send(Frame.ToServer(Channel.STATIC_GAME_DATA, new GetStaticDataUrlRequest()));
        var answer = Wire.Read(client.ReadFrame().Payload, new StaticGameDataMessage());
        using var document = await Http.GetStreamAsync(Encoding.ASCII.GetString(answer.Data));
        // Unpacking the document and finding monsters shows that the address leads to the real
        // data and not just to some answer.
        Assert.NotEmpty(StaticDataDocument.ReadPacked(document).Monsters);
    }

    /// <summary>
    /// The client would resolve a plain "../" before sending. With %2f for the slashes the path
    /// stays one segment, so it is the server that has to refuse the way from pages to the server
    /// folder.
    /// </summary>
    [Theory]
    [InlineData("news/en", HttpStatusCode.OK)]
    [InlineData("pages/terms.en.html", HttpStatusCode.OK)]
    [InlineData("pages/%2e%2e%2fserver%2fpacks.json", HttpStatusCode.NotFound)]
    [InlineData("server/packs.json", HttpStatusCode.NotFound)]
    [InlineData("", HttpStatusCode.NotFound)]
    public async Task Only_public_files_are_served(string path, HttpStatusCode status)
    {
        using var server = new TestServer();
        // Keeps only the scheme, host and port, so that the paths start at the root and not below
        // the gatekeeper.
        var root = new Uri(server.Running.GatekeeperUrl).GetLeftPart(UriPartial.Authority);
        using var answer = await Http.GetAsync($"{root}/{path}");
        Assert.Equal(status, answer.StatusCode);
    }

    /// <summary>
    /// A line has about 68 bytes with its name and line end, so 50 lines make some 3,400 bytes and
    /// 150 lines some 10,200.
    /// </summary>
    [Theory]
    [InlineData(50, HttpStatusCode.OK)]
    [InlineData(150, HttpStatusCode.RequestHeaderFieldsTooLarge)]
    public async Task Long_headers_are_refused(int lines, HttpStatusCode status)
    {
        using var server = new TestServer();
        // This page is served to ordinary requests, so a refusal can only come from the headers.
        using var request = new HttpRequestMessage(HttpMethod.Get, $"{server.Running.PagesUrl}terms.en.html");
        for (var i = 0; i < lines; i++)
            request.Headers.Add($"X-{i}", new string('x', 60));

        Assert.Equal(status, (await Http.SendAsync(request)).StatusCode);
    }

    [Fact]
    public async Task Sign_in_returns_a_secret_account_id_of_the_player()
    {
        using var server = new TestServer();
        var account = await SignIn(server, "ada@example.org", "her-device");
        using (var client = TestClient.Enter(server, "her-device", account!))
            client.Ask<SetNameResponse>(new SetNameRequest("Ada"));

        // The space and the capitals must not matter: it is the same address, and it leads to the
        // same player. The account id is nevertheless a new one.
        var later = await SignIn(server, " Ada@Example.org", "her-device");
        Assert.NotEqual(account, later);
        using var again = TestClient.Enter(server, "her-device", later!);
        Assert.Equal("Ada", again.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Name);
        // Knowing the address is not enough on a device that has not signed in with it.
        Assert.Null(await SignIn(server, "ada@example.org", "another-device"));
        // The log may contain neither the account id nor the address. Case is ignored because the
        // address was also sent with a capital letter.
        Assert.DoesNotContain(server.Log, line => line.Contains(account!) || line.Contains("ada@", StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Also after strangers have filled the server of an earlier version.</summary>
    [Fact]
    public async Task Server_of_one_game_lets_in_nobody_else()
    {
        // Declared first and so disposed of last, after the servers and the store that have files
        // in it.
        using var folder = new TestFolder();
        var account = "";
        // This server has no OnlyDevice, so the stranger gets a player and a valid account, both
        // of which are in the file when the last server starts.
        using (var open = new TestServer(options => options with { PlayersFolder = folder.Path }))
            account = await SignIn(open, "stranger@example.org", "stranger");
        using (var store = new PlayerStore(folder.File("players.db"), _ => { }, _ => { }))
            store.Transact(() =>
            {
                for (var id = 1; id < Limits.Players; id++)
                    store.Create(id, now: 0);
            });
        using var server = new TestServer(options => options with { PlayersFolder = folder.Path, OnlyDevice = "own" });

        Assert.Null(await SignIn(server, "ada@example.org", "stranger"));
        // The stranger tries as a guest and with the account that was valid on the open server.
        // Neither may help.
        foreach (var known in (string[])["", account!])
            using (var stranger = new TestClient(server.Running.GameEndPoint))
                Assert.Equal(AuthenticationResult.ERROR_LOGIN_FAILED, stranger.Authenticate("stranger", known));
        Assert.Equal(HttpStatusCode.NotFound, (await Http.GetAsync(server.Running.WorldUrl)).StatusCode);

        var answer = await Http.GetFromJsonAsync<JsonElement>($"{server.Running.GatekeeperUrl}/own");
        // The own device has no player yet and the file is full, but the limit must not lock the
        // owner out.
        Assert.Equal(1, answer.GetProperty("Type").GetInt32());
        TestClient.Enter(server, "own").Dispose();
        account = await SignIn(server, "ada@example.org", "own");
        TestClient.Enter(server, "own", account!).Dispose();
    }

    /// <summary>
    /// Browsers add an Origin header to a POST from a page. They send "null" for pages without a
    /// usable origin, such as sandboxed ones, so that text has to be refused as well.
    /// </summary>
    [Theory]
    [InlineData("https://example.org")]
    [InlineData("null")]
    public async Task Web_pages_cannot_sign_in(string origin)
    {
        using var server = new TestServer();
        using var request = new HttpRequestMessage(HttpMethod.Post, server.Running.SignInUrl)
        {
            Content = JsonContent.Create(new { Email = "ada@example.org", DeviceId = "made-up" }),
        };
        request.Headers.Add("Origin", origin);

        Assert.Equal(HttpStatusCode.Forbidden, (await Http.SendAsync(request)).StatusCode);
        // Without the header the same address is accepted, so the refusal was not a general
        // failure of sign-in.
        Assert.NotNull(await SignIn(server, "ada@example.org", "her-device"));
    }

    [Fact]
    public async Task New_account_takes_over_the_guest_player()
    {
        using var server = new TestServer();
        // No account is given here, so the name belongs to the guest player of the device.
        using (var guest = TestClient.Enter(server, "his-device"))
            guest.Ask<SetNameResponse>(new SetNameRequest("Bodo"));

        var account = await SignIn(server, "bo@example.org", "his-device");
        // The name set as a guest is still there, so the new account got that player and not an
        // empty one.
        using (var signedIn = TestClient.Enter(server, "his-device", account!))
            Assert.Equal("Bodo", signedIn.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Name);

        // After signing out, another player on the same device gets a new account.
        using (var sister = TestClient.Enter(server, "his-device"))
            sister.Ask<SetNameResponse>(new SetNameRequest("Cleo"));
        account = await SignIn(server, "cleo@example.org", "his-device");
        using var second = TestClient.Enter(server, "his-device", account!);
        // The second address took over the new guest player. If it had got the first player of the
        // device, the name would be Bodo.
        Assert.Equal("Cleo", second.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Name);
    }

    [Theory]
    [InlineData("127.0.0.1", "127.0.0.1")]
    [InlineData("0.0.0.0", "127.0.0.1")]
    [InlineData("0.0.0.0", "127.0.0.2")]
    [InlineData("::", "::1")]
    [InlineData("::", "127.0.0.2")]
    public void Time_service_answers_from_the_address_that_was_asked(string open, string asked)
    {
        Assert.SkipWhen(asked == "127.0.0.2" && OperatingSystem.IsMacOS(), "This machine has only one address.");
        Assert.SkipWhen(open == "::" && !Socket.OSSupportsIPv6, "This machine has no IPv6.");
        using var server = new TestServer(options => options with { Interface = IPAddress.Parse(open) });
        server.Running.ClockOffset = TimeSpan.FromHours(5);
        // Connected, so that it receives nothing from other addresses.
        using var socket = new UdpClient(asked, server.Running.TimeEndPoint.Port);
        // An answer from a wrong address does not reach the connected socket, so the test then
        // ends with a timeout here and not by hanging.
        socket.Client.ReceiveTimeout = (int)TestWait.Limit.TotalMilliseconds;
        var question = new byte[48];
        // An NTP request of 48 bytes: 0x1B holds version 3 in the middle bits and mode 3, a
        // client, in the lowest three.
        question[0] = 0x1B;
        // Marks the last byte of the client's own send time, so that the answer can be matched
        // with the question.
        question[47] = 42;
        socket.Send(question);
        IPEndPoint? from = null;
        var answer = socket.Receive(ref from);

        // The lowest three bits are mode 4, a server, and the second byte is stratum 1.
        Assert.Equal((48, 4, 1), (answer.Length, answer[0] & 7, answer[1]));
        // NTP clients drop answers that do not repeat their send time, bytes 40 to 47 of the
        // question, as the origin time in bytes 24 to 31.
        Assert.Equal(question[40..], answer[24..32]);
        // NTP counts seconds from 1900 and Unix from 1970. The difference is 2,208,988,800
        // seconds. The value is sent with its highest byte first.
        var seconds = BinaryPrimitives.ReadUInt32BigEndian(answer.AsSpan(40)) - 2_208_988_800;
        Assert.Equal(server.Clock.GetUtcNow().AddHours(5).ToUnixTimeSeconds(), seconds);
    }

    /// <summary>Other programs would receive the requests of some players, who could not join then.</summary>
    [Fact]
    public void Port_of_the_time_service_is_closed_to_other_accounts()
    {
        Assert.SkipWhen(!OperatingSystem.IsLinux(), "Other systems have no such option.");
        using var server = new TestServer(options => options with { Interface = IPAddress.Any });
        using var other = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        // SO_REUSEADDR, which counts for all accounts. SetSocketOption would also set the option for those of this one.
        other.SetRawSocketOption(1, 2, BitConverter.GetBytes(1));

        // Linux lets two UDP sockets share a port if both have set this option. This one has, so
        // binding fails only as long as the socket of the service has not.
        Assert.Throws<SocketException>(() => other.Bind(server.Running.TimeEndPoint));
    }

    [Fact]
    public async Task Every_page_tells_the_time_of_the_world()
    {
        using var server = new TestServer();
        server.Running.ClockOffset = TimeSpan.FromHours(5);
        using var page = await Http.GetAsync(server.Running.PagesUrl + "style.css", TestContext.Current.CancellationToken);

        // The Date header has whole seconds, so both sides are compared in Unix seconds. It must
        // follow the shifted clock of the world and not that of the machine.
        Assert.Equal(server.Clock.GetUtcNow().AddHours(5).ToUnixTimeSeconds(), page.Headers.Date?.ToUnixTimeSeconds());
    }

    /// <summary>
    /// Counts how often the middle is looked for and takes its tiles from the usual test map.
    /// </summary>
    private sealed class MapWithMiddle : IMapSource
    {
        public int Searches;

        public S2LatLng? FindMiddle()
        {
            // Requests can run on several threads, and a plain increment could lose a search,
            // which would hide the very fault the test looks for.
            Interlocked.Increment(ref Searches);
            return S2LatLng.FromDegrees(50, 20);
        }

        public MapTile Load(S2CellId cell) => TestServer.Town.Load(cell);
    }

    /// <summary>
    /// Returns the account id, or null for any status that is not a success. A test that cares
    /// about the status has to send the request itself.
    /// </summary>
    private static async Task<string?> SignIn(TestServer server, string mail, string device)
    {
        using var answer = await Http.PostAsJsonAsync(server.Running.SignInUrl, new { Email = mail, DeviceId = device });
        return answer.IsSuccessStatusCode ? (await answer.Content.ReadFromJsonAsync<JsonElement>()).GetProperty("AccountId").GetString() : null;
    }
}
