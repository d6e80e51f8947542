using System.Net.Sockets;
using MorvaneWorld.Backend;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>Brings the static data before the game has a connection. The caller waits for them.</summary>
public interface ISynchronousPreloader
{
    /// <summary>Nothing when the server is closed, refuses the player or hangs up. Throws when it cannot be reached.</summary>
    Protocol.StaticData.Container? Preload();
}

/// <summary>Opens a connection of its own for one request.</summary>
public sealed class OnetimeNetforgePreloader(ServerLocator locator, IPlayerIdentity player) : ISynchronousPreloader
{
    /// <summary>For each sending and receiving.</summary>
    public int TimeoutMilliseconds { get; init; } = 2000;

    public Protocol.StaticData.Container? Preload()
    {
        // On another thread: the caller may be the one on which the gatekeeper's response would be handled.
        if (Task.Run(() => locator.Find(CancellationToken.None)).GetAwaiter().GetResult() is not { } server)
            return null;
        using var connection = new TcpClient(server.Host, server.Port);
        var socket = connection.Client;
        socket.SendTimeout = socket.ReceiveTimeout = TimeoutMilliseconds;
        socket.Send(Handshake.Of(player));
        socket.Send(Frame.ToServer(Channel.STATIC_GAME_DATA, new StaticGameDataRequest { MethodId = StaticGameDataMethod.FETCH }));
        return Receive(socket) is { } packed ? StaticDataReader.Read(new MemoryStream(packed)) : null;
    }

    private static byte[]? Receive(Socket socket)
    {
        var frames = new FrameReader(fromClient: false);
        while (socket.Receive(frames.Room.Span) is > 0 and var count)
        {
            frames.Received(count);
            while (frames.TryRead(out var frame))
            {
                if (frame.Channel == Channel.STATIC_GAME_DATA)
                    return Wire.Read(frame.Payload, new StaticGameDataAnswer()).Data;
                if (frame.Channel != Channel.AUTHENTICATION
                    || Wire.Read(frame.Payload, new AuthenticationAnswer()).Result != AuthenticationResult.SUCCESS)
                {
                    return null;
                }
            }
        }

        return null;
    }
}
