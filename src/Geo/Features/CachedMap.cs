/*
 * Keeps loaded tiles in memory up to a capacity, while the source answers the other map queries
 * uncached.
 */
namespace MorvaneWorld.Geo;

/// <summary>Caches the most recently used tiles of another map.</summary>
public sealed class CachedMap(IMapSource source, int capacity = 100) : IMapSource
{
    private readonly RecentlyUsed<S2CellId, MapTile> tiles = new(source.Load, capacity);

    public S2CellId? BusiestCell => source.BusiestCell;

    public bool IsOpenStreetMap => source.IsOpenStreetMap;

    public TileFile? Tiles => source.Tiles;

    /// <summary>
    /// Set at creation, not taken from the source.
    /// </summary>
    public bool NeedsNewerVersion { get; init; }

    public S2LatLng? FindMiddle() => source.FindMiddle();

    public bool HasDataWithin(double radius, S2LatLng place) => source.HasDataWithin(radius, place);

    /// <summary>
    /// A level 20 cell becomes its level 14 ancestor, so both share one entry.
    /// </summary>
    public MapTile Load(S2CellId cell) => tiles.Get(cell.ParentForLevel(MapTile.Level));
}
