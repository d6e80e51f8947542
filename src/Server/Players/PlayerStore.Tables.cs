using System.Data;
using System.Globalization;
using System.Text;
using Microsoft.Data.Sqlite;

namespace MorvaneWorld.Server.Players;

/// <summary>The tables of the database, with what is read and written there.</summary>
internal sealed partial class PlayerStore
{
    public const string SecretsTable = "CREATE TABLE secrets (name TEXT PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID";

    /// <summary>Schema migrations. An older file runs the missing ones; released migrations must never change.</summary>
    internal static readonly string[] Versions =
    [
        $"""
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
        {SecretsTable};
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

    private long lastAnswer;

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

    private void Migrate()
    {
        var version = (int)(long)file.Scalar("PRAGMA user_version")!;
        if (version > Versions.Length)
            throw new IOException($"The players in {file.Path} were saved by a newer version of this server.");
        RequireOwnSchema(file.Connection, version);
        for (; version < Versions.Length; version++)
            file.Run($"BEGIN IMMEDIATE; {Versions[version]} PRAGMA user_version = {version + 1}; COMMIT;");
    }

    /// <summary>
    /// SQLite would run what else is in the file. If somebody else has packed it, a trigger, a view or an expression could run forever, and a link
    /// could lead to the database of another program.
    /// </summary>
    /// <param name="version">By default the latest.</param>
    /// <exception cref="OtherSchemaException">It has other tables, indexes, triggers or views than the migrations create.</exception>
    public static void RequireOwnSchema(SqliteConnection connection, int? version = null)
    {
        using var own = new SqliteConnection("Data Source=:memory:");
        own.Open();
        var others = ReadSchema(own, string.Concat(Versions.Take(version ?? Versions.Length)));
        others.SymmetricExceptWith(ReadSchema(connection));
        if (others.Count > 0)
            throw new OtherSchemaException(connection.DataSource, others.Select(static other => other.Name));
    }

    private static HashSet<(string Name, string Definition)> ReadSchema(SqliteConnection connection, string migrations = "")
    {
        // Without spaces, so that a migration can be indented differently one day, and without the statistics of other programs.
        const string schema = """
            SELECT json_quote(substr(name, 1, 40)), replace(replace(sql, ' ', ''), char(10), '') FROM sqlite_schema
            WHERE sql NOT IN ('CREATE TABLE sqlite_stat1(tbl,idx,stat)', 'CREATE TABLE sqlite_stat4(tbl,idx,neq,nlt,ndlt,sample)')
            """;
        using var command = new SqliteCommand(migrations + schema, connection);
        using var rows = command.ExecuteReader();
        return [.. rows.Cast<IDataRecord>().Select(static row => (row.GetString(0), row.GetString(1)))];
    }
}
