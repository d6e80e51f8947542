using System.Security.Cryptography;
using System.Text;

namespace MorvaneWorld.Geo;

/// <summary>
/// Keeps the tiles of map files in a folder, so that each file is read only once. A changed file is read again. Several processes can use
/// the same folder.
/// </summary>
/// <param name="folder">Where new tiles are stored.</param>
/// <param name="others">Folders that may already have the tiles.</param>
public sealed class MapLibrary(string folder, params string[] others)
{
    private const string Extension = ".tiles";

    /// <summary>See <see cref="NameOf"/>. The folder may be a link to one that also has files of other programs.</summary>
    private const string OwnNames = $"*-????????????????-????????????????{Extension}";

    // Change this number when map files are read differently. If tiles are stored differently, change TileFile.Magic: without their map file,
    // older tiles are still used.
    private const int Format = 2;

    /// <summary>Number of map files whose tiles are kept. Whoever downloads a new one each month does not need the old ones.</summary>
    private const int MaxFiles = 3;

    private static readonly TimeSpan LockInterval = TimeSpan.FromMilliseconds(200);

    /// <summary>The folder that all games and servers of a user share.</summary>
    public static string SharedFolder
    {
        get
        {
            var data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
            return Path.Combine(data.Length > 0 ? data : Path.GetTempPath(), "MorvaneWorld", "maps");
        }
    }

    /// <summary>Whether a map file can be opened without reading it first.</summary>
    public bool Contains(string extract) => Find(new(extract)) is not null;

    /// <summary>
    /// Opens the tiles of a map file, after reading it if necessary. Throws an <see cref="IOException"/> with a message for the player if
    /// that is not possible.
    /// </summary>
    internal TileFile Open(string extract, MapImportProgress progress)
    {
        var source = new FileInfo(extract);
        if (Find(source) is { } tiles)
            return tiles;
        if (!source.Exists)
            throw new MissingMapException($"There is no map file {extract}.");

        Directory.CreateDirectory(folder);
        using var turn = WaitForTurn(progress);
        // Another process may have read the file in the meantime.
        return Find(source) ?? Import(source, NameOf(source), progress);
    }

    /// <summary>Deletes what a killed process has left.</summary>
    public void CleanUp()
    {
        if (!Directory.Exists(folder))
            return;
        using var turn = TryLock();
        if (turn is not null)
            DeleteLeftovers();
    }

    private TileFile Import(FileInfo source, string name, MapImportProgress progress)
    {
        DeleteLeftovers();
        var space = SpaceFor(source);
        if (!MakeRoom(space))
            throw new IOException($"The disk is too full to read {source.FullName}: it needs {(space >> 20) + 1} MB in {folder}.");

        var path = Path.Combine(folder, name);
        var unfinished = path + ".new";
        try
        {
            TileFileInfo info;
            using (var target = File.OpenHandle(unfinished, FileMode.CreateNew, FileAccess.ReadWrite, FileShare.None))
            using (var extract = source.OpenRead())
            using (new ImportMemoryLimit(source.Length))
                info = MapImport.Run(extract, source.Name, target, folder, progress);
            if (!info.HasStreets)
                throw new IOException(
                    $"{source.FullName} has no streets: it is damaged, or not an OpenStreetMap extract (.osm, .osm.gz, .osm.pbf).");
            File.Move(unfinished, path, overwrite: true);
        }
        catch (OutOfMemoryException error)
        {
            throw new IOException($"{source.FullName} needs too much memory for a map file of its size.", error);
        }
        finally
        {
            File.Delete(unfinished);
        }

        var tiles = OpenTiles(path);
        var known = TilesByLastUse().FindAll(file => file.Name != name);
        var ofSameFile = known.FindAll(file => file.Name.StartsWith(PrefixOf(source), StringComparison.Ordinal));
        foreach (var old in ofSameFile.Union(known.SkipLast(MaxFiles - 1)))
            DeleteUnused(old);
        return tiles;
    }

    /// <summary>Null if no folder has valid tiles. If the map file was moved or deleted, its last ones are still good.</summary>
    private TileFile? Find(FileInfo extract)
    {
        var name = extract.Exists ? NameOf(extract) : $"{PrefixOf(extract)}*{Extension}";
        // With these options, a folder of another user counts as empty.
        var found = others.Prepend(folder).Where(Directory.Exists)
            .SelectMany(place => Directory.EnumerateFiles(place, name, new EnumerationOptions()));
        foreach (var path in found.OrderByDescending(File.GetLastWriteTimeUtc))
        {
            try
            {
                var tiles = OpenTiles(path);
                File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
                return tiles;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                // Read the map file again.
            }
        }

        return null;
    }

    private static TileFile OpenTiles(string path) =>
        new(new LocalTiles(File.OpenHandle(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete)), path);

    private FileStream WaitForTurn(MapImportProgress progress)
    {
        while (true)
        {
            if (TryLock() is { } turn)
                return turn;
            progress.Wait(LockInterval);
        }
    }

    /// <summary>Only one process writes to the folder. Null while another one does.</summary>
    private FileStream? TryLock()
    {
        var path = Path.Combine(folder, "reading.lock");
        try
        {
            // It would create a file elsewhere.
            if (new FileInfo(path).LinkTarget is not null)
                File.Delete(path);
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
    }

    /// <summary>Nobody else may write now, so that unfinished files belong to a process that was killed.</summary>
    private void DeleteLeftovers()
    {
        foreach (var leftover in Directory.EnumerateFiles(folder, OwnNames + ".new"))
            File.Delete(leftover);
    }

    /// <summary>Whether the disk has this much free space, after deleting other tiles if that is enough.</summary>
    private bool MakeRoom(long needed)
    {
        var disk = new DriveInfo(folder);
        var tiles = TilesByLastUse();
        if (disk.AvailableFreeSpace + tiles.Sum(file => file.Length) < needed)
            return false;
        foreach (var old in tiles.TakeWhile(_ => disk.AvailableFreeSpace < needed))
            DeleteUnused(old);
        return disk.AvailableFreeSpace >= needed;
    }

    /// <summary>The most recently used last.</summary>
    private List<FileInfo> TilesByLastUse() =>
        [.. new DirectoryInfo(folder).GetFiles(OwnNames).OrderBy(file => file.LastWriteTimeUtc)];

    /// <summary>The space for temporary files and tiles.</summary>
    private static long SpaceFor(FileInfo extract) =>
        extract.Extension.Equals(".osm", StringComparison.OrdinalIgnoreCase) ? extract.Length : extract.Length * 3;

    private static void DeleteUnused(FileInfo tiles)
    {
        try
        {
            // Fails while any game or server has the file open.
            tiles.Open(new FileStreamOptions
            {
                Access = FileAccess.ReadWrite,
                Share = FileShare.None,
                Options = FileOptions.DeleteOnClose,
            }).Dispose();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
        }
    }

    /// <summary>The name changes with the file and with the format of the tiles.</summary>
    private static string NameOf(FileInfo extract) =>
        $"{PrefixOf(extract)}{Hash($"{extract.Length} {extract.LastWriteTimeUtc.Ticks} {Format} {StoredTags.Version}")}{Extension}";

    private static string PrefixOf(FileInfo extract)
    {
        var name = string.Concat(extract.Name.Split('.')[0].Where(char.IsAsciiLetterOrDigit).Take(40));
        return $"{name}-{Hash(extract.FullName)}-";
    }

    private static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, 8));
}
