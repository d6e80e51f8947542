using System.Net;
using System.Net.Sockets;

namespace MorvaneWorld.Bench;

/// <summary>A minimal client that sends one request at a time and waits for its response.</summary>
/// <param name="from">One of this machine's addresses. By default the system chooses.</param>
internal sealed class LoadClient(IPEndPoint server, IPAddress? from = null) : IDisposable
{
    private readonly Socket socket = new(server.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    private readonly FrameReader frames = new(fromClient: false);

    /// <summary>Begins with a random number, because the server repeats its response to an id that it knows.</summary>
    private long lastId = Random.Shared.NextInt64(1, long.MaxValue / 2);

    public async Task Enter(string deviceId)
    {
        if (from is not null)
            socket.Bind(new IPEndPoint(from, 0));
        await socket.ConnectAsync(server);
        await Send(Frame.ToServer(Channel.AUTHENTICATION, new AuthenticationRequest { ApiVersion = GameVersion.Current, DeviceId = deviceId }));
        await Receive();
    }

    /// <summary>Also acknowledges the previous response.</summary>
    public async Task Ask(MethodMessageRequestBase request)
    {
        await Send(request);
        await Receive();
    }

    /// <summary>Returns the response, and skips notifications that arrive before it.</summary>
    public async Task<T> Ask<T>(MethodMessageRequestBase request) where T : MethodMessageResponseBase
    {
        await Send(request);
        while (true)
        {
            var payload = (await Receive()).Payload;
            var envelope = Wire.Read(payload, new ApiMessage());
            if (envelope.Id == lastId)
                return (T)MethodCatalogue.Find(envelope.MethodId)!.ReadResponse(payload);
        }
    }

    public void Dispose() => socket.Dispose();

    private Task Send(MethodMessageRequestBase request)
    {
        var envelope = new ApiMessage
        {
            Type = ApiMessageType.REQUEST,
            Received = [lastId],
            Id = ++lastId,
            MethodId = (int)request.GetMethodId(),
        };
        return Send(Frame.ToServer(Channel.API, envelope, Wire.Serialize(request).Unread));
    }

    private async Task Send(byte[] bytes) => await socket.SendAsync(bytes);

    private async Task<Frame> Receive()
    {
        Frame? frame;
        while (!frames.TryDeserialize(out frame))
        {
            var bytes = await socket.ReceiveAsync(frames.FreeSpace);
            if (bytes == 0)
                throw new EndOfStreamException("The server closed the connection.");
            frames.Received(bytes);
        }

        return frame;
    }
}
