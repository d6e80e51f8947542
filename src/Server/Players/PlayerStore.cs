using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// The player database. All changes of a request are saved in one transaction together with its response, and are on the disk before the client hears
/// of them. The server plays in an open file of its own, from which <see cref="StoreSaving"/> writes <c>players.db</c>. Used by one thread at a time.
/// </summary>
internal sealed partial class PlayerStore : IDisposable
{
    private readonly Action<StorageEvent> report;
    private readonly Action<string> log;
    private readonly TimeProvider clock;
    private readonly StoreFiles files;
    private readonly string open;
    private StoreConnection? connection;
    private StoreSaving? saving;
    private bool isFailing;
    private bool mustReopen;

    /// <param name="report">Called when writing starts to fail, and when it works again.</param>
    /// <exception cref="IOException">Another server uses the players, or the disk refuses.</exception>
    public PlayerStore(string path, Action<StorageEvent> report, Action<string> log, TimeProvider? clock = null)
    {
        this.report = report;
        this.log = log;
        this.clock = clock ??= TimeProvider.System;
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

    private StoreConnection Connection => connection ?? throw new StorageException(new(StorageEventKind.NotWritable, Path.GetDirectoryName(open)!));

    /// <summary>Runs <paramref name="work"/> in a transaction.</summary>
    /// <param name="isPlay">Whether it changes more than responses. See <see cref="StoreSaving.Committed"/>.</param>
    /// <exception cref="StorageException">The disk refused the write.</exception>
    public void Transact(Action work, bool isPlay = true)
    {
        Run(() =>
        {
            Connection.Run("BEGIN IMMEDIATE");
            work();
            Connection.Run("COMMIT");
            return true;
        });
        Recover();
        saving!.Committed(isPlay);
    }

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
        connection = new StoreConnection(open);
        // SQLite flushes this log at each commit. Without it, nobody could play while the file is read.
        if (connection.Scalar("PRAGMA journal_mode = WAL") is not "wal")
            throw new StorageException(new(StorageEventKind.DiskFull, Path.GetDirectoryName(open)!));
        saving = new StoreSaving(files, new StoreConnection(open), clock, log);
    }

    private void Close()
    {
        saving?.Dispose();
        connection?.Dispose();
        (saving, connection) = (null, null);
    }

    /// <summary>Reports that saving works again after <see cref="Fail"/>.</summary>
    private void Recover()
    {
        if (isFailing)
            report(new(StorageEventKind.Writable, Path.GetDirectoryName(open)!));
        isFailing = false;
    }

    private void Fail(StorageException refused)
    {
        if (refused.Cause.Kind != StorageEventKind.DiskFull)
            mustReopen = true;
        else
            // The log takes more space than its content needs in the file.
            connection?.TryRun("PRAGMA wal_checkpoint(TRUNCATE)");
        if (!isFailing)
            report(refused.Cause);
        isFailing = true;
    }
}
