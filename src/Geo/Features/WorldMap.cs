namespace MorvaneWorld.Geo;

/// <summary>The map that a game and its server share: both open it with the same file and seed.</summary>
public static class WorldMap
{
    /// <summary>
    /// The generated town of a seed or, with a file, the real streets in it and the town around them. Tiles used last are
    /// kept. Throws an <see cref="IOException"/> when the file cannot be opened; a damaged one gives what is left of it.
    /// </summary>
    public static IMapSource Open(string? extract = null, long seed = 0, Action<string>? warn = null)
    {
        IMapSource map = new GeneratedTown(seed);
        if (extract == null)
            return new CachedMap(map);
        var streets = ExtractMap.Open(extract, map);
        if (streets.Damage is not null)
            warn?.Invoke($"{extract} is cut off or damaged, so some streets and houses may be missing.");
        return new CachedMap(streets);
    }
}
