namespace MorvaneWorld.Geo;

/// <summary>Where streets, water, greens and houses come from. Every cell has a map: no place on earth is empty.</summary>
public interface IMapSource
{
    /// <summary>
    /// The map of one cell of <see cref="MapTile.Level"/>, on its own plane. What reaches over the cell's border belongs to
    /// one tile only or is cut there, so that tiles lie side by side without a gap and without anything twice. Callable
    /// from any thread; takes some milliseconds, so not from the one that draws.
    /// </summary>
    MapTile Load(S2CellId cell);

    /// <summary>A place worth seeing, if this map has one rather than many.</summary>
    S2LatLng? Middle => null;

    /// <summary>Its contributors have to be credited where it is shown.</summary>
    bool IsOpenStreetMap => false;

    /// <summary>False where the map only fills in for data that it lacks.</summary>
    bool Covers(S2LatLng place) => true;
}
