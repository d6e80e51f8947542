using System.Collections.Concurrent;

namespace MorvaneWorld.Geo;

/// <summary>
/// Keeps the tiles used last, so that walking to and fro costs nothing. Whoever asks while another thread already builds
/// the same tile waits for that one. A tile that failed is tried anew the next time.
/// </summary>
public sealed class CachedMap(IMapSource source, int capacity = 100) : IMapSource
{
    private sealed class Entry(Lazy<MapTile> tile)
    {
        public readonly Lazy<MapTile> Tile = tile;
        public long LastUse;
    }

    private readonly ConcurrentDictionary<S2CellId, Entry> entries = new();
    private long uses;

    public S2LatLng? Middle => source.Middle;

    public bool IsOpenStreetMap => source.IsOpenStreetMap;

    public bool Covers(S2LatLng place) => source.Covers(place);

    public MapTile Load(S2CellId cell)
    {
        cell = cell.ParentForLevel(MapTile.Level);
        var entry = entries.GetOrAdd(cell, c => new(new(() => source.Load(c))));
        entry.LastUse = Interlocked.Increment(ref uses);
        try
        {
            var tile = entry.Tile.Value;
            if (entries.Count > capacity)
                Trim();
            return tile;
        }
        catch
        {
            entries.TryRemove(new(cell, entry));
            throw;
        }
    }

    private void Trim()
    {
        // A quarter at once: sorting on every new tile would cost more than it saves.
        // Only the dictionary's own copy is safe while others change it.
        foreach (var (cell, _) in entries.ToArray().OrderBy(e => e.Value.LastUse).Take(capacity / 4 + 1))
            entries.TryRemove(cell, out _);
    }
}
