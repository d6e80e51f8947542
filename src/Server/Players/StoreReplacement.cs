using Microsoft.Data.Sqlite;
using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Notices that another program has replaced or deleted the open database, as those do that synchronise folders. SQLite goes on writing into the
/// old file, which would be gone at the end. So the other one is set aside, and a copy of the open one takes its place.
/// </summary>
internal sealed class StoreReplacement(StoreFile file, StoreCopies copies, Action<string> log) : IDisposable
{
    /// <summary>
    /// What was found in place of the open file. It may be the open file itself, and closing any handle of that would drop SQLite's lock.
    /// </summary>
    private SafeFileHandle? found;

    /// <summary>
    /// Call it only while no backup is running. Returns true if there is a copy in place of the open file now. The copy must then be opened,
    /// because the open file ends with this process.
    /// </summary>
    /// <param name="lastSave">
    /// When players were saved here last. A later file is left alone: somebody has played on another computer while the game rested here.
    /// </param>
    public bool TryUndo(DateTime lastSave)
    {
        try
        {
            if (!IsReplaced(lastSave) || !file.TryCheckpoint(truncates: true))
                return false;
            using var start = StoreRecovery.BeginStart(file.Path);
            // Another server may have opened the other file.
            file.RequireUnused();
            CopyTo(copies.UnfinishedRestore);
            if (File.Exists(file.Path))
                File.Move(file.Path, StoreFile.NameAside(file.Path, "replaced"));
            File.Move(copies.UnfinishedRestore, file.Path);
            log($"{file.Path} was replaced by another program while it was open. The players go on as they were.");
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
        {
            // The next attempt may succeed.
            return false;
        }
    }

    /// <summary>To be called before the database is opened again.</summary>
    public void Forget()
    {
        found?.Dispose();
        found = null;
    }

    public void Dispose() => Forget();

    private bool IsReplaced(DateTime lastSave)
    {
        // Windows lets nobody replace an open file.
        if (OperatingSystem.IsWindows())
            return false;
        var current = new FileInfo(file.Path);
        // The whole folder is gone if its disk was unmounted. Nothing must be created below.
        if (!current.Exists)
            return File.Exists(copies.Latest);
        if (current.LastWriteTimeUtc > lastSave)
            return false;
        if (current.Length == RandomAccess.GetLength(file.Content) && current.LastWriteTimeUtc == File.GetLastWriteTimeUtc(file.Content))
            return false;
        // Network disks may be late with these. Only other content is certain. An equal copy differs after the next checkpoint.
        RandomAccess.FlushToDisk(file.Content);
        found ??= StoreFile.OpenWithoutLock(file.Path, FileAccess.Read);
        return !HasContentOf(found);
    }

    private void CopyTo(string copy)
    {
        File.Delete(copy);
        try
        {
            file.CopyTo(copy);
        }
        catch
        {
            // Players need the space of a part.
            StoreCopies.TryDelete(copy);
            throw;
        }
    }

    private bool HasContentOf(SafeFileHandle other)
    {
        var (ours, theirs) = (new byte[StoreFile.ChunkSize], new byte[StoreFile.ChunkSize]);
        for (var at = 0L; ; at += ours.Length)
        {
            var count = RandomAccess.Read(file.Content, ours, at);
            if (RandomAccess.Read(other, theirs, at) != count || !ours.AsSpan(0, count).SequenceEqual(theirs.AsSpan(0, count)))
                return false;
            if (count < ours.Length)
                return true;
        }
    }
}
