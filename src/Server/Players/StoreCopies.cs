namespace MorvaneWorld.Server.Players;

/// <summary>
/// The copies of a player database: the latest one, and the last one of each of the last days with a game, of which 1 is the latest. Players
/// come first: if the disk refuses to save them, copies are deleted.
/// </summary>
/// <param name="log">Told about each copy that is deleted because the disk is full.</param>
/// <param name="freeSpace">Returns the free space of the disk in bytes. By default that of the file's disk.</param>
internal sealed class StoreCopies(string path, TimeProvider clock, Action<string>? log = null, Func<long>? freeSpace = null)
{
    private const int DaysKept = 7;
    private const long MinReserve = 4 << 20;

    /// <summary>Enough for what a player's requests write until the log is written into the database and starts again.</summary>
    private const long SavingSpace = 512 << 10;

    private readonly string file = Path.GetFullPath(path);

    /// <summary>The day of the latest copy when the date was set back. A computer with an empty battery does that at each start.</summary>
    private DateTime lastDay;

    public string Latest => LatestOf(file);

    /// <summary>A copy in progress.</summary>
    public string Unfinished => Latest + ".new";

    /// <summary>A copy that is being restored.</summary>
    public string UnfinishedRestore => file + ".new";

    /// <summary>All copies in the order in which a damaged database is replaced by them.</summary>
    public IEnumerable<string> BestFirst => Daily().Prepend(Latest);

    private string Folder => Path.GetDirectoryName(file)!;

    /// <summary>The space that a new copy leaves free for the database and its log.</summary>
    private long Reserve => Math.Max(MinReserve, new FileInfo(file) is { Exists: true, Length: var size } ? size / 4 : 0);

    /// <summary>Earlier versions named the copies by their days.</summary>
    public void RenameDated()
    {
        var dated = Directory.GetFiles(Folder, $"{Path.GetFileName(file)}.day-????-??-??").OrderDescending(StringComparer.Ordinal);
        foreach (var copy in dated)
            Try(() => File.Move(copy, NameOf(Daily().Count() + 1)));
    }

    /// <summary>Deletes what a killed server has left. Only for the server that has locked the database.</summary>
    public void DeleteUnfinished()
    {
        TryDelete(Unfinished);
        TryDelete(UnfinishedRestore);
    }

    public static string LatestOf(string file) => file + ".backup";

    /// <summary>Replaces the latest copy by the finished new one.</summary>
    public void Finish()
    {
        File.SetLastWriteTimeUtc(Unfinished, clock.GetUtcNow().UtcDateTime);
        // Some file systems store no later year than 2038. If the clock is beyond, each copy would seem to be from another day.
        KeepLastOfDay(File.GetLastWriteTimeUtc(Unfinished));
        File.Move(Unfinished, Latest, overwrite: true);
    }

    /// <summary>Copies, then renames, so that a full disk or a crash cannot leave a partial file under the name of the database.</summary>
    /// <param name="copyTo">Creates a file with this name. There must be no database when it returns.</param>
    public void Restore(Action<string> copyTo)
    {
        try
        {
            // Not overwritten, because it may be a link to another file.
            File.Delete(UnfinishedRestore);
            copyTo(UnfinishedRestore);
            File.Move(UnfinishedRestore, file);
        }
        catch
        {
            // Players need the space of a part.
            TryDelete(UnfinishedRestore);
            throw;
        }
    }

    /// <summary>Returns the new name of the latest copy.</summary>
    public string SetLatestAside()
    {
        var aside = StoreFile.NameAside(file, "replaced");
        File.Move(Latest, aside);
        return aside;
    }

    /// <summary>Deletes old copies until there is room for a new one. Deletes none if that would not be enough.</summary>
    public bool TryMakeRoomFor(long size)
    {
        var needed = size + Reserve;
        return FreeSpace() + Daily().Sum(copy => new FileInfo(copy).Length) >= needed && Free(needed);
    }

    /// <summary>
    /// Called when the disk has refused to save. Deletes the oldest copies until players can be saved again. Returns false if there were none.
    /// </summary>
    public bool TryMakeRoomForPlayers()
    {
        var hasDeleted = TryDeleteOldest();
        Free(SavingSpace);
        return hasDeleted;
    }

    public static void TryDelete(string path) => Try(() => File.Delete(path));

    private static void Try(Action change)
    {
        try
        {
            change();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next attempt may succeed.
        }
    }

    private bool Free(long needed)
    {
        while (FreeSpace() < needed)
            if (!TryDeleteOldest())
                return false;
        return true;
    }

    private bool TryDeleteOldest()
    {
        foreach (var oldest in Daily().Reverse())
        {
            TryDelete(oldest);
            if (File.Exists(oldest))
                continue;
            log?.Invoke($"The disk is almost full, so the old copy {oldest} was deleted.");
            return true;
        }

        return false;
    }

    private long FreeSpace()
    {
        if (freeSpace is not null)
            return freeSpace();
        try
        {
            return new DriveInfo(Folder).AvailableFreeSpace;
        }
        catch (ArgumentException)
        {
            // A network folder without a drive letter.
            return long.MaxValue;
        }
    }

    /// <summary>The latest first.</summary>
    private IEnumerable<string> Daily() => Enumerable.Range(1, DaysKept).Select(NameOf).Where(File.Exists);

    private string NameOf(int number) => $"{file}.day-{number}";

    /// <summary>
    /// Renames the previous copy if a day has begun since. The others move on to the first free number, or replace the oldest. So a wrong date
    /// costs one of them at most.
    /// </summary>
    private void KeepLastOfDay(DateTime now)
    {
        var day = File.GetLastWriteTimeUtc(Latest).Date;
        if (day > now.Date)
            lastDay = day;
        if (!File.Exists(Latest) || day >= now.Date || lastDay == now.Date)
            return;
        var free = Enumerable.Range(1, DaysKept - 1).FirstOrDefault(number => !File.Exists(NameOf(number)), DaysKept);
        for (var number = free; number > 1; number--)
            File.Move(NameOf(number - 1), NameOf(number), overwrite: true);
        File.Move(Latest, NameOf(1), overwrite: true);
    }
}
