using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// The player database. All changes of a request are saved in one transaction together with its response, so that everything the client was
/// told survives a crash. Keeps a backup for <see cref="StoreRecovery"/>. Used by one thread at a time.
/// </summary>
internal sealed class PlayerStore : IDisposable
{
    /// <summary>Schema migrations. An older file runs the missing ones; released migrations must never change.</summary>
    private static readonly string[] Versions =
    [
        """
        CREATE TABLE players (id INTEGER PRIMARY KEY, created INTEGER NOT NULL);
        CREATE TABLE keys (
            kind INTEGER NOT NULL, hash BLOB NOT NULL, player INTEGER NOT NULL REFERENCES players (id) ON DELETE CASCADE,
            PRIMARY KEY (kind, hash)) WITHOUT ROWID;
        CREATE INDEX keys_by_player ON keys (player);
        CREATE TABLE parts (
            player INTEGER NOT NULL REFERENCES players (id) ON DELETE CASCADE, name TEXT NOT NULL, data BLOB NOT NULL,
            PRIMARY KEY (player, name)) WITHOUT ROWID;
        CREATE TABLE answers (
            player INTEGER NOT NULL REFERENCES players (id) ON DELETE CASCADE, request INTEGER NOT NULL, frames BLOB NOT NULL,
            PRIMARY KEY (player, request)) WITHOUT ROWID;
        CREATE TABLE secrets (name TEXT PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID;
        """,
        // New players now start with 250 instead of 100 places, and each larger bag adds 25 instead of 10. Existing players get the same.
        """
        UPDATE parts SET data = CAST(json_set(CAST(data AS TEXT), '$.Size',
            250 + (json_extract(CAST(data AS TEXT), '$.Size') - 100) / 10 * 25) AS BLOB)
        WHERE name = 'Bag' AND json_valid(CAST(data AS TEXT));
        """,
        // Seconds since 1970. The age of older responses is unknown, so they count as new.
        """
        ALTER TABLE answers ADD COLUMN created INTEGER NOT NULL DEFAULT 0;
        UPDATE answers SET created = CAST(strftime('%s', 'now') AS INTEGER);
        """,
        // Responses are numbered instead of dated. Those that were acknowledged go, and those to requests that only fetch data: no game repeats
        // them after an update, and they took most of the space. They are found by the method's number in the header.
        """
        DELETE FROM answers WHERE created < 0 OR substr(frames, 20, 4)
            IN (X'00000028', X'00000043', X'00000058', X'00000066', X'0000006E', X'00000073');
        ALTER TABLE answers RENAME COLUMN created TO position;
        """,
    ];

    private const int Busy = 5;
    private const int ReadOnly = 8;
    private const int Full = 13;

    private readonly string file;
    private readonly Action<StorageEvent> report;
    private readonly SqliteConnection connection;

    /// <summary>By their texts. Creating them anew for each request would take longer than running them.</summary>
    private readonly Dictionary<string, SqliteCommand> commands = [];

    private readonly StoreLog writeAheadLog;
    private readonly StoreCopies copies;
    private readonly StoreBackup backup;
    private bool isFailing;
    private bool hasDeletedPlayers;
    private long lastAnswer;

    /// <summary>SQLite opens a file that it may not write as read-only, and never writes it unless it is opened again.</summary>
    private bool mustReopen;

    /// <param name="report">Called when writing starts to fail, and when it works again.</param>
    /// <param name="freeSpace">See <see cref="StoreCopies"/>.</param>
    /// <exception cref="InvalidDataException">The content of the file is damaged.</exception>
    public PlayerStore(
        string file, Action<StorageEvent> report, Action<string> log, TimeProvider? clock = null, Func<long>? freeSpace = null)
    {
        clock ??= TimeProvider.System;
        copies = new StoreCopies(file, clock, log, freeSpace);
        this.file = file;
        this.report = report;
        connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = file,
            Pooling = false,
            DefaultTimeout = 2,
            ForeignKeys = true,
        }.ToString());
        try
        {
            MakeRoomFor(Open);
            copies.DeleteUnfinished();
            MakeRoomFor(Migrate);
            CheckIntegrity();
            lastAnswer = (long)Scalar("SELECT ifnull(max(position), 0) FROM answers")!;
            MakeRoomFor(() => ReceiptKey = Keep("receipts", () => RandomNumberGenerator.GetBytes(32)));
        }
        catch (SqliteException e) when (e.SqliteErrorCode == Busy)
        {
            connection.Dispose();
            throw new IOException($"The players in {file} are in use by another server.", e);
        }
        catch (Exception e)
        {
            connection.Dispose();
            if (StorageException.From(e, file) is { } refused)
                throw refused;
            throw;
        }

        writeAheadLog = new StoreLog(() => LogSize, FlushLog, TryCheckpoint);
        backup = new StoreBackup(file, copies, TryCheckpoint, clock, log);
    }

    /// <summary>Signs the receipts of the simulated store.</summary>
    public byte[] ReceiptKey { get; private set; } = [];

    /// <summary>Runs <paramref name="work"/> in a transaction.</summary>
    /// <exception cref="StorageException">The disk refused the write.</exception>
    public void Transact(Action work)
    {
        try
        {
            if (mustReopen)
                Open();
            mustReopen = false;
            Run("BEGIN IMMEDIATE");
            work();
            Run("COMMIT");
        }
        catch (Exception e)
        {
            RollBack();
            mustReopen |= e is SqliteException { SqliteExtendedErrorCode: ReadOnly };
            if (StorageException.From(e, file) is not { } refused)
                throw;
            if (!isFailing)
                report(refused.Cause);
            // The log uses its space again once it is written into the database. Old copies are deleted only if that was not enough.
            if (refused.Cause.Kind == StorageEventKind.DiskFull && (isFailing || !TryReuseLog()) && copies.TryMakeRoomForPlayers())
                TryReuseLog();
            isFailing = true;
            throw refused;
        }

        if (isFailing)
            report(new(StorageEventKind.Writable, Path.GetDirectoryName(file)!));
        isFailing = false;
        writeAheadLog.Committed();
        backup.Committed();
    }

    public void Create(long player, long now) => Run("INSERT INTO players VALUES ($id, $now)", ("$id", player), ("$now", now));

    public bool Exists(long player) => FindCreation(player) is not null;

    /// <summary>When the player was created, in Unix seconds. Null if there is none.</summary>
    public long? FindCreation(long player) => (long?)Scalar("SELECT created FROM players WHERE id = $id", ("$id", player));

    public long CountPlayers() => (long)Scalar("SELECT count(*) FROM players")!;

    /// <summary>Deletes the player with all of their data.</summary>
    public void Delete(long player)
    {
        // Backups would contain what is not overwritten.
        Run("PRAGMA secure_delete = ON; DELETE FROM players WHERE id = $id; PRAGMA secure_delete = OFF", ("$id", player));
        hasDeletedPlayers = true;
    }

    public long? FindKey(KeyKind kind, byte[] hash) =>
        (long?)Scalar("SELECT player FROM keys WHERE kind = $kind AND hash = $hash", ("$kind", (int)kind), ("$hash", hash));

    public void AddKey(KeyKind kind, byte[] hash, long player) =>
        Run("INSERT INTO keys VALUES ($kind, $hash, $player)", ("$kind", (int)kind), ("$hash", hash), ("$player", player));

    /// <summary>Finds a player by a key and deletes the key.</summary>
    public long? TakeKey(KeyKind kind, byte[] hash) =>
        (long?)Scalar("DELETE FROM keys WHERE kind = $kind AND hash = $hash RETURNING player", ("$kind", (int)kind), ("$hash", hash));

    public Dictionary<string, byte[]> LoadParts(long player)
    {
        var parts = new Dictionary<string, byte[]>();
        using var rows = Command("SELECT name, data FROM parts WHERE player = $player", ("$player", player)).ExecuteReader();
        while (rows.Read())
            parts[rows.GetString(0)] = (byte[])rows[1];
        return parts;
    }

    public void SavePart(long player, string name, byte[] data) => Run(
        "INSERT INTO parts VALUES ($player, $name, $data) ON CONFLICT DO UPDATE SET data = excluded.data",
        ("$player", player), ("$name", name), ("$data", data));

    /// <summary>The requests whose responses are stored, the oldest first.</summary>
    public List<(long Request, int Length)> AnsweredRequests(long player)
    {
        var requests = new List<(long, int)>();
        using var rows = Command("SELECT request, length(frames) FROM answers WHERE player = $player ORDER BY position", ("$player", player))
            .ExecuteReader();
        while (rows.Read())
            requests.Add((rows.GetInt64(0), rows.GetInt32(1)));
        return requests;
    }

    public void SaveAnswer(long player, long request, byte[] frames) => Run(
        "INSERT INTO answers VALUES ($player, $request, $frames, $position)",
        ("$player", player), ("$request", request), ("$frames", frames), ("$position", ++lastAnswer));

    public byte[]? FindAnswer(long player, long request) =>
        (byte[]?)Scalar("SELECT frames FROM answers WHERE player = $player AND request = $request", ("$player", player), ("$request", request));

    public void DeleteAnswers(long player, IEnumerable<long> requests)
    {
        foreach (var request in requests)
            Run("DELETE FROM answers WHERE player = $player AND request = $request", ("$player", player), ("$request", request));
    }

    /// <summary>Returns a value that this world has kept since it was first needed, such as a key.</summary>
    public byte[] Keep(string name, Func<byte[]> create)
    {
        if (Scalar("SELECT value FROM secrets WHERE name = $name", ("$name", name)) is byte[] kept)
            return kept;
        var value = create();
        Run("INSERT INTO secrets VALUES ($name, $value)", ("$name", name), ("$value", value));
        return value;
    }

    /// <summary>How far the game's clock is ahead of the computer's.</summary>
    public TimeSpan ClockOffset
    {
        get => new(Scalar("SELECT CAST(value AS TEXT) FROM secrets WHERE name = 'clock offset'") is string ticks
            ? long.Parse(ticks, CultureInfo.InvariantCulture)
            : 0);
        set => Transact(() => Run(
            "INSERT OR REPLACE INTO secrets VALUES ('clock offset', $ticks)",
            ("$ticks", Encoding.ASCII.GetBytes(value.Ticks.ToString(CultureInfo.InvariantCulture)))));
    }

    /// <summary>
    /// Writes the log into the database file. Returns false if a part is left, or if the file is being copied. Waits for the copy if the log has
    /// grown too much meanwhile.
    /// </summary>
    public bool TryCheckpoint()
    {
        if (LogSize > 2 * Limits.DatabaseLog)
            backup.Wait();
        if (backup.IsRunning)
            return false;
        using var result = Command("PRAGMA wal_checkpoint(PASSIVE)").ExecuteReader();
        return result.Read() && result.GetInt64(1) == result.GetInt64(2);
    }

    public void Dispose()
    {
        writeAheadLog.Dispose();
        if (hasDeletedPlayers)
            ClearFreeSpace();
        backup.Finish();
        connection.Dispose();
        backup.Dispose();
    }

    private long LogSize => new FileInfo(file + "-wal") is { Exists: true, Length: var size } ? size : 0;

    /// <summary>Earlier states of deleted players can still be read there. Overwriting these at once would slow down all changes.</summary>
    private void ClearFreeSpace()
    {
        try
        {
            Run("VACUUM");
            backup.Committed();
        }
        catch (SqliteException)
        {
            // The disk is full or failing.
        }
    }

    private bool TryReuseLog()
    {
        try
        {
            return TryCheckpoint();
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
            catch (SqliteException e) when (e.SqliteErrorCode == Full && copies.TryMakeRoomForPlayers())
            {
                RollBack();
            }
        }
    }

    /// <summary>After a disk error SQLite may have rolled back already. A second rollback would throw and hide the cause.</summary>
    private void RollBack()
    {
        if (connection.Handle is { } open && SQLitePCL.raw.sqlite3_get_autocommit(open) == 0)
            Run("ROLLBACK");
    }

    /// <summary>Can be repeated after a failure. SQLite would otherwise take its log for open, and write without one.</summary>
    private void Open()
    {
        connection.Close();
        commands.Clear();
        // SQLite gives its log the same rights.
        if (!File.Exists(file))
            PrivateFolder.CreateFile(file).Dispose();
        connection.Open();
        // Exclusive, because players are also cached in memory. A second server on the same file is refused.
        // The log keeps its file, because writing into an existing one is faster.
        Run("PRAGMA locking_mode = EXCLUSIVE; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 0;"
            + $"PRAGMA journal_size_limit = {Limits.DatabaseLog};");
        using var result = Command("PRAGMA journal_mode = WAL").ExecuteReader();
        while (result.Read())
        {
            // A full disk is reported only after the result.
        }
    }

    private void CheckIntegrity()
    {
        if (Scalar("PRAGMA quick_check(1)") is string verdict and not "ok")
            throw new InvalidDataException(verdict);
        if (Scalar("SELECT name || ' of player ' || player FROM parts WHERE NOT json_valid(CAST(data AS TEXT))") is string part)
            throw new InvalidDataException($"The part {part} cannot be read.");
    }

    private void FlushLog()
    {
        try
        {
            using var log = File.OpenHandle(file + "-wal", FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(log);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Harmless: the checkpoint flushes the log itself.
        }
    }

    private void Migrate()
    {
        var version = (int)(long)Scalar("PRAGMA user_version")!;
        if (version > Versions.Length)
            throw new IOException($"The players in {file} were saved by a newer version of this server.");
        for (; version < Versions.Length; version++)
            Run($"BEGIN IMMEDIATE; {Versions[version]} PRAGMA user_version = {version + 1}; COMMIT;");
    }

    private void Run(string text, params (string Name, object Value)[] parameters) => Command(text, parameters).ExecuteNonQuery();

    private object? Scalar(string text, params (string Name, object Value)[] parameters) => Command(text, parameters).ExecuteScalar();

    private SqliteCommand Command(string text, params (string Name, object Value)[] parameters)
    {
        if (!commands.TryGetValue(text, out var command))
        {
            commands[text] = command = connection.CreateCommand();
            command.CommandText = text;
        }

        command.Parameters.Clear();
        foreach (var (name, value) in parameters)
            command.Parameters.AddWithValue(name, value);
        return command;
    }
}
