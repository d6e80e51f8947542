using Microsoft.Data.Sqlite;

namespace MorvaneWorld.Server.Players;

/// <summary>The disk refused a write. Nothing is damaged, and a retry may succeed.</summary>
public sealed class StorageException(StorageEvent cause, Exception inner) : IOException(cause.ToString(), inner)
{
    private const int ReadOnly = 8;
    private const int IoError = 10;
    private const int Full = 13;
    private const int CannotOpen = 14;

    public StorageEvent Cause => cause;

    /// <summary>Returns null for an error that was not caused by the disk.</summary>
    internal static StorageException? From(Exception error, string file) =>
        error is UnauthorizedAccessException or SqliteException { SqliteErrorCode: ReadOnly or IoError or Full or CannotOpen }
            ? new(new(error is SqliteException { SqliteErrorCode: Full } ? StorageEventKind.DiskFull : StorageEventKind.NotWritable,
                Path.GetDirectoryName(file)!), error)
            : null;
}
