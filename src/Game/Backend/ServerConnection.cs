namespace MorvaneWorld.Backend;

/// <summary>One connection. Reads and writes concurrently, without a dedicated thread.</summary>
/// <param name="received">Nothing more is read until it completes.</param>
internal sealed class ServerConnection(Outbox outbox, Func<Frame, Task> received)
{
    /// <summary>
    /// Completes when the server closes the connection, the network fails, either side violates the protocol, or it is cancelled.
    /// </summary>
    public async Task Run(Stream stream, CancellationToken cancellation)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        var reading = Read(stream, end.Token);
        var writing = Write(stream, end.Token);
        var first = await Task.WhenAny(reading, writing);
        end.Cancel();
        await Task.WhenAll(reading, writing).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        await first;
    }

    private async Task Read(Stream stream, CancellationToken cancellation)
    {
        var frames = new FrameReader(fromClient: false);
        while (await stream.ReadAsync(frames.FreeSpace, cancellation) is > 0 and var count)
        {
            frames.Received(count);
            while (frames.TryDeserialize(out var frame))
                await received(frame);
        }
    }

    private async Task Write(Stream stream, CancellationToken cancellation)
    {
        while (true)
        {
            await stream.WriteAsync(await outbox.Next(cancellation), cancellation);
            outbox.Written();
        }
    }
}
