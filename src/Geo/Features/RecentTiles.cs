using System.Collections.Concurrent;

namespace MorvaneWorld.Geo;

/// <summary>
/// Keeps the most recently used results for cells. If several threads request the same one, it is made once. One that failed is retried by
/// the next request.
/// </summary>
internal sealed class RecentTiles<T>(Func<S2CellId, T> make, int capacity)
{
    private sealed class Entry(Lazy<T> content)
    {
        public readonly Lazy<T> Content = content;
        public long LastUse;
    }

    private readonly ConcurrentDictionary<S2CellId, Entry> entries = new();
    private long uses;

    public T Get(S2CellId cell)
    {
        var entry = entries.GetOrAdd(cell, c => new(new(() => make(c))));
        entry.LastUse = Interlocked.Increment(ref uses);
        try
        {
            var content = entry.Content.Value;
            if (entries.Count > capacity)
                Trim();
            return content;
        }
        catch
        {
            entries.TryRemove(new(cell, entry));
            throw;
        }
    }

    private void Trim()
    {
        // Removes a quarter at once, because sorting the entries for each new one would be expensive. ToArray is the only safe way to copy
        // the dictionary during concurrent changes.
        foreach (var (cell, _) in entries.ToArray().OrderBy(e => e.Value.LastUse).Take(capacity / 4 + 1))
            entries.TryRemove(cell, out _);
    }
}
