using System.Collections.Concurrent;

namespace MorvaneWorld.Geo;

/// <summary>
/// Caches the most recently used tiles. If several threads request the same tile, it is built once. A tile that failed is retried by the
/// next request.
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
        // Removes a quarter of the tiles at once, because sorting them for each new tile would be expensive. ToArray is the only safe way
        // to copy the dictionary during concurrent changes.
        foreach (var (cell, _) in entries.ToArray().OrderBy(e => e.Value.LastUse).Take(capacity / 4 + 1))
            entries.TryRemove(cell, out _);
    }
}
