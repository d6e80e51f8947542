using System.Collections.Concurrent;

namespace MorvaneWorld.Geo;

/// <summary>
/// Keeps the most recently used results. If several threads request the same one, it is made once. One that failed is retried by the next
/// request.
/// </summary>
internal sealed class RecentlyUsed<TKey, T>(Func<TKey, T> make, int capacity)
    where TKey : notnull
{
    private sealed class Entry(Task<T> content)
    {
        public readonly Task<T> Content = content;
        public long LastUse;
    }

    private readonly ConcurrentDictionary<TKey, Entry> entries = new();
    private long uses;

    public T Get(TKey key)
    {
        if (!entries.TryGetValue(key, out var entry))
        {
            // Without its use, it would be the first that is removed while it is still being made.
            var added = new Entry(new(() => make(key))) { LastUse = Interlocked.Increment(ref uses) };
            entry = entries.GetOrAdd(key, added);
            if (entry == added)
                added.Content.RunSynchronously(TaskScheduler.Default);
        }

        entry.LastUse = Interlocked.Increment(ref uses);
        try
        {
            // While threads wait for a task, and not for a lock, the system starts others. The network needs them.
            var content = entry.Content.GetAwaiter().GetResult();
            if (entries.Count > capacity)
                Trim();
            return content;
        }
        catch
        {
            entries.TryRemove(new(key, entry));
            throw;
        }
    }

    private void Trim()
    {
        // Removes a quarter at once, because sorting the entries for each new one would be expensive. ToArray is the only safe way to copy
        // the dictionary during concurrent changes.
        foreach (var (key, _) in entries.ToArray().OrderBy(e => e.Value.LastUse).Take(capacity / 4 + 1))
            entries.TryRemove(key, out _);
    }
}
