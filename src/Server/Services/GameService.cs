using System.Net;
using System.Net.Sockets;
using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Server.Services;

/// <summary>
/// Serves the game protocol over TCP. Each connection sends its responses before it reads more requests, so that a client that does not
/// receive cannot pile them up.
/// </summary>
internal sealed class GameService : IDisposable
{
    public const uint ApiVersion = 37;

    private static readonly TimeSpan HandshakeLimit = TimeSpan.FromSeconds(10);

    /// <summary>
    /// A client reconnects and repeats its request immediately, so this delay limits the rate while the disk refuses writes.
    /// </summary>
    private static readonly TimeSpan StorageRetryDelay = TimeSpan.FromSeconds(3);

    private readonly RequestProcessor processor;
    private readonly Func<IPAddress, string> staticDataUrl;
    private readonly Func<bool> isClosed;
    private readonly Action<string> log;
    private readonly Listener listener;

    /// <param name="staticDataUrl">Returns the address of the static data, for a client connected to the given address of the server.</param>
    /// <param name="isClosed">True during maintenance. Connections are closed then, and the gatekeeper reports the reason.</param>
    public GameService(
        IPEndPoint at, RequestProcessor processor, Func<IPAddress, string> staticDataUrl, Func<bool> isClosed, Action<string> log)
    {
        this.isClosed = isClosed;
        this.processor = processor;
        this.staticDataUrl = staticDataUrl;
        this.log = log;
        listener = new Listener(at, Serve, log);
    }

    public IPEndPoint EndPoint => listener.EndPoint;

    public void DropAll() => listener.DropAll();

    public void Dispose() => listener.Dispose();

    private async Task Serve(Socket socket, CancellationToken stopping)
    {
        socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
        var frames = new FrameReader(fromClient: true);
        var answers = new MemoryStream();
        long? player = null;
        using var handshakeTimeout = CancellationTokenSource.CreateLinkedTokenSource(stopping);
        handshakeTimeout.CancelAfter(HandshakeLimit);
        try
        {
            while (true)
            {
                var received = await socket.ReceiveAsync(frames.FreeSpace, player is null ? handshakeTimeout.Token : stopping);
                if (received == 0)
                    return;
                frames.Received(received);
                while (frames.TryRead(out var frame))
                {
                    if (player is { } known)
                    {
                        answers.Write(await Answer(socket, known, frame));
                        continue;
                    }

                    if (isClosed())
                        return;

                    (player, var result) = await Authenticate(frame, ((IPEndPoint)socket.RemoteEndPoint!).Address);
                    answers.Write(
                        Frame.ToClient(Channel.AUTHENTICATION,
                            new AuthenticationAnswer { MethodId = AuthenticationMethod.AUTHENTICATE, Result = result }));
                    if (player is null)
                    {
                        await Send(socket, answers, stopping);
                        return;
                    }
                }

                await Send(socket, answers, stopping);
            }
        }
        catch (ProtocolException e)
        {
            log($"Protocol error: {Shorten(e.Message)}");
            // Send the responses of earlier requests in the same packet. They were executed, and after an account deletion the client could
            // not retry them.
            await Send(socket, answers, stopping);
        }
        catch (StorageException)
        {
            await Send(socket, answers, stopping);
            await Task.Delay(StorageRetryDelay, stopping);
        }
        finally
        {
            if (player is { } known)
                await processor.Disconnect(known);
        }
    }

    /// <summary>Some messages contain the whole invalid input.</summary>
    private static string Shorten(string text) => text.Length > 200 ? text[..200] : text;

    /// <summary>Handles the first frame of a connection. If no player is returned, the result tells the reason.</summary>
    private async Task<(long? Player, AuthenticationResult Result)> Authenticate(Frame frame, IPAddress from)
    {
        if (frame.Channel != Channel.AUTHENTICATION
            || Wire.Read(frame.Payload, new AuthenticationRequest()) is not { MethodId: AuthenticationMethod.AUTHENTICATE } request)
            throw new ProtocolException($"The first frame is on channel {frame.Channel}, not an authentication");
        if (request.ApiVersion != ApiVersion)
            return (null,
                request.ApiVersion < ApiVersion ? AuthenticationResult.ERROR_VERSION_MISMATCH : AuthenticationResult.ERROR_VERSION_NEWER);
        var player = await processor.Connect(request.DeviceId, request.AccountId, from);
        return (player, player is null ? AuthenticationResult.ERROR_LOGIN_FAILED : AuthenticationResult.SUCCESS);
    }

    private async Task<byte[]> Answer(Socket socket, long player, Frame frame)
    {
        switch (frame.Channel)
        {
            case Channel.API:
                var envelope = Wire.Read(frame.Payload, new ApiMessage());
                return await processor.Execute(player, envelope, frame.Payload);
            case Channel.STATIC_GAME_DATA:
                var request = Wire.Read(frame.Payload, new StaticGameDataRequest());
                return Frame.ToClient(Channel.STATIC_GAME_DATA, request.MethodId switch
                {
                    StaticGameDataMethod.FETCH =>
                        new StaticGameDataAnswer { MethodId = request.MethodId, Data = processor.Data.Tables.Document.ToArray() },
                    StaticGameDataMethod.GET_DATA_URL =>
                        StaticGameDataAnswer.Address(staticDataUrl(((IPEndPoint)socket.LocalEndPoint!).Address)),
                    _ => throw new ProtocolException($"Unknown static data method {request.MethodId}"),
                });
            case Channel.AUTHENTICATION when Wire.Read(frame.Payload, new AuthenticationRequest()).MethodId == AuthenticationMethod.REMOVE:
                await processor.Delete(player);
                return Frame.ToClient(Channel.AUTHENTICATION,
                    new AuthenticationAnswer { MethodId = AuthenticationMethod.REMOVE, Result = AuthenticationResult.SUCCESS });
            default:
                throw new ProtocolException($"Unexpected channel {frame.Channel}");
        }
    }

    private static async Task Send(Socket socket, MemoryStream answers, CancellationToken stopping)
    {
        ReadOnlyMemory<byte> left = answers.GetBuffer().AsMemory(0, (int)answers.Length);
        while (left.Length > 0)
            left = left[await socket.SendAsync(left, stopping)..];
        answers.SetLength(0);
    }
}
