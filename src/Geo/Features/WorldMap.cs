namespace MorvaneWorld.Geo;

public static class WorldMap
{
    public static IMapSource Open(string? extract = null, long seed = 0, Action<string>? warn = null)
    {
        IMapSource map = new GeneratedTown(seed);
        if (extract == null)
            return new CachedMap(map);
        using var f = File.OpenRead(extract);
        return new CachedMap(ExtractMap.Open(f, extract, map));
    }
}
