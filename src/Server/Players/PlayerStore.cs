using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// The player database. All changes of a request are saved in one transaction together with its response, so that everything the client was
/// told survives a crash. Keeps a backup for <see cref="StoreRecovery"/>. Used by one thread at a time.
/// </summary>
internal sealed partial class PlayerStore : IDisposable
{
    /// <summary>Kept from the deletion of a player until nothing of them can be read in the file.</summary>
    private const string TracesOfDeleted = "traces of deleted players";

    /// <summary>How often the file is compared with the open one.</summary>
    private static readonly TimeSpan TimeBetweenLooks = TimeSpan.FromMinutes(1);

    private readonly Action<StorageEvent> report;
    private readonly StoreFile file;
    private readonly StoreLog writeAheadLog;
    private readonly StoreCopies copies;
    private readonly StoreBackup backup;
    private readonly StoreReplacement replacement;
    private readonly TimeProvider clock;
    private long lastLook;
    private bool isFailing;
    private bool mustReopen;

    /// <param name="report">Called when writing starts to fail, and when it works again.</param>
    /// <param name="freeSpace">See <see cref="StoreCopies"/>.</param>
    /// <exception cref="InvalidDataException">The content of the file is damaged.</exception>
    public PlayerStore(
        string path, Action<StorageEvent> report, Action<string> log, TimeProvider? clock = null, Func<long>? freeSpace = null)
    {
        this.clock = clock ??= TimeProvider.System;
        copies = new StoreCopies(path, clock, log, freeSpace);
        this.report = report;
        file = new StoreFile(path, log);
        try
        {
            // SQLite gives its log the same rights.
            if (!File.Exists(path))
                PrivateFolder.CreateFile(path).Dispose();
            ReceiptKey = Load();
        }
        catch (Exception e)
        {
            file.Dispose();
            if (e is SqliteException { SqliteErrorCode: raw.SQLITE_BUSY })
                throw InUse(path, e);
            // An error of the rights names the file to be repaired.
            if ((e is not UnauthorizedAccessException || !File.Exists(path)) && StorageException.From(e, path) is { } refused)
                throw refused;
            throw;
        }

        writeAheadLog = new StoreLog(() => file.LogSize, file.FlushLog, TryCheckpoint);
        backup = new StoreBackup(file, copies, TryCheckpoint, clock, report, log);
        replacement = new StoreReplacement(file, copies, backup);
        lastLook = clock.GetTimestamp();
        ClearTracesOfDeleted();
    }

    public static IOException InUse(string path, Exception cause) => new($"The players in {path} are in use by another server.", cause);

    /// <summary>Signs the receipts of the simulated store. Each world has its own.</summary>
    public byte[] ReceiptKey { get; }

    /// <summary>Runs <paramref name="work"/> in a transaction.</summary>
    /// <param name="isPlay">Whether it changes more than responses. See <see cref="StoreBackup.Committed"/>.</param>
    /// <exception cref="StorageException">The disk refused the write.</exception>
    public void Transact(Action work, bool isPlay = true)
    {
        try
        {
            file.Run("BEGIN IMMEDIATE");
            work();
            file.Run("COMMIT");
        }
        catch (Exception e)
        {
            file.RollBack();
            if (StorageException.From(e, file.Path) is not { } refused)
                throw;
            Fail(refused);
            throw refused;
        }

        Recover();
        writeAheadLog.Committed();
        backup.Committed(isPlay);
    }

    /// <summary>
    /// Opens the file again after a disk error, because SQLite would not notice that the disk works again, and if another program has replaced
    /// it. Returns true if it did. The disk may have lost what was saved last, so all players must then be loaded again.
    /// </summary>
    public bool TryReopen()
    {
        LookForOtherPrograms();
        if (!mustReopen)
            return false;
        try
        {
            backup.Wait();
            using var start = StoreRecovery.BeginStart(file.Path);
            var key = Load();
            // Fails again while the disk is away. Reading would not, because the system still knows the content.
            MakeRoomFor(() => file.TryCheckpoint());
            // Somebody may have connected another disk.
            mustReopen = !key.SequenceEqual(ReceiptKey);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException or SqliteException)
        {
            // The next request tries again.
        }

        if (mustReopen)
        {
            file.Abandon();
            return false;
        }

        // Not only at the next change, because nobody can play while the game shows the failure.
        Recover();
        return true;
    }

    /// <summary>Does work that reads players outside of a transaction.</summary>
    /// <exception cref="StorageException">The disk has failed.</exception>
    public T Read<T>(Func<T> work)
    {
        try
        {
            return work();
        }
        catch (SqliteException e) when (StorageException.From(e, file.Path) is { } refused)
        {
            Fail(refused);
            throw refused;
        }
    }

    /// <summary>
    /// Writes the log into the database file. Returns false if a part is left, or if the file is being copied. Waits for the copy if the log has
    /// grown too much meanwhile.
    /// </summary>
    public bool TryCheckpoint()
    {
        if (file.LogSize > 2 * Limits.DatabaseLog)
            backup.Wait();
        try
        {
            return !backup.IsRunning && file.TryCheckpoint();
        }
        catch (SqliteException e) when (StorageException.From(e, file.Path) is { Cause.Kind: StorageEventKind.NotWritable } refused)
        {
            // A disk that was pulled out takes all writes until they are flushed.
            Fail(refused);
            return false;
        }
    }

    /// <summary>
    /// Earlier states of deleted players can still be read in the free space of the file. Overwriting these at once would slow down all changes,
    /// so it is done when nobody plays: after the last player has left, at the end, or at the next start.
    /// </summary>
    public void ClearTracesOfDeleted()
    {
        try
        {
            if (file.Scalar("SELECT 1 FROM secrets WHERE name = $name", ("$name", TracesOfDeleted)) is null)
                return;
            backup.Wait();
            file.Run("VACUUM");
            file.Run("DELETE FROM secrets WHERE name = $name", ("$name", TracesOfDeleted));
        }
        catch (SqliteException)
        {
            // The disk is full or failing.
        }

        // The log has become as large as the database. Its space is needed for the next backup.
        TryReuseLog(truncates: true);
        backup.Renew();
    }

    public void Dispose()
    {
        writeAheadLog.Dispose();
        backup.Wait();
        if (!mustReopen)
        {
            ClearTracesOfDeleted();
            backup.Finish();
        }

        if (!replacement.TryUndo() && mustReopen)
            file.Abandon();
        file.Dispose();
    }

    /// <summary>They may have replaced the file, or written into it.</summary>
    private void LookForOtherPrograms()
    {
        var isDue = mustReopen || backup.HasFoundDamage || clock.GetElapsedTime(lastLook) > TimeBetweenLooks;
        if (!isDue || backup.IsRunning)
            return;
        lastLook = clock.GetTimestamp();
        if (replacement.TryUndo() || backup.HasFoundDamage)
            mustReopen = true;
        backup.HasFoundDamage = false;
    }

    /// <summary>Reads the state of the file, as at each start. Returns its <see cref="ReceiptKey"/>.</summary>
    private byte[] Load()
    {
        MakeRoomFor(file.Open);
        copies.DeleteUnfinished();
        copies.RenameDated();
        MakeRoomFor(Migrate);
        StoreContent.Check(file.Connection);
        lastAnswer = (long)file.Scalar("SELECT ifnull(max(position), 0) FROM answers")!;
        byte[] key = [];
        MakeRoomFor(() => key = Keep("receipts", () => RandomNumberGenerator.GetBytes(32)));
        if (StoreReplacement.TakeNote(file) is { } aside)
            report(new(StorageEventKind.SetAside, aside));
        return key;
    }

    /// <summary>Reports that saving works again after <see cref="Fail"/>.</summary>
    private void Recover()
    {
        if (isFailing)
            report(new(StorageEventKind.Writable, Path.GetDirectoryName(file.Path)!));
        isFailing = false;
    }

    private void Fail(StorageException refused)
    {
        mustReopen |= refused.Cause.Kind != StorageEventKind.DiskFull;
        if (!isFailing)
            report(refused.Cause);
        if (refused.Cause.Kind == StorageEventKind.DiskFull)
            FreeSpace();
        isFailing = true;
    }

    /// <summary>The log uses its space again once it is written into the database. Old copies are deleted only if that was not enough.</summary>
    private void FreeSpace()
    {
        if (!isFailing && TryReuseLog())
            return;
        if (copies.TryMakeRoomForPlayers())
            TryReuseLog();
    }

    private bool TryReuseLog(bool truncates = false)
    {
        try
        {
            return truncates ? file.TryCheckpoint(truncates) : TryCheckpoint();
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    /// <summary>Repeats a step of the start while old copies take the space that it needs.</summary>
    private void MakeRoomFor(Action step)
    {
        while (true)
        {
            try
            {
                step();
                return;
            }
            catch (Exception e) when (StorageException.IsFull(e) && copies.TryMakeRoomForPlayers())
            {
                file.RollBack();
            }
        }
    }
}
