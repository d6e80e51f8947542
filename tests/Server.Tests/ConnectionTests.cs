/*
 * Checks the server's network side over real sockets: handshake, framing, repeated requests,
 * limits on connections, and stopping. TestClient.Enter gives a client that is ready to ask, while
 * one built directly has only connected and has to authenticate itself. Ask waits for the answer
 * to its own request; Send and ReadFrame work below that, for tests that lose, cut or withhold
 * data. A repeated request is recognized by its id, so tests that pass an id choose it on purpose.
 * An EndOfStreamException from ReadFrame shows that the server has closed the connection.
 */
using System.Net.Sockets;
using MorvaneWorld.Server;

namespace MorvaneWorld.Tests.Server;

public class ConnectionTests
{
    [Theory]
    [InlineData("device", "", GameVersion.Current, AuthenticationResult.SUCCESS)]
    [InlineData("device", "", GameVersion.Current - 1, AuthenticationResult.ERROR_VERSION_MISMATCH)]
    [InlineData("device", "", GameVersion.Current + 1, AuthenticationResult.ERROR_VERSION_NEWER)]
    [InlineData("device", "acc_nobody", GameVersion.Current, AuthenticationResult.ERROR_LOGIN_FAILED)]
    [InlineData("", "", GameVersion.Current, AuthenticationResult.ERROR_LOGIN_FAILED)]
    public void Handshake_is_answered(string device, string account, uint version, AuthenticationResult result)
    {
        using var server = new TestServer();
        using var client = new TestClient(server.Running.GameEndPoint);
        // An empty account is accepted and gets the device in, whereas an unknown account or an
        // empty device name is refused. The version must match exactly, and the answer tells in
        // which direction it differs.
        Assert.Equal(result, client.Authenticate(device, account, version));
    }

    [Fact]
    public void Repeated_request_is_executed_once_and_gets_the_same_response()
    {
        using var server = new TestServer(options => options with { Developer = true });
        using var client = TestClient.Enter(server);
        var total = client.Ask<AddGoldResponse>(new AddGoldRequest(100), 5).Param;
        // The id is the same, so the earlier response comes back and no gold is added. If the
        // first answer says 600, this one says 600 too, and id 6 below gets 700.
        Assert.Equal(total, client.Ask<AddGoldResponse>(new AddGoldRequest(100), 5).Param);
        Assert.Equal(total + 100, client.Ask<AddGoldResponse>(new AddGoldRequest(100), 6).Param);
    }

    [Fact]
    public void Purchases_are_made_once_despite_lost_responses()
    {
        using var server = new TestServer(options => options with { Developer = true });
        var client = TestClient.Enter(server);
        // Adding 0 gold returns the balance without changing it.
        var total = client.Ask<AddGoldResponse>(new AddGoldRequest(0)).Param;
        for (var purchase = 1; purchase <= 300; purchase++)
        {
            // Every third response is lost, and the request is repeated over the same connection or a new one.
            if (purchase % 3 == 0)
            {
                // The purchase number is also the request id, and the Ask after this block uses it
                // again. That makes the second one a repetition and not a new purchase.
                client.Send(client.Pack(new AddGoldRequest(1), purchase));
                // Odd multiples of three repeat over the open connection, multiples of six over a
                // new one. At 60, 120, 180, 240 and 300 the server restarts in between, so what it
                // knows about answered ids has to outlive it.
                if (purchase % 2 == 0)
                {
                    client.Dispose();
                    if (purchase % 60 == 0)
                        server.Restart();
                    client = TestClient.Enter(server);
                }
            }

            client.Ask<AddGoldResponse>(new AddGoldRequest(1), purchase);
        }

        // Each of the 300 ids counts once, although 100 of them were sent twice.
        Assert.Equal(total + 300, client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).SoftCurrency);
        client.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Changes_and_responses_survive_a_restart(bool killed)
    {
        using var server = new TestServer(options => options with { Developer = true });
        int total;
        using (var client = TestClient.Enter(server))
            total = client.Ask<AddGoldResponse>(new AddGoldRequest(100), 5).Param;
        // The response had arrived before the server went down, so the gold must be there after a
        // kill as well. Saving can't be left to an orderly stop.
        if (killed)
            server.RestartAsIfKilled();
        else
            server.Restart();
        using var again = TestClient.Enter(server);
        // The repeated id must return the old total even from a new server instance, and the
        // balance below shows that nothing was added again.
        Assert.Equal(total, again.Ask<AddGoldResponse>(new AddGoldRequest(100), 5).Param);
        Assert.Equal(total, again.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).SoftCurrency);
    }

    [Fact]
    public void Every_request_is_answered()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        // Deleting the account is left out because the player is needed for the rest of the loop.
        foreach (var entry in MethodCatalogue.All.Where(entry =>
            entry is { HasRequest: true, HasResponse: true } && entry.Method != Method.DeleteAccount))
        {
            // The method number serves as the id, so an answer can be matched with its request.
            // The requests hold only what NewRequest puts in, so a refusal is fine as long as an
            // answer comes.
            client.Send(client.Pack(entry.NewRequest(), (long)entry.Method));
            var (id, answer) = client.ReadAnswer();
            // Notifications about the last request can arrive first.
            while (id != (long)entry.Method)
                (id, answer) = client.ReadAnswer();
            Assert.Equal(entry.Method, answer.GetMethodId());
        }

        Assert.DoesNotContain(server.Log, line => line.Contains("failed"));
    }

    [Theory]
    [InlineData(9999)]
    [InlineData((int)Method.AddGold)]
    public void Unknown_or_unreadable_request_is_refused_and_the_connection_goes_on(int method)
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        // Built by hand, because a typed request would be readable. The two bytes can't be read as
        // an AddGold request, and 9999 is no known method.
        client.Send(Frame.ToServer(Channel.API, new ApiMessage { Type = ApiMessageType.REQUEST, Id = 5, MethodId = method }, [1, 2]));
        var refusal = client.ReadFrame();
        var envelope = Wire.Read(refusal.Payload, new ApiMessage());
        // The refusal repeats the id and the method, so the client can tell what was refused, and
        // nothing follows the envelope.
        Assert.Equal((5, method, 0), (envelope.Id, envelope.MethodId, refusal.Payload.RemainingToRead()));
        Assert.True(client.Ask<PingResponse>(new PingRequest()).Result);
    }

    /// <summary>
    /// After the marker, a frame has one byte for the channel and four for the length, highest byte
    /// first. So 0xFF four times reads as -1 in a signed number, and 0x7F, 0, 0, 0 as more than two
    /// billion. The last two cases have a correct length, but their envelope ends too early or
    /// announces more than follows.
    /// </summary>
    public static TheoryData<string, byte[]> Nonsense => new()
    {
        { "no marker", [1, 2, 3, 4, 5, 6, 7, 8, 9] },
        { "a length that is none", [.. Frame.Marker, 1, 0xFF, 0xFF, 0xFF, 0xFF] },
        { "a frame longer than any", [.. Frame.Marker, 1, 0x7F, 0, 0, 0] },
        { "an unknown channel", [.. Frame.Marker, 9, 0, 0, 0, 0] },
        { "an envelope cut short", [.. Frame.Marker, 1, 0, 0, 0, 2, 1, 1] },
        { "acknowledgements that are not there", [.. Frame.Marker, 1, 0, 0, 0, 6, 1, 1, 0x7F, 0, 0, 0] },
    };

    [Theory, MemberData(nameof(Nonsense), DisableDiscoveryEnumeration = true)]
    public void Invalid_data_closes_only_its_connection(string what, byte[] bytes)
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        client.Send(bytes);
        Assert.Throws<EndOfStreamException>(client.ReadFrame);
        Assert.Contains(server.Log, line => line.StartsWith("Protocol error", StringComparison.Ordinal));
        // Others must not suffer from the bad data, so a new client still gets in. The name of the
        // case is shown if it gets no good answer.
        using var next = TestClient.Enter(server);
        Assert.True(next.Ask<PingResponse>(new PingRequest()).Result, what);
    }

    [Fact]
    public void Log_holds_nothing_of_a_malformed_handshake()
    {
        using var server = new TestServer();
        using var client = new TestClient(server.Running.GameEndPoint);
        var cutShort = new ByteBuffer(60);
        Wire.Write(cutShort, new AuthenticationRequest { ApiVersion = GameVersion.Current, DeviceId = new string('A', 30) });
        // The length field says 40 and 40 bytes follow, so the frame is whole while the request
        // inside it is cut off. The 30 letters make the request long enough for the cut.
        client.Send([.. Frame.Marker, (byte)Channel.AUTHENTICATION, 0, 0, 0, 40, .. cutShort.Unread[..40]]);
        Assert.Throws<EndOfStreamException>(client.ReadFrame);

        // Comparing the whole log shows that no part of the device name has reached it.
        Assert.Equal(["Protocol error: The authentication is malformed"], server.Log);
    }

    [Fact]
    public void Responses_wait_for_a_client_that_does_not_receive()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server, "greedy");
        // After a large frame, the server receives many small ones at once.
        client.Send(
            Frame.ToServer(Channel.API, new ApiMessage { Type = ApiMessageType.REQUEST, Id = 1, MethodId = (int)Method.Ping }, new byte[1_000_000]));
        var fetch = Frame.ToServer(Channel.STATIC_GAME_DATA, new FetchStaticGameDataRequest());
        // More than the system buffers for a connection.
        var count = (80 << 20) / TestServer.Data.Document.Length;
        // The change of name comes last, behind all the fetches, so it shows whether the server
        // has worked its way through them.
        client.Send([.. Enumerable.Repeat(fetch, count).SelectMany(frame => frame), .. client.Pack(new SetNameRequest("Ada"), 2)]);
        // Only two answers are read, the one to the large frame and the first document. After that
        // the client stops receiving.
        client.ReadFrame();
        client.ReadFrame();

        using var other = TestClient.Enter(server, "greedy");
        // The same device sees the same player. If the name were already set, the server would
        // have gone on with the requests while their responses piled up.
        Assert.NotEqual("Ada", other.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Name);
    }

    [Theory]
    [InlineData("nothing")]
    [InlineData("an unfinished frame")]
    public void Connection_without_requests_is_closed(string sent)
    {
        using var server = new TestServer(options => options with { SilenceLimit = TimeSpan.FromSeconds(0.2) });
        using var client = TestClient.Enter(server);
        if (sent == "nothing")
            Assert.Throws<EndOfStreamException>(client.ReadFrame);
        else
        {
            // The length 0, 15, 0, 0 announces 983,040 bytes, so the zeros that follow one at a
            // time do not finish the frame.
            client.Send([.. Frame.Marker, (byte)Channel.API, 0, 15, 0, 0]);
            // The condition is never true; the wait ends when sending fails because the server has
            // closed the connection. Bytes that trickle in must not count as a request.
            Assert.Throws<SocketException>(() => TestWait.Until(() => false, () => client.Send([0])));
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void Others_play_and_return_while_one_player_opens_connections_without_end(int addresses)
    {
        Assert.SkipWhen(addresses > 1 && OperatingSystem.IsMacOS(), "This machine has only one address.");
        using var server = new TestServer();
        // Guest and bob enter once beforehand, so that they come back later as known players.
        TestClient.Enter(server, "guest").Dispose();
        using var playing = TestClient.Enter(server, "ada");
        TestClient.Enter(server, "bob").Dispose();
        var guests = new List<TestClient>();
        for (var i = 0; i < Limits.Connections + 100; i++)
        {
            guests.Add(new TestClient(server.Running.GameEndPoint, from: addresses > 1 ? $"127.0.1.{1 + i % addresses}" : null));
            // This must hold beyond the limit too, so older connections have to make room.
            Assert.Equal(AuthenticationResult.SUCCESS, guests[^1].Authenticate("guest"));
        }

        using var again = TestClient.Enter(server, "bob");
        Assert.All([playing, again, guests[^1]], client => Assert.True(client.Ask<PingResponse>(new PingRequest()).Result));
        Assert.All(server.Log, line => Assert.Matches("^Too many connections.* Players were using 0 of them", line));
        // Assert.All also passes on an empty log, so this makes sure that the limit was reached.
        Assert.NotEmpty(server.Log);
        guests.ForEach(guest => guest.Dispose());
    }

    [Fact]
    public void Friends_play_and_join_while_strangers_take_all_connections()
    {
        Assert.SkipWhen(OperatingSystem.IsMacOS(), "This machine has only one address.");
        using var server = new TestServer();
        using var playing = TestClient.Enter(server, "ada");
        TestClient.Enter(server, "bob").Dispose();
        // Connects before the strangers but authenticates only after them, so it has to survive
        // the rush as a connection without a player.
        using var joining = new TestClient(server.Running.GameEndPoint);
        var strangers = new List<TestClient>();
        for (var i = 0; i < Limits.Connections + 100; i++)
        {
            strangers.Add(new TestClient(server.Running.GameEndPoint, from: $"127.0.1.{1 + i % 5}"));
            // As i is a multiple of 4, i % 20 leaves five names: 0, 4, 8, 12 and 16. Each comes
            // from one address, because i % 20 also fixes i % 5. The other three quarters of the
            // connections never authenticate.
            if (i % 4 == 0)
                strangers[^1].Authenticate($"stranger {i % 20}");
        }

        using var again = TestClient.Enter(server, "bob");
        Assert.True(again.Ask<PingResponse>(new PingRequest()).Result);
        Assert.True(playing.Ask<PingResponse>(new PingRequest()).Result);
        Assert.Equal(AuthenticationResult.SUCCESS, joining.Authenticate("new friend"));
        strangers.ForEach(stranger => stranger.Dispose());
    }

    [Fact]
    public void Player_who_is_alone_gets_in_when_strangers_on_their_machine_take_all_connections()
    {
        using var server = new TestServer(options => options with { OnlyDevice = "own" });
        // ToList opens the connections right away, whereas Select alone would wait until they are
        // read.
        var strangers = Enumerable.Range(0, Limits.Connections + 100).Select(_ => new TestClient(server.Running.GameEndPoint)).ToList();
        Assert.Equal(AuthenticationResult.ERROR_LOGIN_FAILED, strangers[^1].Authenticate("made-up"));

        using var playing = TestClient.Enter(server, "own");
        Assert.True(playing.Ask<PingResponse>(new PingRequest()).Result);
        strangers.ForEach(stranger => stranger.Dispose());
    }

    [Fact]
    public void Frame_can_arrive_byte_by_byte()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        // Marker, length and envelope arrive in pieces, so the server has to keep the beginning of
        // a frame until the rest is there.
        foreach (var one in client.Pack(new PingRequest(), 1))
            client.Send([one]);
        Assert.Equal(1, client.ReadAnswer().Id);
    }

    [Fact]
    public void Device_gets_a_new_player_after_its_account_is_deleted()
    {
        using var server = new TestServer();
        using (var client = TestClient.Enter(server))
        {
            // The name marks this player; the one who enters after the deletion must not carry it.
            client.Ask<SetNameResponse>(new SetNameRequest("Ada"));
            Assert.True(client.Ask<AccountDeleteResponse>(new AccountDeleteRequest()).Result);
        }

        using var again = TestClient.Enter(server);
        Assert.NotEqual("Ada", again.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Name);
    }

    [Fact]
    public void Database_is_used_by_one_server_at_a_time()
    {
        using var server = new TestServer();
        // The same options lead to the same database, and the first server is still running. Its
        // refusal must not harm the first one, which is asked below.
        var second = Assert.Throws<IOException>(() => GameServer.Start(server.Options));
        Assert.Contains("in use", second.Message);
        using var client = TestClient.Enter(server);
        Assert.True(client.Ask<PingResponse>(new PingRequest()).Result);
    }

    [Fact]
    public void Stopped_server_closes_connections_and_frees_the_port()
    {
        using var server = new TestServer();
        // Read before the server is stopped, because the probe needs the address afterwards.
        var port = server.Running.GameEndPoint;
        using var client = TestClient.Enter(server);
        server.Running.Dispose();
        // The kind of exception is left open, as a connection can end with an orderly close or a
        // reset.
        Assert.ThrowsAny<Exception>(client.ReadFrame);
        using var probe = new Socket(port.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        Assert.Throws<SocketException>(() => probe.Connect(port));
    }
}
