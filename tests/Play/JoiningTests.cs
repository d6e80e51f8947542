/*
 * Checks that a game which knows a world gives its device id to no other server that answers at
 * the address. The first test puts a Relay before the game port and another before the web port,
 * lets a ConnectedGame join through them, and reads what they have recorded. The second test
 * starts servers in turn on one port and asks each for the id of the first world. An id is
 * computed by WorldOf from the key that a server publishes, and the client finds it in the user
 * part of the https address.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Http.Json;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using MorvaneWorld.Server;
using MorvaneWorld.Tests.Game.Backend;

namespace MorvaneWorld.Tests.Play;

/// <summary>A game that has joined a world before, and somebody between it and the server.</summary>
public sealed class JoiningTests : IDisposable
{
    /// <summary>
    /// Holds the players and also what makes the server the same world after a restart, so it must
    /// outlive the server.
    /// </summary>
    private readonly TestFolder folder = new();
    private readonly GameServer server;

    public JoiningTests() => server = GameServer.Start(new ServerOptions { PlayersFolder = folder.Path });

    /// <summary>What a relay does with an encrypted connection. It passes on all others, and so tells the game the right world.</summary>
    public enum Relaying
    {
        /// <summary>
        /// The encryption reaches from the game to the real server, so the relay records nothing
        /// readable from it.
        /// </summary>
        PassesBytesOn,
        /// <summary>
        /// The relay ends the encryption itself and opens a second connection to the server, which
        /// lets it read everything in between.
        /// </summary>
        HasOwnKey,
        /// <summary>
        /// The relay replies to the start of the encryption with an unencrypted HTTP answer.
        /// </summary>
        AnswersInPlain,
    }

    public void Dispose()
    {
        server.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData(Relaying.PassesBytesOn, true)]
    [InlineData(Relaying.HasOwnKey, false)]
    [InlineData(Relaying.AnswersInPlain, false)]
    public async Task Only_the_server_of_the_known_world_receives_the_device_id(Relaying kind, bool connects)
    {
        using var toGame = new Relay(server.GameEndPoint, kind);
        using var toWeb = new Relay(IPEndPoint.Parse(new Uri(server.WorldUrl).Authority), kind);
        // Asked from the server directly, as a game would know it from an earlier visit.
        var world = await WorldOf(server);
        // The gatekeeper is not asked in the second case, in which the connection to the game would send the secret.
        foreach (var gatekeeper in (string?[])[$"https://{world}@127.0.0.1:{toWeb.Port}/gatekeeper", null])
        {
            using var game = new ConnectedGame(ConnectedGame.Settings(1) with
            {
                Production = new ServerSettings("127.0.0.1", toGame.Port)
                {
                    GatekeeperUrl = gatekeeper,
                    IsChosenByPlayer = true,
                    World = new Uri($"http://127.0.0.1:{toWeb.Port}/world"),
                    WorldId = world,
                },
                ReconnectPause = TimeSpan.FromMilliseconds(1),
            });
            // Both passes of the loop share the relays, so their counters go on from the pass
            // before.
            var before = toGame.Encrypted + toWeb.Encrypted;
            game.Module.InitializeModule();
            // A refused game shows no final state to wait for. Three more encrypted connections
            // prove that it has tried again and had time to send something.
            game.Until(() => connects ? game.Module.Initialized : toGame.Encrypted + toWeb.Encrypted > before + 2);

            Assert.Equal(connects, game.Module.Initialized);
        }

        // Shows that the relay can read plain requests; without this, the absence of "device"
        // below would prove nothing.
        Assert.Contains("GET /world", toWeb.Received);
        Assert.DoesNotContain("device", toWeb.Received + toGame.Received);
    }

    [Fact]
    public async Task Two_worlds_at_one_address_in_turns_are_told_apart()
    {
        using var http = DirectConnection.NewHttpClient(TestWait.Limit);
        var first = await WorldOf(server);
        // The later servers take over this port, so that the address stays the same and only the
        // world changes.
        var port = new Uri(server.WorldUrl).Port;
        Assert.True(await Answers(first));
        // Frees the port for the next server. The test's own Dispose calls this a second time.
        server.Dispose();
        using var otherFolder = new TestFolder();
        using (var other = GameServer.Start(new ServerOptions { PlayersFolder = otherFolder.Path, HttpPort = port }))
        {
            Assert.False(await Answers(first));
            Assert.True(await Answers(await WorldOf(other)));
        }

        // The first folder brings the first world back, so its old id must be accepted again.
        using var again = GameServer.Start(new ServerOptions { PlayersFolder = folder.Path, HttpPort = port });
        Assert.True(await Answers(first));

        // Returns false for a server that cannot prove the asked identity. The message is
        // compared, so that another failure, such as a refused connection, breaks the test and
        // does not pass for an answer.
        async Task<bool> Answers(string world)
        {
            try
            {
                return (await http.GetAsync($"https://{world}@127.0.0.1:{port}/gatekeeper/device")).IsSuccessStatusCode;
            }
            catch (HttpRequestException exception) when (exception.Message.Contains("cannot prove which world it is"))
            {
                return false;
            }
        }
    }

    private static async Task<string> WorldOf(GameServer server)
    {
        using var http = DirectConnection.NewHttpClient(TestWait.Limit);
        return WorldInfo.IdOf((await http.GetFromJsonAsync<WorldInfo>(server.WorldUrl))!.Key);
    }

    /// <summary>Records what it can read of what the game sends.</summary>
    private sealed class Relay : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system choose a free one, which Port can tell once the listener has
        /// started.
        /// </summary>
        private readonly TcpListener listener = new(IPAddress.Loopback, 0);
        private readonly ConcurrentQueue<byte[]> received = new();
        private readonly IPEndPoint server;
        private readonly Relaying kind;
        /// <summary>
        /// Connections are served side by side, hence the interlocked increment.
        /// </summary>
        private int encrypted;

        public Relay(IPEndPoint server, Relaying kind)
        {
            this.server = server;
            this.kind = kind;
            listener.Start();
            _ = Accept();
        }

        public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

        public int Encrypted => encrypted;

        /// <summary>
        /// Latin-1 turns each byte into one character, so encrypted bytes cause no error and plain
        /// text stays searchable.
        /// </summary>
        public string Received => Encoding.Latin1.GetString([.. received.SelectMany(bytes => bytes)]);

        public void Dispose() => listener.Dispose();

        /// <summary>
        /// Serves each client without waiting for it, as the game may hold several connections at
        /// once. Disposing the listener makes the pending accept throw, which ends the loop.
        /// </summary>
        private async Task Accept()
        {
            try
            {
                while (true)
                    _ = Serve(await listener.AcceptTcpClientAsync());
            }
            catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
            {
            }
        }

        private async Task Serve(TcpClient client)
        {
            using var target = new TcpClient();
            try
            {
                using (client)
                {
                    await target.ConnectAsync(server);
                    Stream from = client.GetStream(), to = target.GetStream();
                    var first = new byte[1];
                    // Peeking leaves the byte in the socket, so the handshake or the server still
                    // receives the whole stream.
                    await client.Client.ReceiveAsync(first, SocketFlags.Peek);
                    // A TLS connection opens with a handshake record, whose first byte is 0x16.
                    // Everything else is passed on unchanged.
                    if (first[0] == 0x16)
                    {
                        Interlocked.Increment(ref encrypted);
                        if (kind == Relaying.AnswersInPlain)
                            await from.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}"u8.ToArray());
                        // The game's side is answered first. If that handshake fails, the server
                        // is not asked.
                        if (kind == Relaying.HasOwnKey)
                            (from, to) = (await Answer(from), await Ask(to));
                    }

                    // The end of one direction closes both connections. Only what the game sends
                    // is recorded.
                    await Task.WhenAny(Pass(from, to, received.Enqueue), Pass(to, from, _ => { }));
                }
            }
            catch (Exception exception) when (exception is IOException or SocketException or System.Security.Authentication.AuthenticationException)
            {
                // The game has refused the connection.
            }
        }

        private static async Task<Stream> Answer(Stream game)
        {
            // The key is new for each connection, so it cannot be the one from which the world's
            // id was made.
            using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
            using var certificate = new CertificateRequest("CN=Morvane World", key, HashAlgorithmName.SHA256)
                .CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.MaxValue);
            var stream = new SslStream(game);
            // SslStream on Windows cannot use a private key that exists only in memory, hence the
            // way through PKCS#12.
            await stream.AuthenticateAsServerAsync(X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pkcs12), null));
            return stream;
        }

        private static async Task<Stream> Ask(Stream server)
        {
            // Accepts any certificate, since the relay only wants to get through to the server.
            var stream = new SslStream(server, leaveInnerStreamOpen: false, (_, _, _, _) => true);
            await stream.AuthenticateAsClientAsync("any");
            return stream;
        }

        private static async Task Pass(Stream from, Stream to, Action<byte[]> note)
        {
            var buffer = new byte[4096];
            while (await from.ReadAsync(buffer) is > 0 and var count)
            {
                // The range makes a copy of the array, so the next read does not overwrite what
                // was noted.
                note(buffer[..count]);
                await to.WriteAsync(buffer.AsMemory(0, count));
            }
        }
    }
}
