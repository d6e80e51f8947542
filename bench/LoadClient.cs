/*
 * Talks to the server over one TCP connection, in strict turns of request and response. Enter must
 * come first, because it connects and authenticates; after that, each Ask wraps its request in a
 * numbered envelope. Exchange takes the next complete frame as the response and discards its
 * content, so calls must not overlap.
 */
using System.Net;
using System.Net.Sockets;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Bench;

/// <summary>A minimal client that sends one request at a time and waits for its response.</summary>
internal sealed class LoadClient(IPEndPoint server) : IDisposable
{
    private readonly Socket socket = new(server.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    private readonly FrameReader frames = new(fromClient: false);
    private long lastId;

    public async Task Enter(string deviceId)
    {
        await socket.ConnectAsync(server);
        await Exchange(Frame.ToServer(Channel.AUTHENTICATION, new AuthenticationRequest { ApiVersion = 37, DeviceId = deviceId }));
    }

    /// <summary>Also acknowledges the previous response.</summary>
    public Task Ask(MethodMessageRequestBase request)
    {
        // Received has to stand before Id, because initializers run in order. The first request
        // has Id 1 and acknowledges nothing; the second has Id 2 and acknowledges 1.
        var envelope = new ApiMessage
        {
            Type = ApiMessageType.REQUEST,
            Received = lastId > 0 ? [lastId] : [],
            Id = ++lastId,
            MethodId = (int)request.GetMethodId(),
        };
        return Exchange(Frame.ToServer(Channel.API, envelope, Wire.Serialize(request).Unread));
    }

    public void Dispose() => socket.Dispose();

    private async Task Exchange(byte[] request)
    {
        await socket.SendAsync(request);
        // TCP may deliver a frame in pieces, so this receives until the reader has a whole one.
        while (!frames.TryRead(out _))
        {
            var bytes = await socket.ReceiveAsync(frames.FreeSpace);
            if (bytes == 0)
                throw new EndOfStreamException("The server closed the connection.");
            frames.Received(bytes);
        }
    }
}
