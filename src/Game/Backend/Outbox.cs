using System.Threading.Channels;
using Channel = System.Threading.Channels.Channel;

namespace MorvaneWorld.Backend;

/// <summary>
/// Queues frames to the server across connections. Each connection starts with its handshake, after which the queued frames are sent in
/// order. A frame is removed only after it was written completely.
/// </summary>
internal sealed class Outbox
{
    /// <summary>A server that accepts the player again and again gets no more frames than this at once.</summary>
    private const int MaxHandshakeFrames = 10;

    private readonly Lock gate = new();
    private readonly Channel<bool> changes =
        Channel.CreateBounded<bool>(new BoundedChannelOptions(1) { FullMode = BoundedChannelFullMode.DropWrite });
    private readonly Queue<byte[]> handshakeFrames = new();
    private Queue<byte[]> waiting = new();
    private Queue<byte[]>? writing;
    private bool isPaused = true;

    /// <summary>True while there is no connection, or only the handshake may be sent.</summary>
    public bool IsPaused
    {
        get
        {
            lock (gate)
                return isPaused;
        }
    }

    public void Add(byte[] frame)
    {
        lock (gate)
            waiting.Enqueue(frame);
        changes.Writer.TryWrite(true);
    }

    /// <summary>Queues a frame for a retry, unless it is still queued.</summary>
    public void AddAgain(byte[] frame)
    {
        lock (gate)
        {
            if (waiting.Contains(frame))
                return;
        }

        Add(frame);
    }

    /// <summary>Starts a new connection with its handshake.</summary>
    public void Begin(byte[] handshake)
    {
        lock (gate)
            handshakeFrames.Clear();
        SendHandshake(handshake);
    }

    /// <summary>
    /// Sends a further part of the handshake. It is sent although the queue is paused, and discarded when the connection is lost.
    /// </summary>
    public void SendHandshake(byte[] frame)
    {
        lock (gate)
        {
            if (handshakeFrames.Count < MaxHandshakeFrames)
                handshakeFrames.Enqueue(frame);
        }

        changes.Writer.TryWrite(true);
    }

    /// <summary>Stops sending, because the connection is lost. Returns whether its handshake had been completed.</summary>
    public bool Pause()
    {
        lock (gate)
        {
            var wasOpen = !isPaused;
            isPaused = true;
            return wasOpen;
        }
    }

    /// <summary>
    /// Resumes sending after the handshake. Unanswered frames are sent first, because they may have been lost with an earlier connection.
    /// </summary>
    public void Open(IEnumerable<byte[]> unanswered)
    {
        lock (gate)
        {
            if (!isPaused)
                return;
            var all = new Queue<byte[]>(unanswered);
            foreach (var frame in waiting)
            {
                if (!all.Contains(frame))
                    all.Enqueue(frame);
            }

            waiting = all;
            isPaused = false;
        }

        changes.Writer.TryWrite(true);
    }

    /// <summary>Waits for the next frame. It stays in the queue until <see cref="Written"/> is called.</summary>
    public async ValueTask<byte[]> Next(CancellationToken cancellation)
    {
        while (true)
        {
            lock (gate)
            {
                writing = handshakeFrames.Count > 0 ? handshakeFrames : waiting;
                if (writing.Count > 0 && (writing == handshakeFrames || !isPaused))
                    return writing.Peek();
            }

            await changes.Reader.ReadAsync(cancellation);
        }
    }

    public void Written()
    {
        lock (gate)
            writing!.TryDequeue(out _);
    }
}
