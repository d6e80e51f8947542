using System.Net.Sockets;

namespace MorvaneWorld.Backend;

/// <summary>One TCP connection. Reads and writes concurrently, without a dedicated thread.</summary>
internal sealed class ServerConnection(Outbox outbox, Action<Frame> received)
{
    /// <summary>
    /// Completes when the server closes the connection, the network fails, either side violates the protocol, or it is cancelled.
    /// </summary>
    public async Task Run(Socket socket, CancellationToken cancellation)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        var reading = Read(socket, end.Token);
        var writing = Write(socket, end.Token);
        var first = await Task.WhenAny(reading, writing);
        end.Cancel();
        await Task.WhenAll(reading, writing).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        await first;
    }

    private async Task Read(Socket socket, CancellationToken cancellation)
    {
        var frames = new FrameReader(fromClient: false);
        while (await socket.ReceiveAsync(frames.FreeSpace, cancellation) is > 0 and var count)
        {
            frames.Received(count);
            while (frames.TryDeserialize(out var frame))
                received(frame);
        }
    }

    private async Task Write(Socket socket, CancellationToken cancellation)
    {
        while (true)
        {
            ReadOnlyMemory<byte> rest = await outbox.Next(cancellation);
            while (!rest.IsEmpty)
                rest = rest[await socket.SendAsync(rest, cancellation)..];
            outbox.Written();
        }
    }
}
