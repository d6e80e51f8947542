namespace MorvaneWorld.Geo;

/// <summary>A source of streets, water, areas and houses. Covers the whole earth.</summary>
public interface IMapSource
{
    /// <summary>
    /// Loads the map of one cell of <see cref="MapTile.Level"/>, on its own plane. A feature that crosses the cell's border is either cut
    /// there or belongs to one tile only, so that tiles fit together without gaps or duplicates. Thread-safe, but takes some milliseconds,
    /// so do not call it on the main thread.
    /// </summary>
    MapTile Load(S2CellId cell);

    /// <summary>A central place of the map, if it has one. Takes some tenths of a second.</summary>
    S2LatLng? FindMiddle() => null;

    /// <summary>The cell with the most data of a map file. It hardly ever changes when the file is updated. Null without a file.</summary>
    S2CellId? BusiestCell => null;

    /// <summary>Whether OpenStreetMap contributors have to be credited.</summary>
    bool IsOpenStreetMap => false;

    /// <summary>What a server sends of its map file to the games that join. Null without a file.</summary>
    TileFile? Tiles => null;

    /// <summary>Whether this map only replaces a map file that needs a newer version of the game.</summary>
    bool NeedsNewerVersion => false;

    /// <summary>False where the map only substitutes for missing data.</summary>
    /// <param name="radius">In metres.</param>
    bool HasDataWithin(double radius, S2LatLng place) => true;
}
