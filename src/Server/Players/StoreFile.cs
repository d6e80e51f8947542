using System.Globalization;
using System.Runtime.InteropServices;
using Microsoft.Data.Sqlite;
using Microsoft.Win32.SafeHandles;
using SQLitePCL;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// The open file of the player database and its log. No other process can open it meanwhile. Used by one thread at a time.
/// </summary>
/// <remarks>
/// People copy these files, also while players are on, so a file can meet the log of another day. SQLite would write that old log over it. So a
/// file that was closed says so, and a log beside it is set aside. SQLite's own header has a place for this: two bytes are 2 while the file may
/// have a log, else 1. Whoever writes a log sets them to 2 first, also other programs and earlier versions. A mark of our own would be wrong
/// after each of these, and "PRAGMA journal_mode = DELETE", which also sets them to 1, makes the next start fail on a full disk.
/// </remarks>
internal sealed class StoreFile(string path, Action<string> log) : IDisposable
{
    public const int ChunkSize = 1 << 18;

    /// <summary>Of the two bytes in the header.</summary>
    private const int MarkPosition = 18;

    private const byte Closed = 1;
    private const byte MayHaveLog = 2;

    private readonly SqliteConnection connection = new(new SqliteConnectionStringBuilder
    {
        DataSource = path,
        // Never creates it: where a disk was unmounted, there would be an empty database in the folder below.
        Mode = SqliteOpenMode.ReadWrite,
        Pooling = false,
        DefaultTimeout = 2,
        ForeignKeys = true,
    }.ToString());

    /// <summary>By their texts. Creating them anew for each request would take longer than running them.</summary>
    private readonly Dictionary<string, SqliteCommand> commands = [];

    private SafeFileHandle? content;

    public string Path => path;

    public SqliteConnection Connection => connection;

    /// <summary>Stays open as long as the database: closing any handle of the file would drop SQLite's lock on it.</summary>
    public SafeFileHandle Content => content ?? throw new InvalidOperationException("The file is not open.");

    /// <summary>Whether another program has written a copy over the open file. Nothing can be saved there then.</summary>
    public bool IsOverwritten => content is null || IsMarkedAsClosed();

    public long LogSize => new FileInfo(LogPath) is { Exists: true, Length: var size } ? size : 0;

    private string LogPath => path + "-wal";

    /// <summary>Can be repeated after a failure. SQLite would otherwise take its log for open, and write without one.</summary>
    public void Open()
    {
        Abandon();
        RequireUnused();
        // SQLite would not say which of them it may not read.
        content = OpenWithoutLock(path, FileAccess.ReadWrite);
        PrivateFolder.DeleteLink(LogPath);
        if (File.Exists(LogPath) && !IsLog())
            SetLogAside();
        if (IsMarkedAsClosed() || IsEarlierThanBackup())
        {
            // In this order: a killed server must not leave a file that seems to own the log.
            if (LogSize > 0)
                SetLogAside();
            Mark(content, MayHaveLog);
        }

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

    /// <summary>
    /// Throws if another server uses the file, before anything is changed. Also one in this process, whose lock our own handle would drop.
    /// </summary>
    public void RequireUnused()
    {
        using var probe = new SqliteConnection(connection.ConnectionString);
        try
        {
            probe.Open();
            LeaveLog(probe);
            // One by one, because errors behind a statement that returns a row are ignored.
            foreach (var text in (string[])["PRAGMA locking_mode = EXCLUSIVE", "BEGIN EXCLUSIVE"])
            {
                using var command = new SqliteCommand(text, probe);
                command.ExecuteNonQuery();
            }
        }
        catch (SqliteException e) when (e.SqliteErrorCode != raw.SQLITE_BUSY)
        {
            // It may be the old log that does not fit. Everything else comes up again.
        }
    }

    public void Run(string text, params (string Name, object Value)[] parameters) => Command(text, parameters).ExecuteNonQuery();

    public object? Scalar(string text, params (string Name, object Value)[] parameters) => Command(text, parameters).ExecuteScalar();

    /// <exception cref="StorageException">The file could not be opened again after a disk error.</exception>
    public SqliteCommand Command(string text, params (string Name, object Value)[] parameters)
    {
        if (content is null)
            throw new StorageException(new(StorageEventKind.NotWritable, System.IO.Path.GetDirectoryName(path)!));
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

    /// <summary>After a disk error SQLite may have rolled back already. A second rollback would throw and hide the cause.</summary>
    public void RollBack()
    {
        if (connection.Handle is not { } open || raw.sqlite3_get_autocommit(open) != 0)
            return;
        try
        {
            Run("ROLLBACK");
        }
        catch (SqliteException)
        {
            // The disk is failing.
        }
    }

    /// <summary>Writes the log into the database. Returns false if a part is left.</summary>
    /// <param name="truncates">Whether the log also gives its space back.</param>
    public bool TryCheckpoint(bool truncates = false)
    {
        // The log would damage what was written there.
        if (IsOverwritten)
            throw new SqliteException($"Another program has written over {path}.", raw.SQLITE_IOERR);
        using var result = Command(truncates ? "PRAGMA wal_checkpoint(TRUNCATE)" : "PRAGMA wal_checkpoint(PASSIVE)").ExecuteReader();
        return result.Read() && result.GetInt64(0) == 0 && result.GetInt64(1) == result.GetInt64(2);
    }

    /// <summary>Called on another thread.</summary>
    public void FlushLog()
    {
        try
        {
            using var handle = File.OpenHandle(LogPath, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(handle);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Harmless: the checkpoint flushes the log itself.
        }
    }

    /// <summary>
    /// Copies the database without its log, as if it had been closed. Call it only between a complete checkpoint and the next one. Flushes in
    /// chunks, because one large flush would delay those of the log.
    /// </summary>
    public void CopyTo(string copy)
    {
        using var target = PrivateFolder.CreateFile(copy);
        var chunk = new byte[ChunkSize];
        for (var at = 0L; RandomAccess.Read(Content, chunk, at) is > 0 and var count; at += count)
        {
            if (at == 0)
                chunk.AsSpan(MarkPosition, 2).Fill(Closed);
            target.Write(chunk, 0, count);
            target.Flush(flushToDisk: true);
        }
    }

    /// <summary>
    /// Opens a database beside SQLite. .NET locks every file that it opens, and on macOS, that lock and those of SQLite exclude each other.
    /// </summary>
    public static SafeFileHandle OpenWithoutLock(string path, FileAccess access)
    {
        const int unlock = 8;
        var file = File.OpenHandle(path, FileMode.Open, access, FileShare.ReadWrite | FileShare.Delete);
        if (!OperatingSystem.IsWindows())
            ChangeLock(file, unlock);
        return file;
    }

    /// <summary>A new name for a file that is not used any more, but may still be wanted.</summary>
    public static string NameAside(string path, string reason) =>
        $"{path}.{reason}-{DateTime.UtcNow.ToString("yyyyMMdd-HHmmss-fff", CultureInfo.InvariantCulture)}";

    /// <summary>Closes the file without writing anything, because another disk may be in its place.</summary>
    public void Abandon()
    {
        if (connection.Handle is not null)
            LeaveLog(connection);
        connection.Close();
        commands.Clear();
        content?.Dispose();
        content = null;
    }

    public void Dispose()
    {
        try
        {
            // Still locked, so no other server can begin a new log.
            if (connection.Handle is not null && TryCheckpoint(truncates: true) && RandomAccess.GetLength(Content) > 0)
                Mark(Content, Closed);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            // The log is needed, or the disk is failing.
            LeaveLog(connection);
        }

        connection.Dispose();
        content?.Dispose();
    }

    private void SetLogAside()
    {
        var aside = NameAside(path, "old-log");
        File.Move(LogPath, aside);
        log($"{LogPath} does not belong to {path}, and was renamed to {aside}.");
    }

    /// <summary>SQLite would overwrite any other file, which may be a hard link.</summary>
    private bool IsLog()
    {
        using var file = File.OpenHandle(LogPath, share: FileShare.ReadWrite | FileShare.Delete);
        Span<byte> start = stackalloc byte[3];
        return RandomAccess.Read(file, start, 0) == 0 || start.SequenceEqual((ReadOnlySpan<byte>)[0x37, 0x7F, 0x06]);
    }

    /// <summary>A backup contains nothing that was not in the file before. So this is another file, which was copied while it was open.</summary>
    private bool IsEarlierThanBackup() => LogSize > 0
        && StoreContent.Identify(path) is { } own && StoreContent.Identify(StoreCopies.LatestOf(path)) is { } latest
        && own.World == latest.World && own.Number < latest.Number;

    private static void Mark(SafeFileHandle file, byte mark)
    {
        RandomAccess.Write(file, [mark, mark], MarkPosition);
        RandomAccess.FlushToDisk(file);
    }

    private bool IsMarkedAsClosed()
    {
        Span<byte> mark = stackalloc byte[2];
        return RandomAccess.Read(Content, mark, MarkPosition) == 2 && mark is [Closed, Closed];
    }

    private static void LeaveLog(SqliteConnection connection) =>
        raw.sqlite3_db_config(connection.Handle, raw.SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, out _);

    [DllImport("libc", EntryPoint = "flock")]
    private static extern int ChangeLock(SafeFileHandle file, int operation);
}
