namespace MorvaneWorld.Geo;

/// <summary>The map shared by a game and its server, which both open it with the same file and seed.</summary>
public static class WorldMap
{
    /// <summary>
    /// Opens a map: a generated town or, with a file, real streets surrounded by the generated town. Recently used tiles are cached. Throws
    /// an <see cref="IOException"/> if the file cannot be opened. A damaged file is read as far as possible.
    /// </summary>
    /// <param name="library">Keeps the tiles of the file, by default where all games and servers of the user find them.</param>
    /// <param name="progress">Shows how far the first reading of the file is, which can take minutes.</param>
    public static IMapSource Open(
        string? extract = null, long seed = 0, Action<string>? warn = null, MapLibrary? library = null, MapImportProgress? progress = null)
    {
        IMapSource map = new GeneratedTown(seed);
        if (extract == null)
            return new CachedMap(map);
        library ??= new(MapLibrary.SharedFolder);
        var tiles = library.Open(extract, progress ?? new());
        var streets = new ExtractMap(() => tiles, map);
        if (streets.Damage is not null)
            warn?.Invoke($"{extract} is cut off or damaged, so some streets and houses may be missing.");
        return new CachedMap(streets);
    }

    /// <summary>
    /// Opens the map of a server. Its file is read over the network when it is used, so that this takes seconds, and can fail. Another use tries
    /// again.
    /// </summary>
    /// <param name="length">The size of its <see cref="IMapSource.Tiles"/>.</param>
    /// <param name="fetch">Returns a piece of them, see <see cref="TileFile.ReadPiece"/>.</param>
    public static IMapSource OpenRemote(long seed, long length, Func<int, byte[]> fetch)
    {
        var tiles = new RemoteTiles(length, fetch);
        return new CachedMap(new ExtractMap(() => new(tiles), new GeneratedTown(seed)));
    }

    /// <summary>The generated town, after <see cref="Open"/> has failed with an <see cref="UnsupportedExtractException"/>.</summary>
    public static IMapSource OpenSubstitute(long seed) => new CachedMap(new GeneratedTown(seed)) { NeedsNewerVersion = true };
}
