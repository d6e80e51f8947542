using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace MorvaneWorld.Server.Players;

/// <summary>The disk refused a write. Nothing is damaged, and a retry may succeed.</summary>
public sealed class StorageException(StorageEvent cause, Exception? inner = null) : IOException(cause.ToString(), inner)
{
    public StorageEvent Cause => cause;

    /// <summary>Returns null for an error that was not caused by the disk.</summary>
    internal static StorageException? From(Exception error, string file) =>
        error is SqliteException { SqliteErrorCode: raw.SQLITE_FULL } || StorageEvent.IsDiskFull(error)
            ? new(new(StorageEventKind.DiskFull, Path.GetDirectoryName(file)!), error)
        : error is UnauthorizedAccessException or FileNotFoundException or DirectoryNotFoundException
            or SqliteException { SqliteErrorCode: raw.SQLITE_READONLY or raw.SQLITE_IOERR or raw.SQLITE_CANTOPEN }
            ? new(new(StorageEventKind.NotWritable, Path.GetDirectoryName(file)!), error)
        : null;

    /// <summary>Another process has the file for itself: EAGAIN on Linux, EWOULDBLOCK on macOS, ERROR_SHARING_VIOLATION on Windows.</summary>
    internal static bool IsInUse(Exception error) =>
        error is SqliteException { SqliteErrorCode: raw.SQLITE_BUSY } || error is IOException && (error.HResult & 0xFFFF) is 11 or 35 or 32;
}
