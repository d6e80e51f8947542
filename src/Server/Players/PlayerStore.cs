using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;
using SQLitePCL;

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
        // them after an update, and they took most of the space. They are found by the method's number in the header: GetLocationsByCell,
        // GetWeather, LoadCells, GetFriends, GetFriendsNotifications and GetInitialPlayerData.
        """
        DELETE FROM answers WHERE created < 0 OR substr(frames, 20, 4)
            IN (X'00000028', X'00000043', X'00000058', X'00000066', X'0000006E', X'00000073');
        ALTER TABLE answers RENAME COLUMN created TO position;
        """,
    ];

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
    private long lastAnswer;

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
            Load();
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
        backup = new StoreBackup(file, copies, TryCheckpoint, clock, log);
        replacement = new StoreReplacement(file, copies, log);
        lastLook = clock.GetTimestamp();
        ClearTracesOfDeleted();
    }

    public static IOException InUse(string path, Exception cause) => new($"The players in {path} are in use by another server.", cause);

    /// <summary>Signs the receipts of the simulated store.</summary>
    public byte[] ReceiptKey { get; private set; } = [];

    /// <summary>Runs <paramref name="work"/> in a transaction.</summary>
    /// <exception cref="StorageException">The disk refused the write.</exception>
    public void Transact(Action work)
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

        if (isFailing)
            report(new(StorageEventKind.Writable, Path.GetDirectoryName(file.Path)!));
        isFailing = false;
        writeAheadLog.Committed();
        backup.Committed();
    }

    public void Create(long player, long now) => file.Run("INSERT INTO players VALUES ($id, $now)", ("$id", player), ("$now", now));

    public bool Exists(long player) => FindCreation(player) is not null;

    /// <summary>When the player was created, in Unix seconds. Null if there is none.</summary>
    public long? FindCreation(long player) => (long?)file.Scalar("SELECT created FROM players WHERE id = $id", ("$id", player));

    public long CountPlayers() => (long)file.Scalar("SELECT count(*) FROM players")!;

    /// <summary>Deletes the player with all of their data.</summary>
    public void Delete(long player)
    {
        // Backups would contain what is not overwritten. One by one, because errors behind a statement that returns a row are ignored.
        file.Run("PRAGMA secure_delete = ON");
        file.Run("DELETE FROM players WHERE id = $id", ("$id", player));
        file.Run("PRAGMA secure_delete = OFF");
        Keep(TracesOfDeleted, () => [1]);
    }

    public long? FindKey(KeyKind kind, byte[] hash) =>
        (long?)file.Scalar("SELECT player FROM keys WHERE kind = $kind AND hash = $hash", ("$kind", (int)kind), ("$hash", hash));

    public void AddKey(KeyKind kind, byte[] hash, long player) =>
        file.Run("INSERT INTO keys VALUES ($kind, $hash, $player)", ("$kind", (int)kind), ("$hash", hash), ("$player", player));

    /// <summary>Finds a player by a key and deletes the key.</summary>
    public long? TakeKey(KeyKind kind, byte[] hash) =>
        (long?)file.Scalar("DELETE FROM keys WHERE kind = $kind AND hash = $hash RETURNING player", ("$kind", (int)kind), ("$hash", hash));

    public Dictionary<string, byte[]> LoadParts(long player)
    {
        var parts = new Dictionary<string, byte[]>();
        using var rows = file.Command("SELECT name, data FROM parts WHERE player = $player", ("$player", player)).ExecuteReader();
        while (rows.Read())
            parts[rows.GetString(0)] = (byte[])rows[1];
        return parts;
    }

    public void SavePart(long player, string name, byte[] data) => file.Run(
        "INSERT INTO parts VALUES ($player, $name, $data) ON CONFLICT DO UPDATE SET data = excluded.data",
        ("$player", player), ("$name", name), ("$data", data));

    /// <summary>The requests whose responses are stored, the oldest first.</summary>
    public List<(long Request, int Length)> AnsweredRequests(long player)
    {
        var requests = new List<(long, int)>();
        using var rows = file.Command("SELECT request, length(frames) FROM answers WHERE player = $player ORDER BY position", ("$player", player))
            .ExecuteReader();
        while (rows.Read())
            requests.Add((rows.GetInt64(0), rows.GetInt32(1)));
        return requests;
    }

    public void SaveAnswer(long player, long request, byte[] frames) => file.Run(
        "INSERT INTO answers VALUES ($player, $request, $frames, $position)",
        ("$player", player), ("$request", request), ("$frames", frames), ("$position", ++lastAnswer));

    public byte[]? FindAnswer(long player, long request) =>
        (byte[]?)file.Scalar("SELECT frames FROM answers WHERE player = $player AND request = $request", ("$player", player), ("$request", request));

    public void DeleteAnswers(long player, IEnumerable<long> requests)
    {
        foreach (var request in requests)
            file.Run("DELETE FROM answers WHERE player = $player AND request = $request", ("$player", player), ("$request", request));
    }

    /// <summary>Returns a value that this world has kept since it was first needed, such as a key.</summary>
    public byte[] Keep(string name, Func<byte[]> create)
    {
        if (file.Scalar("SELECT value FROM secrets WHERE name = $name", ("$name", name)) is byte[] kept)
            return kept;
        var value = create();
        file.Run("INSERT INTO secrets VALUES ($name, $value)", ("$name", name), ("$value", value));
        return value;
    }

    /// <summary>How far the game's clock is ahead of the computer's.</summary>
    public TimeSpan ClockOffset
    {
        get => new(file.Scalar("SELECT CAST(value AS TEXT) FROM secrets WHERE name = 'clock offset'") is string ticks
            ? long.Parse(ticks, CultureInfo.InvariantCulture)
            : 0);
        set => Transact(() => file.Run(
            "INSERT OR REPLACE INTO secrets VALUES ('clock offset', $ticks)",
            ("$ticks", Encoding.ASCII.GetBytes(value.Ticks.ToString(CultureInfo.InvariantCulture)))));
    }

    /// <summary>See <see cref="Players.OwnDevice"/>. Null in a world for friends, and in one of an earlier version.</summary>
    public string? OwnDevice
    {
        get => file.Scalar("SELECT CAST(value AS TEXT) FROM secrets WHERE name = 'own device'") as string;
        set => file.Run("INSERT OR REPLACE INTO secrets VALUES ('own device', $id)", ("$id", Encoding.ASCII.GetBytes(value!)));
    }

    /// <summary>If there is only one player, and they are a guest, they belong to this device from now on.</summary>
    public void GiveOnlyGuest(byte[] device) => file.Run(
        """
        UPDATE OR REPLACE keys SET hash = $hash
        WHERE (SELECT count(*) FROM players) = 1 AND NOT EXISTS (SELECT 1 FROM keys WHERE kind <> $kind)
        """,
        ("$hash", device), ("$kind", (int)KeyKind.Device));

    /// <summary>
    /// Opens the file again after a disk error, because SQLite would not notice that the disk works again, and if another program has replaced
    /// it. Returns true if it did. The disk may have lost what was saved last, so all players must then be loaded again.
    /// </summary>
    public bool TryReopen()
    {
        if (!mustReopen && clock.GetElapsedTime(lastLook) > TimeBetweenLooks && !backup.IsRunning)
        {
            lastLook = clock.GetTimestamp();
            mustReopen = replacement.TryUndo();
        }

        if (!mustReopen)
            return false;
        try
        {
            backup.Wait();
            using var start = StoreRecovery.BeginStart(file.Path);
            var world = ReceiptKey;
            replacement.Forget();
            Load();
            // Fails again while the disk is away. Reading would not, because the system still knows the content.
            MakeRoomFor(() => file.TryCheckpoint());
            mustReopen = !ReceiptKey.SequenceEqual(world);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException or SqliteException)
        {
            // The next request tries again.
        }

        if (mustReopen)
            file.Abandon();
        return !mustReopen;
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

    public void Dispose()
    {
        writeAheadLog.Dispose();
        backup.Wait();
        if (mustReopen)
        {
            file.Abandon();
        }
        else
        {
            ClearTracesOfDeleted();
            backup.Finish();
            replacement.TryUndo();
        }

        file.Dispose();
        replacement.Dispose();
    }

    /// <summary>Reads the state of the file, as at each start.</summary>
    private void Load()
    {
        MakeRoomFor(file.Open);
        copies.DeleteUnfinished();
        copies.RenameDated();
        MakeRoomFor(Migrate);
        CheckIntegrity();
        lastAnswer = (long)file.Scalar("SELECT ifnull(max(position), 0) FROM answers")!;
        MakeRoomFor(() => ReceiptKey = Keep("receipts", () => RandomNumberGenerator.GetBytes(32)));
    }

    /// <summary>
    /// Earlier states of deleted players can still be read in the free space of the file. Overwriting these at once would slow down all changes,
    /// so it is done at the end, or at the next start. Call it only while no backup is running.
    /// </summary>
    private void ClearTracesOfDeleted()
    {
        try
        {
            if (file.Scalar("SELECT 1 FROM secrets WHERE name = $name", ("$name", TracesOfDeleted)) is null)
                return;
            file.Run("VACUUM");
            file.Run("DELETE FROM secrets WHERE name = $name", ("$name", TracesOfDeleted));
        }
        catch (SqliteException)
        {
            // The disk is full or failing.
        }

        // The log has become as large as the database. Its space is needed for the next backup.
        TryReuseLog(truncates: true);
        backup.Committed();
    }

    private void Fail(StorageException refused)
    {
        mustReopen |= refused.Cause.Kind != StorageEventKind.DiskFull;
        if (!isFailing)
            report(refused.Cause);
        // The log uses its space again once it is written into the database. Old copies are deleted only if that was not enough.
        if (refused.Cause.Kind == StorageEventKind.DiskFull && (isFailing || !TryReuseLog()) && copies.TryMakeRoomForPlayers())
            TryReuseLog();
        isFailing = true;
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

    private void CheckIntegrity()
    {
        if (file.Scalar("PRAGMA quick_check(1)") is string verdict and not "ok")
            throw new InvalidDataException(verdict);
        if (file.Scalar("SELECT name || ' of player ' || player FROM parts WHERE NOT json_valid(CAST(data AS TEXT))") is string part)
            throw new InvalidDataException($"The part {part} cannot be read.");
    }

    private void Migrate()
    {
        var version = (int)(long)file.Scalar("PRAGMA user_version")!;
        if (version > Versions.Length)
            throw new IOException($"The players in {file.Path} were saved by a newer version of this server.");
        for (; version < Versions.Length; version++)
            file.Run($"BEGIN IMMEDIATE; {Versions[version]} PRAGMA user_version = {version + 1}; COMMIT;");
    }
}
