namespace MorvaneWorld.Geo;

/// <summary>The map shared by a game and its server, which both open it with the same file and seed.</summary>
public static class WorldMap
{
    /// <summary>
    /// Opens a map: a generated town or, with a file, real streets surrounded by the generated town. Recently used tiles are cached. Throws
    /// an <see cref="IOException"/> if the file cannot be opened. A damaged file is read as far as possible.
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
