using System.Collections.Concurrent;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Deletes GL objects on the main thread. Resources may be released on any thread, including the finalizer's.</summary>
internal sealed class GlDeletionQueue
{
    private readonly ConcurrentQueue<(Action<uint> Delete, uint Name)> waiting = new();

    public void Add(Action<uint> delete, uint name)
    {
        if (name != 0)
            waiting.Enqueue((delete, name));
    }

    public void Empty()
    {
        while (waiting.TryDequeue(out var item))
            item.Delete(item.Name);
    }
}
