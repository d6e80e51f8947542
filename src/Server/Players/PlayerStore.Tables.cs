using System.Globalization;
using System.Text;

namespace MorvaneWorld.Server.Players;

/// <summary>The tables of the database, with what is read and written there.</summary>
internal sealed partial class PlayerStore
{
    /// <summary>Schema migrations. An older file runs the missing ones; released migrations must never change.</summary>
    internal static readonly string[] Versions =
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

    private long lastAnswer;

    public void Create(long player, long now) => Connection.Run("INSERT INTO players VALUES ($id, $now)", ("$id", player), ("$now", now));

    public bool Exists(long player) => Connection.Scalar("SELECT 1 FROM players WHERE id = $id", ("$id", player)) is not null;

    public long CountPlayers() => (long)Connection.Scalar("SELECT count(*) FROM players")!;

    /// <summary>Whether a player has signed in.</summary>
    public bool HasAccounts => Connection.Scalar("SELECT 1 FROM keys WHERE kind = $kind LIMIT 1", ("$kind", (int)KeyKind.Account)) is not null;

    /// <summary>Deletes the player with all of their data. The next time that the file is saved, nothing is left of them there.</summary>
    public void Delete(long player) => Connection.Run("DELETE FROM players WHERE id = $id", ("$id", player));

    public long? FindKey(KeyKind kind, byte[] hash) =>
        (long?)Connection.Scalar("SELECT player FROM keys WHERE kind = $kind AND hash = $hash", ("$kind", (int)kind), ("$hash", hash));

    public void AddKey(KeyKind kind, byte[] hash, long player) =>
        Connection.Run("INSERT INTO keys VALUES ($kind, $hash, $player)", ("$kind", (int)kind), ("$hash", hash), ("$player", player));

    /// <summary>Finds a player by a key and deletes the key.</summary>
    public long? TakeKey(KeyKind kind, byte[] hash) =>
        (long?)Connection.Scalar("DELETE FROM keys WHERE kind = $kind AND hash = $hash RETURNING player", ("$kind", (int)kind), ("$hash", hash));

    public Dictionary<string, byte[]> LoadParts(long player)
    {
        var parts = new Dictionary<string, byte[]>();
        using var rows = Connection.Command("SELECT name, data FROM parts WHERE player = $player", ("$player", player)).ExecuteReader();
        while (rows.Read())
            parts[rows.GetString(0)] = (byte[])rows[1];
        return parts;
    }

    public void SavePart(long player, string name, byte[] data) => Connection.Run(
        "INSERT INTO parts VALUES ($player, $name, $data) ON CONFLICT DO UPDATE SET data = excluded.data",
        ("$player", player), ("$name", name), ("$data", data));

    /// <summary>The requests whose responses are stored, the oldest first.</summary>
    public List<(long Request, int Length)> AnsweredRequests(long player)
    {
        var requests = new List<(long, int)>();
        using var rows = Connection.Command("SELECT request, length(frames) FROM answers WHERE player = $player ORDER BY position", ("$player", player))
            .ExecuteReader();
        while (rows.Read())
            requests.Add((rows.GetInt64(0), rows.GetInt32(1)));
        return requests;
    }

    public void SaveAnswer(long player, long request, byte[] frames) => Connection.Run(
        "INSERT INTO answers VALUES ($player, $request, $frames, $position)",
        ("$player", player), ("$request", request), ("$frames", frames), ("$position", ++lastAnswer));

    public byte[]? FindAnswer(long player, long request)
    {
        const string find = "SELECT frames FROM answers WHERE player = $player AND request = $request";
        var frames = (byte[]?)Connection.Scalar(find, ("$player", player), ("$request", request));
        IncludeEarlierWrites();
        return frames;
    }

    public void DeleteAnswers(long player, IEnumerable<long> requests)
    {
        foreach (var request in requests)
            Connection.Run("DELETE FROM answers WHERE player = $player AND request = $request", ("$player", player), ("$request", request));
    }

    /// <summary>Returns a value that this world has kept since it was first needed, such as a key.</summary>
    public byte[] Keep(string name, Func<byte[]> create)
    {
        if (Connection.Scalar("SELECT value FROM secrets WHERE name = $name", ("$name", name)) is byte[] kept)
            return kept;
        var value = create();
        Transact(() => Connection.Run("INSERT INTO secrets VALUES ($name, $value)", ("$name", name), ("$value", value)), isPlay: false);
        return value;
    }

    /// <summary>How far the game's clock is ahead of the computer's.</summary>
    public TimeSpan ClockOffset
    {
        get => new(Connection.Scalar("SELECT CAST(value AS TEXT) FROM secrets WHERE name = 'clock offset'") is string ticks
            ? long.Parse(ticks, CultureInfo.InvariantCulture)
            : 0);
        set => Transact(() => Connection.Run(
            "INSERT OR REPLACE INTO secrets VALUES ('clock offset', $ticks)",
            ("$ticks", Encoding.ASCII.GetBytes(value.Ticks.ToString(CultureInfo.InvariantCulture)))));
    }

    /// <summary>Whether the world has the streets of a map file, which a copy of the players does not contain. See <see cref="MapChoice"/>.</summary>
    public bool HasMapFile
    {
        get => Connection.Scalar("SELECT 1 FROM secrets WHERE name = 'map file'") is not null;
        set => Transact(() => Connection.Run(
            value ? "INSERT OR IGNORE INTO secrets VALUES ('map file', x'')" : "DELETE FROM secrets WHERE name = 'map file'"));
    }

    /// <summary>See <see cref="Players.OwnDevice"/>. Null in a world for friends.</summary>
    public string? OwnDevice
    {
        get => Connection.Scalar("SELECT CAST(value AS TEXT) FROM secrets WHERE name = 'own device'") as string;
        set => Connection.Run("INSERT OR REPLACE INTO secrets VALUES ('own device', $id)", ("$id", Encoding.ASCII.GetBytes(value!)));
    }

    /// <exception cref="IOException">A newer version has saved them.</exception>
    public static void Migrate(StoreConnection players, string path)
    {
        var version = (int)(long)players.Scalar("PRAGMA user_version")!;
        if (version > Versions.Length)
            throw new IOException($"The players in {path} were saved by a newer version of this server.");
        for (; version < Versions.Length; version++)
            players.Run($"BEGIN IMMEDIATE; {Versions[version]} PRAGMA user_version = {version + 1}; COMMIT;");
    }
}
