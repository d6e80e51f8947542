/*
 * Accepts real TCP connections on the loopback address and answers the client's frames, with
 * faults that a test switches on through properties. Accept runs in the background and starts a
 * Serve loop per connection, which passes each complete frame to Answer and sends back what it
 * returns. Null means no response. Answers are kept per request id across connections, so a
 * repeated request is answered without being executed again.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace MorvaneWorld.Tests.Game.Backend;

/// <summary>A small game server on a free port, controlled by a test. Records what it receives.</summary>
internal sealed class ScriptedServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    /// <summary>
    /// Finished answers by request id. They outlive a connection, so a client may repeat a request
    /// after reconnecting.
    /// </summary>
    private readonly ConcurrentDictionary<long, byte[]> answers = new();
    private readonly ConcurrentDictionary<Socket, bool> connections = new();
    private int requests;
    private int responses;
    private int accepted;

    /// <summary>
    /// Port 0 lets the system choose a free one. A fixed port lets a test start a server again
    /// where an earlier one was listening.
    /// </summary>
    public ScriptedServer(int port = 0)
    {
        if (port != 0)
            listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        _ = Accept();
    }

    /// <summary>
    /// The chosen port is known only once the listener has started, which the constructor ensures.
    /// </summary>
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public int Accepted => accepted;

    /// <summary>
    /// Connections being served now, whereas Accepted also counts the closed ones.
    /// </summary>
    public int Open => connections.Count;

    /// <summary>All received frames in order, of all connections.</summary>
    public ConcurrentQueue<(Channel Channel, ApiMessage? Request)> Seen { get; } = new();

    /// <summary>How often each request was executed.</summary>
    public ConcurrentDictionary<long, int> Done { get; } = new();

    public AuthenticationResult Greeting { get; set; } = AuthenticationResult.SUCCESS;

    /// <summary>Drops every n-th request and every n-th response; 0 for none.</summary>
    public int Loses { get; set; }

    /// <summary>Receives everything without responding.</summary>
    public bool IsSilent { get; set; }

    /// <summary>The id of a request that never gets a response.</summary>
    public long FailsAt { get; set; }

    /// <summary>The id of a request that closes the connection.</summary>
    public long HangsUpAt { get; set; }

    /// <summary>Sent at the start of each connection.</summary>
    public byte[] Noise { get; set; } = [];

    /// <summary>
    /// Closing a socket makes the pending receive in Serve fail, and Serve then removes the entry
    /// itself.
    /// </summary>
    public void HangUp()
    {
        foreach (var socket in connections.Keys)
            socket.Close();
    }

    public void Dispose()
    {
        // Stops listening first, so that a client cannot reconnect while its connection is being
        // closed. This also ends the Accept loop through an exception.
        listener.Dispose();
        HangUp();
    }

    private async Task Accept()
    {
        try
        {
            while (true)
            {
                var socket = await listener.AcceptSocketAsync();
                Interlocked.Increment(ref accepted);
                connections[socket] = true;
                // Not awaited, so that further clients are accepted while this one is served.
                _ = Serve(socket);
            }
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
        }
    }

    private async Task Serve(Socket socket)
    {
        try
        {
            var frames = new FrameReader(fromClient: true);
            if (Noise.Length > 0)
                await socket.SendAsync(Noise);
            // A count of zero means that the client closed the connection.
            while (await socket.ReceiveAsync(frames.FreeSpace) is > 0 and var count)
            {
                frames.Received(count);
                // One receive may bring several frames or only a part of one, which stays in the
                // reader until the rest arrives.
                while (frames.TryDeserialize(out var frame))
                {
                    if (Answer(frame) is { } answer)
                        await socket.SendAsync(answer);
                }
            }
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
        }
        finally
        {
            socket.Dispose();
            connections.TryRemove(socket, out _);
        }
    }

    private byte[]? Answer(Frame frame)
    {
        var envelope = frame.Channel == Channel.API ? Wire.Read(frame.Payload, new ApiMessage()) : null;
        // Recorded before any fault applies, so tests also see requests that are then dropped or
        // left unanswered.
        Seen.Enqueue((frame.Channel, envelope));
        // Thrown to leave the loop in Serve, which catches it and closes the socket.
        if (envelope?.Id == HangsUpAt)
            throw new SocketException();
        if (IsSilent || envelope?.Id == FailsAt)
            return null;
        return frame.Channel switch
        {
            Channel.AUTHENTICATION =>
                Frame.ToClient(frame.Channel, new AuthenticationMessage { MethodId = AuthenticationMethod.AUTHENTICATE, Result = Greeting }),
            Channel.STATIC_GAME_DATA => Frame.ToClient(frame.Channel, StaticGameDataMessage.Address("http://here/")),
            _ => AnswerRequest(envelope!),
        };
    }

    private byte[]? AnswerRequest(ApiMessage request)
    {
        // The handshake is not retried, so it must not be dropped.
        var mayLose = Loses > 0 && request.MethodId != (int)Method.LoadCells;
        // A request lost here is not executed. With Loses = 2, the first request is answered, the
        // second is dropped, and the third is executed but its response is lost below, being the
        // second response.
        if (mayLose && ++requests % Loses == 0)
            return null;
        // Executes a request only if its id is new. A repeat after a lost response gets the stored
        // bytes, and its count in Done stays at 1.
        var answer = answers.GetOrAdd(request.Id, _ =>
        {
            Done.AddOrUpdate(request.Id, 1, (_, times) => times + 1);
            var method = MethodCatalogue.Find(request.MethodId)!;
            return Frame.ToClient(
                Channel.API,
                new ApiMessage { Type = ApiMessageType.RESPONSE, Id = request.Id, MethodId = request.MethodId },
                Wire.Serialize(method.NewFailure()).Unread);
        });
        // Checked after the execution, so this loss leaves the request done without the client
        // knowing.
        return mayLose && ++responses % Loses == 0 ? null : answer;
    }
}
