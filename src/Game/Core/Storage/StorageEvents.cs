using System.Collections.Concurrent;

namespace MorvaneWorld.Core;

/// <summary>Queues storage events from any thread until the game can show them.</summary>
public sealed class StorageEvents
{
    private readonly ConcurrentQueue<StorageEvent> waiting = new();

    public void Report(StorageEvent happened) => waiting.Enqueue(happened);

    public StorageEvent? Take() => waiting.TryDequeue(out var next) ? next : null;
}
