/*
 * Checks when MapLibrary reuses, remakes and deletes the tiles that it stores for an extract.
 * Every test gets its own folder with a town.osm of one house. CountHouses opens the extract
 * through the library, which fills the library and shows which content was read. Files lists what
 * is then stored, without the lock files. Where old tiles should disappear, EndOtherGames must run
 * first, because tiles of an open map are kept.
 */
using System.Runtime.Versioning;

namespace MorvaneWorld.Tests.Geo;

public sealed class MapLibraryTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly MapLibrary library;
    private readonly string extract;

    public MapLibraryTests()
    {
        library = new(folder.File("maps"));
        extract = folder.File("town.osm");
        SmallExtract.Save(extract, houses: 1);
    }

    /// <summary>
    /// Lists the folder anew on each use, so Files[0] is the current tiles file even after a
    /// repair. It is meaningful only while a single file is there.
    /// </summary>
    private string[] Files => [.. Directory.EnumerateFiles(folder.File("maps")).Where(file => !file.EndsWith(".lock", StringComparison.Ordinal))];

    public void Dispose() => folder.Dispose();

    [Fact]
    public void File_is_read_only_once()
    {
        Assert.False(library.Contains(extract));
        Assert.Equal(1, CountHouses());
        Assert.True(library.Contains(extract));

        // The same size and time, but unreadable.
        var time = File.GetLastWriteTimeUtc(extract);
        // Zeros of the same length cannot be read as a map, so the house counted below must come
        // from the stored tiles. Writing changes the time, which is why it is put back afterwards.
        File.WriteAllBytes(extract, new byte[new FileInfo(extract).Length]);
        File.SetLastWriteTimeUtc(extract, time);
        Assert.Equal(1, CountHouses());
    }

    [Fact]
    public void Changed_file_is_read_again_and_its_old_tiles_are_deleted()
    {
        CountHouses();
        // The map of the first count still holds its tiles open until it is finalized.
        EndOtherGames();
        SmallExtract.Save(extract, houses: 2);
        Assert.Equal(2, CountHouses());
        Assert.Single(Files);
    }

    [Fact]
    public void Tiles_of_the_last_files_are_kept_and_those_that_are_in_use()
    {
        // This map is used again in the last line, so the collector cannot close it during the
        // loop.
        var inUse = WorldMap.Open(extract, library: library);
        for (var month = 1; month <= 4; month++)
        {
            var next = folder.File($"month{month}.osm");
            File.Copy(extract, next);
            WorldMap.Open(next, library: library);
            EndOtherGames();
        }

        // Of the four copies only the three latest remain, so month1 is gone. The town is older
        // than all of them but still open.
        Assert.Equal(["month2", "month3", "month4", "town"], Files.Select(file => Path.GetFileName(file).Split('-')[0]).Order());
        Assert.NotEmpty(inUse.Load(HandMadeExtract.Cell).Houses);
    }

    [Fact]
    public void Cancelled_reading_leaves_nothing()
    {
        var progress = new MapImportProgress();
        // Cancelled before the start, so the import already finds the request when it begins.
        progress.Cancel();
        Assert.ThrowsAny<OperationCanceledException>(() => WorldMap.Open(extract, library: library, progress: progress));
        Assert.Empty(Files);
        Assert.Equal(1, CountHouses());
    }

    [Fact]
    public void File_without_streets_is_refused()
    {
        File.WriteAllText(extract, "A shopping list");
        Assert.Contains("no streets", Assert.Throws<IOException>(() => CountHouses()).Message, StringComparison.Ordinal);
        Assert.Empty(Files);
    }

    [Fact]
    public void Processes_can_read_the_same_file_at_once()
    {
        // Each count has a library object of its own, so they share just the folder, as separate
        // processes would.
        var counts = Enumerable.Range(0, 4).AsParallel().WithDegreeOfParallelism(4)
            .Select(_ => CountHouses(new MapLibrary(folder.File("maps")))).ToList();
        Assert.Equal([1, 1, 1, 1], counts);
        Assert.Single(Files);
    }

    [Fact]
    public void Unfinished_files_of_a_killed_process_are_deleted()
    {
        CountHouses();
        // A tiles file's name with .new behind it counts as the library's own leftover. The film,
        // which has just the same ending, must survive.
        File.WriteAllText(Files[0] + ".new", "half");
        File.WriteAllText(folder.File("maps/film.new"), "of another program");
        library.CleanUp();
        Assert.Equal(["film.new"], Files.Select(Path.GetFileName).Where(name => name!.EndsWith(".new", StringComparison.Ordinal)));
        Assert.True(library.Contains(extract));
    }

    [Fact]
    [UnsupportedOSPlatform("windows")]
    public void Folder_of_another_user_is_passed_over()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows() || Environment.IsPrivilegedProcess, "This user can read every folder.");
        // Without any permissions the folder cannot be listed. Privileged users are not bound by
        // that, hence the skip above. Deleting it still works, because that needs rights on the
        // parent folder.
        var locked = Directory.CreateDirectory(folder.File("locked"), UnixFileMode.None);
        Assert.Equal(1, CountHouses(new(folder.File("maps"), locked.FullName)));
        locked.Delete();
    }

    [Fact]
    public void Damaged_tiles_are_made_again()
    {
        CountHouses();
        var tiles = File.ReadAllBytes(Files[0]);
        // Each byte of the head, which has no checksum, and some of the others.
        for (var at = 0; at < tiles.Length; at += at < 40 ? 1 : 11)
        {
            // Each round starts from the good bytes, so exactly one byte is wrong at a time.
            byte[] damaged = [.. tiles];
            damaged[at] ^= 0xFF;
            File.WriteAllBytes(Files[0], damaged);
            // The damage is noticed at the latest when the cell is loaded, and repaired by the next start.
            CountHouses();
            // The count before this one may be wrong and is ignored; from the second opening on
            // the house must be back.
            Assert.Equal(1, CountHouses());
        }
    }

    /// <summary>Closes the files of all maps that are not used any more.</summary>
    private static void EndOtherGames()
    {
        // The maps are not disposed, so their files close in finalizers. Waiting makes sure that
        // this has happened before the test goes on.
        GC.Collect();
        GC.WaitForPendingFinalizers();
    }

    /// <summary>
    /// Looks only for the ids 1 and 2, so houses with other ids in the cell do not change the
    /// result.
    /// </summary>
    private int CountHouses(MapLibrary? used = null) =>
        WorldMap.Open(extract, library: used ?? library).Load(HandMadeExtract.Cell).Houses.Count(house => house.Id is 1 or 2);
}
