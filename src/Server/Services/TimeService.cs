using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace MorvaneWorld.Server.Services;

/// <summary>A network time (NTP) server that tells the server's own clock.</summary>
internal sealed class TimeService : IDisposable
{
    private const int PacketSize = 48;
    private const int ClientMode = 3;
    private const int ServerMode = 4;
    private const int OriginateTime = 24;
    private const int ReceiveTime = 32;
    private const int TransmitTime = 40;
    private static readonly DateTimeOffset Epoch = new(1900, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly List<Socket> sockets = [];
    private readonly ServerClock clock;
    private readonly CancellationTokenSource stopping = new();
    private readonly Task answering;
    private readonly bool hasSeveralAddresses;

    public TimeService(IPEndPoint at, ServerClock clock)
    {
        this.clock = clock;
        hasSeveralAddresses = at.Address.Equals(IPAddress.Any) || at.Address.Equals(IPAddress.IPv6Any);
        try
        {
            EndPoint = Open(at);
            // A socket for both kinds of addresses would not tell on macOS which one was asked.
            if (at.Address.Equals(IPAddress.IPv6Any) && Socket.OSSupportsIPv4)
                Open(new(IPAddress.Any, EndPoint.Port));
        }
        catch
        {
            sockets.ForEach(socket => socket.Dispose());
            throw;
        }

        answering = Task.WhenAll(sockets.Select(socket => Task.Run(() => Answer(socket))));
    }

    public IPEndPoint EndPoint { get; }

    public void Dispose()
    {
        stopping.Cancel();
        answering.Wait();
        sockets.ForEach(socket => socket.Dispose());
        stopping.Dispose();
    }

    private IPEndPoint Open(IPEndPoint at)
    {
        var socket = hasSeveralAddresses ? NewSharedSocket(at.AddressFamily) : new Socket(at.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
        sockets.Add(socket);
        socket.Bind(at);
        return (IPEndPoint)socket.LocalEndPoint!;
    }

    private async Task Answer(Socket socket)
    {
        var packet = new byte[PacketSize];
        var anyone = new IPEndPoint(socket.AddressFamily == AddressFamily.InterNetworkV6 ? IPAddress.IPv6Any : IPAddress.Any, 0);
        while (!stopping.IsCancellationRequested)
        {
            try
            {
                var received = await socket.ReceiveMessageFromAsync(packet, anyone, stopping.Token);
                if (received.ReceivedBytes < PacketSize || (packet[0] & 7) != ClientMode)
                    continue;
                Fill(packet);
                if (hasSeveralAddresses)
                    await AnswerFrom(received.PacketInformation.Address, packet, received.RemoteEndPoint);
                else
                    await socket.SendToAsync(packet, received.RemoteEndPoint, stopping.Token);
            }
            catch (OperationCanceledException)
            {
                return;
            }
            catch (SocketException)
            {
                // An oversized datagram, or a client that is no longer reachable.
            }
        }
    }

    /// <summary>
    /// Answers from the address that was asked. The system would choose any address of this machine, and clients ignore answers from others
    /// than they asked.
    /// </summary>
    private async Task AnswerFrom(IPAddress asked, byte[] packet, EndPoint client)
    {
        using var source = NewSharedSocket(asked.AddressFamily);
        source.Bind(new IPEndPoint(asked, EndPoint.Port));
        await source.ConnectAsync(client, stopping.Token);
        await source.SendAsync(packet, stopping.Token);
    }

    /// <summary>
    /// A socket whose port other sockets of this server can use too. On Linux, the usual option would let programs of all accounts use it, and
    /// receive the requests.
    /// </summary>
    private static Socket NewSharedSocket(AddressFamily family)
    {
        const int LinuxSocketLevel = 1, LinuxReusePort = 15;
        var shared = new Socket(family, SocketType.Dgram, ProtocolType.Udp);
        if (OperatingSystem.IsLinux())
            shared.SetRawSocketOption(LinuxSocketLevel, LinuxReusePort, BitConverter.GetBytes(1));
        else
            shared.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, true);
        return shared;
    }

    private void Fill(Span<byte> packet)
    {
        var version = packet[0] >> 3 & 7;
        var askedAt = BinaryPrimitives.ReadUInt64BigEndian(packet[TransmitTime..]);
        var now = Stamp(clock.Now);
        packet.Clear();
        packet[0] = (byte)(version << 3 | ServerMode);
        packet[1] = 1; // Stratum: we are the source.
        packet[2] = 4;
        packet[3] = 0xEC; // Precise to about a microsecond.
        "LOCL"u8.CopyTo(packet[12..]);
        BinaryPrimitives.WriteUInt64BigEndian(packet[16..], now);
        BinaryPrimitives.WriteUInt64BigEndian(packet[OriginateTime..], askedAt);
        BinaryPrimitives.WriteUInt64BigEndian(packet[ReceiveTime..], now);
        BinaryPrimitives.WriteUInt64BigEndian(packet[TransmitTime..], now);
    }

    /// <summary>32 bits of seconds since 1900 and 32 bits of fraction. As defined by NTP, the seconds wrap in 2036.</summary>
    private static ulong Stamp(DateTimeOffset time)
    {
        var ticks = (time - Epoch).Ticks;
        var seconds = ticks / TimeSpan.TicksPerSecond;
        var fraction = (ulong)(ticks % TimeSpan.TicksPerSecond << 32) / TimeSpan.TicksPerSecond;
        return (ulong)seconds << 32 | fraction;
    }
}
