using System.Threading.Channels;

namespace MorvaneWorld.Backend;

/// <summary>
/// Frames on their way to the server. They outlive connections: a new one opens with its handshake, and what waits goes
/// out, in order, once the server has let the client in. A frame leaves only when it was written whole.
/// </summary>
internal sealed class Outbox
{
    private readonly Lock gate = new();
    private readonly Channel<bool> news =
        Channel.CreateBounded<bool>(new BoundedChannelOptions(1) { FullMode = BoundedChannelFullMode.DropWrite });
    private readonly Queue<byte[]> greeting = new();
    private Queue<byte[]> waiting = new();
    private Queue<byte[]>? writing;
    private bool isPaused = true;

    /// <summary>True while only the handshake may be written, and while there is no connection at all.</summary>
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
        news.Writer.TryWrite(true);
    }

    /// <summary>Adds a frame again, unless it still waits for its first time.</summary>
    public void AddAgain(byte[] frame)
    {
        lock (gate)
        {
            if (waiting.Contains(frame))
                return;
        }

        Add(frame);
    }

    /// <summary>A new connection: nothing goes before its handshake.</summary>
    public void Begin(byte[] handshake)
    {
        lock (gate)
            greeting.Clear();
        Greet(handshake);
    }

    /// <summary>Part of the handshake: written also while everything else is paused, and of no use to a later connection.</summary>
    public void Greet(byte[] frame)
    {
        lock (gate)
            greeting.Enqueue(frame);
        news.Writer.TryWrite(true);
    }

    /// <summary>The connection is gone. Tells whether it had ever been let in.</summary>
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
    /// The server has let the client in. What it never answered goes out again first: an earlier connection may have
    /// taken it along.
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

        news.Writer.TryWrite(true);
    }

    /// <summary>The frame to write now. It stays until it is <see cref="Written"/>.</summary>
    public async ValueTask<byte[]> Next(CancellationToken cancellation)
    {
        while (true)
        {
            lock (gate)
            {
                writing = greeting.Count > 0 ? greeting : waiting;
                if (writing.Count > 0 && (writing == greeting || !isPaused))
                    return writing.Peek();
            }

            await news.Reader.ReadAsync(cancellation);
        }
    }

    public void Written()
    {
        lock (gate)
            writing!.TryDequeue(out _);
    }
}
