using System.Text;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace MorvaneWorld.Server.Players;

/// <summary>A connection to a player database, or to a copy of one. Used by one thread at a time.</summary>
internal sealed class StoreConnection : IDisposable
{
    private readonly SqliteConnection connection;
    private readonly string folder;

    /// <summary>By their texts. Creating them anew for each request would take longer than running them.</summary>
    private readonly Dictionary<string, SqliteCommand> commands = [];

    public StoreConnection(string path)
    {
        folder = Path.GetDirectoryName(path)!;
        connection = new(new SqliteConnectionStringBuilder
        {
            DataSource = path,
            // Never creates it: where a disk was unmounted, there would be an empty database in the folder below.
            Mode = SqliteOpenMode.ReadWrite,
            Pooling = false,
            DefaultTimeout = 2,
            ForeignKeys = true,
            // Two connections then need no file for the memory that they share.
            Vfs = OperatingSystem.IsWindows() ? null : "unix-excl",
        }.ToString());
        connection.Open();
        // In a file from somebody else, they could run forever. A killed server needs its log.
        foreach (var (option, value) in (ReadOnlySpan<(int, int)>)
            [(raw.SQLITE_DBCONFIG_ENABLE_TRIGGER, 0), (raw.SQLITE_DBCONFIG_ENABLE_VIEW, 0), (raw.SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1)])
            raw.sqlite3_db_config(connection.Handle, option, value, out _);
        // The two of a server wait for each other while a slow disk writes.
        Run($"PRAGMA busy_timeout = 60000; PRAGMA wal_autocheckpoint = {Limits.DatabaseLog / 4096}");
    }

    /// <summary>
    /// The hashes of the files that these players were copied from or saved in, by which the next start knows them. Null if an earlier version has
    /// saved last, because it keeps a number there.
    /// </summary>
    public byte[]? SavedHashes
    {
        get => Scalar("SELECT value FROM secrets WHERE name = 'backup'") as byte[];
        set => Run("INSERT OR REPLACE INTO secrets VALUES ('backup', $hashes)", ("$hashes", value!));
    }

    /// <summary>
    /// The new path of a file with other players, until somebody has been told. Only its name is stored, because the folder has another path on another
    /// computer. Earlier versions stored the path.
    /// </summary>
    public string? SetAside
    {
        get => Scalar("SELECT CAST(value AS TEXT) FROM secrets WHERE name = 'set aside'") is string { Length: > 0 } file
            ? Path.Combine(folder, file[(file.LastIndexOfAny(['/', '\\']) + 1)..])
            : null;
        set => Run("INSERT OR REPLACE INTO secrets VALUES ('set aside', $file)", ("$file", Encoding.UTF8.GetBytes(Path.GetFileName(value) ?? "")));
    }

    public void Run(string text, params (string Name, object Value)[] parameters) => Command(text, parameters).ExecuteNonQuery();

    public object? Scalar(string text, params (string Name, object Value)[] parameters) => Command(text, parameters).ExecuteScalar();

    public SqliteCommand Command(string text, params (string Name, object Value)[] parameters)
    {
        if (!commands.TryGetValue(text, out var command))
            commands[text] = command = new SqliteCommand(text, connection);
        command.Parameters.Clear();
        foreach (var (name, value) in parameters)
            command.Parameters.AddWithValue(name, value);
        return command;
    }

    /// <summary>For what may fail after an error of the disk.</summary>
    public void TryRun(string text) => raw.sqlite3_exec(connection.Handle, text);

    /// <summary>Throws if the content is damaged or belongs to another program, see <see cref="IsDamage"/>.</summary>
    public void Check()
    {
        if (Scalar("PRAGMA quick_check(1)") is string verdict and not "ok")
            throw new InvalidDataException(verdict);
        // Quoted, because a terminal would obey some characters.
        const string unreadable = "SELECT json_quote(name || ' of player ' || player) FROM parts WHERE NOT json_valid(CAST(data AS TEXT))";
        if (Scalar(unreadable) is string part)
            throw new InvalidDataException($"The part {part} cannot be read.");
        // One of them may be missing. Not their columns, because those of an earlier version are added later.
        Run("SELECT 1 FROM players, keys, answers, secrets LIMIT 0");
    }

    /// <summary>Writes a whole, closed file without a log and without what was deleted. Others can go on with this database meanwhile.</summary>
    /// <param name="copy">An empty file, whose rights it keeps.</param>
    public void CopyTo(string copy)
    {
        Check();
        Run("VACUUM INTO $copy", ("$copy", copy));
    }

    public static bool IsDamage(Exception error) => error is InvalidDataException
        or SqliteException { SqliteErrorCode: raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB or raw.SQLITE_ERROR }
        // It ends too early.
        or SqliteException { SqliteExtendedErrorCode: raw.SQLITE_IOERR_SHORT_READ };

    /// <summary>Leaves the log.</summary>
    public void Dispose() => connection.Dispose();
}
