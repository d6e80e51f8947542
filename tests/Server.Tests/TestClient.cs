/*
 * Talks to a game server over a blocking TCP socket, one request at a time. Enter connects and
 * signs in; Ask then packs a request, sends it and reads answers until the one with its id
 * arrives. Reads go through ReadFrame, which keeps incomplete bytes in the frame reader. Ask adds
 * to the list of received ids and Pack empties it, without a lock, so use a client from one
 * thread.
 */
using System.Net;
using System.Net.Sockets;

namespace MorvaneWorld.Tests.Server;

/// <summary>A client that waits for the response to each request. Other messages are collected in <see cref="Notifications"/>.</summary>
internal sealed class TestClient : IDisposable
{
    private readonly Socket socket;
    private readonly FrameReader frames = new(fromClient: false);
    private readonly List<long> received = [];
    /// <summary>
    /// Starts in the lower half of the positive range, so counting up has room before it overflows.
    /// </summary>
    private long lastId = Random.Shared.NextInt64(1, long.MaxValue / 2);

    /// <param name="from">One of this machine's addresses. By default the system chooses.</param>
    public TestClient(IPEndPoint server, string? from = null)
    {
        // The limit of four minutes becomes 240,000 ms, after which a blocked Receive throws
        // instead of hanging the test.
        socket = new Socket(server.AddressFamily, SocketType.Stream, ProtocolType.Tcp)
        {
            ReceiveTimeout = (int)TestWait.Limit.TotalMilliseconds,
            NoDelay = true,
        };
        if (from is not null)
            socket.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
        socket.Connect(server);
    }

    public List<MethodMessageResponseBase> Notifications { get; } = [];

    /// <summary>Connects and signs in with a device id or account id.</summary>
    public static TestClient Enter(TestServer server, string deviceId = "device-of-a-test", string accountId = "")
    {
        var client = new TestClient(server.Running.GameEndPoint);
        Assert.Equal(AuthenticationResult.SUCCESS, client.Authenticate(deviceId, accountId));
        return client;
    }

    public AuthenticationResult Authenticate(string deviceId, string accountId = "", uint apiVersion = GameVersion.Current)
    {
        Send(
            Frame.ToServer(Channel.AUTHENTICATION,
                new AuthenticationRequest { ApiVersion = apiVersion, DeviceId = deviceId, AccountId = accountId }));
        var frame = ReadFrame();
        Assert.Equal(Channel.AUTHENTICATION, frame.Channel);
        return Wire.Read(frame.Payload, new AuthenticationMessage()).Result;
    }

    public T Ask<T>(MethodMessageRequestBase request) where T : MethodMessageResponseBase => Ask<T>(request, ++lastId);

    /// <summary>
    /// Leaves lastId alone, so a test can send the same id twice.
    /// </summary>
    public T Ask<T>(MethodMessageRequestBase request, long id) where T : MethodMessageResponseBase
    {
        Send(Pack(request, id));
        while (true)
        {
            var (answered, answer) = ReadAnswer();
            // Noted before the comparison, because ids of notifications are acknowledged too.
            received.Add(answered);
            if (answered == id)
                return Assert.IsType<T>(answer);
            Notifications.Add(answer);
        }
    }

    /// <summary>Encodes a request, and acknowledges the responses received since the last one.</summary>
    public byte[] Pack(MethodMessageRequestBase request, long id)
    {
        // The spread copies the ids; a shared list would be emptied by Clear before the envelope
        // is encoded.
        var envelope = new ApiMessage { Type = ApiMessageType.REQUEST, Received = [.. received], Id = id, MethodId = (int)request.GetMethodId() };
        received.Clear();
        return Frame.ToServer(Channel.API, envelope, Wire.Serialize(request).Unread);
    }

    public void Send(ReadOnlySpan<byte> bytes)
    {
        // Send returns how many bytes it took: if 6 of 10 went, the last 4 go in the next round.
        while (bytes.Length > 0)
            bytes = bytes[socket.Send(bytes)..];
    }

    public (long Id, MethodMessageResponseBase Answer) ReadAnswer()
    {
        var frame = ReadFrame();
        Assert.Equal(Channel.API, frame.Channel);
        var envelope = Wire.Read(frame.Payload, new ApiMessage());
        // The response follows the envelope in the same payload, so this continues where that read
        // stopped.
        var answer = MethodCatalogue.Find(envelope.MethodId)!.ReadResponse(frame.Payload);
        Assert.Equal(0, frame.Payload.RemainingToRead());
        return (envelope.Id, answer);
    }

    public Frame ReadFrame()
    {
        Frame? frame;
        // Tries the buffered bytes first, since one Receive can bring several frames or only part
        // of one.
        while (!frames.TryDeserialize(out frame))
        {
            var count = socket.Receive(frames.FreeSpace.Span);
            if (count == 0)
                throw new EndOfStreamException("The server has closed the connection.");
            frames.Received(count);
        }

        return frame;
    }

    public void Dispose() => socket.Dispose();
}
