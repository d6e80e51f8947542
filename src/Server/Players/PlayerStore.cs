using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// The player database. All changes of a request are saved in one transaction together with its response, and the client hears of them when they are
/// on the disk (<see cref="Saved"/>). The server plays in an open file of its own, from which <see cref="StoreSaving"/> writes <c>players.db</c>. Used
/// by one thread at a time.
/// </summary>
internal sealed partial class PlayerStore : IDisposable
{
    /// <summary>SQLite then flushes its log no more at each commit, where all players would wait. <see cref="StoreFlush"/> does it for them.</summary>
    private const string LeaveFlushes = "PRAGMA synchronous = NORMAL";

    private readonly Action<StorageEvent> report;
    private readonly Action<string> log;
    private readonly TimeProvider clock;
    private readonly StoreFiles files;
    private readonly string open;
    private readonly Action<SafeFileHandle> flushToDisk;
    private StoreConnection? connection;
    private StoreSaving? saving;
    private StoreFlush? flush;
    private bool isFailing;
    private volatile bool mustReopen;

    /// <param name="report">Called when writing starts to fail, and when it works again.</param>
    /// <exception cref="IOException">Another server uses the players, or the disk refuses.</exception>
    public PlayerStore(
        string path, Action<StorageEvent> report, Action<string> log, TimeProvider? clock = null, Action<SafeFileHandle>? flushToDisk = null)
    {
        this.report = report;
        this.log = log;
        this.clock = clock ??= TimeProvider.System;
        this.flushToDisk = flushToDisk ?? StoreFiles.Flush;
        try
        {
            files = new StoreFiles(path, clock);
            var start = new StoreStart(files, report, log);
            open = start.FindPlayers();
            Open();
            Migrate(Connection, path);
            start.SetOthersAside(Connection, open);
            ReceiptKey = Keep("receipts", () => RandomNumberGenerator.GetBytes(32));
            if (start.MustSave)
                saving!.Committed(isPlay: true);
            lastAnswer = (long)Connection.Scalar("SELECT ifnull(max(position), 0) FROM answers")!;
            Connection.Run(LeaveFlushes);
        }
        catch (Exception e)
        {
            Close();
            files?.Dispose();
            if (StorageException.IsInUse(e))
                throw new IOException($"The players in {path} are in use by another server.", e);
            if (StorageException.From(e, path) is { } refused)
                throw refused;
            throw;
        }
    }

    /// <summary>Signs the receipts of the simulated store. Each world has its own.</summary>
    public byte[] ReceiptKey { get; }

    /// <summary>
    /// Completes when everything is on the disk that the last <see cref="Run"/> has written or told. Fails with a <see cref="StorageException"/>.
    /// </summary>
    public Task Saved { get; private set; } = Task.CompletedTask;

    private StoreConnection Connection => connection ?? throw new StorageException(new(StorageEventKind.NotWritable, Path.GetDirectoryName(open)!));

    /// <summary>Runs <paramref name="work"/> in a transaction.</summary>
    /// <param name="isPlay">Whether it changes more than responses. See <see cref="StoreSaving.Committed"/>.</param>
    /// <exception cref="StorageException">The disk refused the write.</exception>
    public void Transact(Action work, bool isPlay = true)
    {
        ReportErrors(() =>
        {
            Connection.Run("BEGIN IMMEDIATE");
            work();
            Connection.Run("COMMIT");
            return true;
        });
        flush!.Begin();
        IncludeEarlierWrites();
        if (isFailing)
        {
            // Only a flush shows whether the disk works again.
            Saved.GetAwaiter().GetResult();
            Recover();
        }

        saving!.Committed(isPlay);
    }

    /// <summary>To be called when something is told that was written earlier: it may not be on the disk yet. See <see cref="Saved"/>.</summary>
    public void IncludeEarlierWrites() => Saved = flush!.Last;

    /// <summary>
    /// Opens the file again after a disk error, because SQLite would not notice that the disk works again. Returns true if it did. The disk may have
    /// lost what was saved last, so all players must then be loaded again.
    /// </summary>
    public bool TryReopen()
    {
        if (!mustReopen)
            return false;
        Close();
        try
        {
            Open();
            // Fails while the disk is away. Reading would not, because the system still knows the content.
            Connection.SavedHashes = Connection.SavedHashes!;
            Connection.Run(LeaveFlushes);
            saving!.Committed(isPlay: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
        {
            // The next request tries again.
            Close();
            return false;
        }

        mustReopen = false;
        // Not only at the next change, because nobody can play while the game shows the failure.
        Recover();
        return true;
    }

    /// <summary>Does work with players, and reports it if the disk fails.</summary>
    /// <exception cref="StorageException">The disk has failed.</exception>
    public T Run<T>(Func<T> work)
    {
        Saved = Task.CompletedTask;
        return ReportErrors(work);
    }

    /// <summary>To be called when the last player has left, because nobody may come for weeks.</summary>
    public void Save() => saving?.Begin();

    public void Dispose()
    {
        var isSaved = saving?.TryFinish() ?? false;
        Close();
        // Else the next start goes on with it, as after a kill.
        if (isSaved)
            files.DeleteOpen(open);
        files.Dispose();
    }

    private void Open()
    {
        StoreFlush.Repair(open + "-wal");
        connection = new StoreConnection(open);
        // Without this log, nobody could play while the file is read.
        if (connection.Scalar("PRAGMA journal_mode = WAL") is not "wal")
            throw new StorageException(new(StorageEventKind.DiskFull, Path.GetDirectoryName(open)!));
        // It creates the log when it reads.
        connection.Scalar("SELECT 1 FROM sqlite_schema");
        saving = new StoreSaving(files, new StoreConnection(open), clock, log);
        flush = new StoreFlush(open + "-wal", flushToDisk, FlushFailed);
    }

    private void Close()
    {
        saving?.Dispose();
        flush?.Dispose();
        connection?.Dispose();
        (saving, flush, connection) = (null, null, null);
    }

    private T ReportErrors<T>(Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception e)
        {
            connection?.TryRun("ROLLBACK");
            if (e is not SqliteException || StorageException.From(e, open) is not { } refused)
                throw;
            Fail(refused);
            throw refused;
        }
    }

    /// <summary>Reports that saving works again after <see cref="Fail"/>.</summary>
    private void Recover()
    {
        if (Interlocked.Exchange(ref isFailing, false))
            report(new(StorageEventKind.Writable, Path.GetDirectoryName(open)!));
    }

    private void Fail(StorageException refused)
    {
        if (refused.Cause.Kind != StorageEventKind.DiskFull)
            mustReopen = true;
        else
            // The log takes more space than its content needs in the file.
            connection?.TryRun("PRAGMA wal_checkpoint(TRUNCATE)");
        Report(refused);
    }

    /// <summary>Called on another thread.</summary>
    private StorageException FlushFailed(Exception error)
    {
        mustReopen = true;
        var kind = StorageEvent.IsDiskFull(error) ? StorageEventKind.DiskFull : StorageEventKind.NotWritable;
        var refused = new StorageException(new(kind, Path.GetDirectoryName(open)!), error);
        Report(refused);
        return refused;
    }

    private void Report(StorageException refused)
    {
        if (!Interlocked.Exchange(ref isFailing, true))
            report(refused.Cause);
    }
}
