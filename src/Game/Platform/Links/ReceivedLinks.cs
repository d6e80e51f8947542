using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Platform;

/// <summary>
/// Queues deep links passed to the program, from any thread, until the game can follow them, also across restarts. Each link is followed
/// once.
/// </summary>
public sealed class ReceivedLinks
{
    private readonly ConcurrentQueue<string> links = new();

    public static ReceivedLinks Of(Host host)
    {
        if (!host.KeptOnRestart.TryGetValue(typeof(ReceivedLinks), out var known))
            host.KeptOnRestart.Add(typeof(ReceivedLinks), known = new ReceivedLinks());
        return (ReceivedLinks)known;
    }

    public void Add(string url) => links.Enqueue(url);

    public bool TryTake([NotNullWhen(true)] out string? url) => links.TryDequeue(out url);
}
