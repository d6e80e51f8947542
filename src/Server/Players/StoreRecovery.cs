using System.Diagnostics;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace MorvaneWorld.Server.Players;

/// <summary>Opens the player database. If it is damaged, it is renamed, never overwritten, and replaced by its latest valid copy.</summary>
internal static class StoreRecovery
{
    private static readonly TimeSpan MaxWait = TimeSpan.FromSeconds(2);

    public static PlayerStore Open(string file, Action<StorageEvent> report, Action<string> log, TimeProvider clock)
    {
        CreateFolder(Path.GetDirectoryName(file)!, Path.GetFileName(file) + "*");
        using var start = BeginStart(file);
        var isGone = new FileInfo(file) is { Exists: false } or { Length: 0 };
        if (!isGone && TryOpen() is { } sound)
            return sound;

        // Not earlier, because the copies may belong to a server that is running.
        var files = new StoreCopies(file, clock);
        files.RenameDated();
        var copies = files.BestFirst.Where(File.Exists).ToList();
        // SQLite treats an empty file as a valid new database. Only a copy shows that data was lost.
        if (isGone && copies.Count == 0)
            return new PlayerStore(file, report, log, clock);

        SetAside(file);
        // A link could lead to a device that never ends.
        foreach (var copy in copies.Where(copy => new FileInfo(copy) is { Length: > 0, LinkTarget: null }))
        {
            files.Restore(target => File.Copy(copy, target));
            if (TryOpen(isCopy: true) is { } restored)
            {
                report(new(StorageEventKind.Restored, file));
                return restored;
            }

            File.Delete(file);
            File.Delete(file + "-wal");
        }

        copies.ForEach(SetAside);
        report(new(StorageEventKind.Lost, file));
        return new PlayerStore(file, report, log, clock);

        PlayerStore? TryOpen(bool isCopy = false)
        {
            try
            {
                return new PlayerStore(file, report, log, clock);
            }
            catch (Exception e) when (IsDamage(e) || isCopy && e is OtherSchemaException)
            {
                log($"{file} is damaged: {e.Message}");
                return null;
            }
        }
    }

    /// <summary>
    /// Lets only one server at a time find out whether the file is sound and its own, and repair it. Another one that starts would see the files
    /// in between. Null on a disk that is too full even for an empty file.
    /// </summary>
    public static IDisposable? BeginStart(string file)
    {
        for (var begin = Stopwatch.GetTimestamp(); ; Thread.Sleep(50))
        {
            try
            {
                PrivateFolder.DeleteLink(file + ".start");
                return new FileStream(
                    file + ".start", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 1, FileOptions.DeleteOnClose);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                if (StorageException.IsFull(e))
                    return null;
                // Windows also denies access to a file that is just being deleted.
                var isInUse = StorageException.IsInUse(e) || e is UnauthorizedAccessException && OperatingSystem.IsWindows();
                if (isInUse && Stopwatch.GetElapsedTime(begin) < MaxWait)
                    continue;
                throw StorageException.IsInUse(e)
                    ? PlayerStore.InUse(file, e)
                    : new StorageException(new(StorageEventKind.NotWritable, Path.GetDirectoryName(file)!), e);
            }
        }
    }

    private static bool IsDamage(Exception e) =>
        e is InvalidDataException or SqliteException { SqliteErrorCode: raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB }
            // It ends too early.
            or StorageException { InnerException: SqliteException { SqliteExtendedErrorCode: raw.SQLITE_IOERR_SHORT_READ } };

    private static void CreateFolder(string path, string files)
    {
        if (File.Exists(path))
            throw new IOException($"{path} is a file, but the players need a folder there.");
        try
        {
            PrivateFolder.Create(path, files);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new IOException(new StorageEvent(StorageEventKind.NotWritable, path).ToString(), e);
        }
    }

    private static void SetAside(string file)
    {
        var aside = StoreFile.NameAside(file, "damaged");
        foreach (var suffix in (string[])["-wal", ""])
            if (File.Exists(file + suffix))
                File.Move(file + suffix, aside + suffix);
    }
}
