using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace MorvaneWorld.Server.Players;

/// <summary>Questions about the content of a player database, which may be the open one or a copy.</summary>
internal static class StoreContent
{
    /// <summary>Opens a copy, for reading only. SQLite creates no further files beside it.</summary>
    public static SqliteConnection Open(string copy)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            // Only an address can say that the file is immutable, and "%" begins a code there.
            DataSource = $"file:{Uri.EscapeDataString(copy)}?immutable=1",
            Mode = SqliteOpenMode.ReadOnly,
            Pooling = false,
        }.ToString());
        connection.Open();
        return connection;
    }

    /// <summary>Asked at each start, and of each new backup, so that a server can always start from one.</summary>
    /// <exception cref="InvalidDataException">The content is damaged.</exception>
    public static void Check(SqliteConnection connection)
    {
        PlayerStore.RequireOwnSchema(connection);
        if (Ask(connection, "PRAGMA quick_check(1)") is string verdict and not "ok")
            throw new InvalidDataException(verdict);
        // Quoted, because a terminal would obey some characters.
        const string unreadable = "SELECT json_quote(name || ' of player ' || player) FROM parts WHERE NOT json_valid(CAST(data AS TEXT))";
        if (Ask(connection, unreadable) is string part)
            throw new InvalidDataException($"The part {part} cannot be read.");
    }

    /// <summary>See <see cref="Identify(SqliteConnection)"/>. Null if the copy is missing or damaged.</summary>
    /// <exception cref="SqliteException">It exists, but cannot be read now.</exception>
    public static (string World, long Number)? Identify(string copy)
    {
        if (new FileInfo(copy) is not { Exists: true, Length: > 0 })
            return null;
        try
        {
            using var connection = Open(copy);
            return Identify(connection);
        }
        catch (SqliteException e) when (e.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB or raw.SQLITE_ERROR)
        {
            return null;
        }
    }

    /// <summary>Returns the world, and the number of its last backup, which is 0 in an earlier version.</summary>
    public static (string World, long Number)? Identify(SqliteConnection connection)
    {
        // In a file from somebody else, it could be a view or an expression that never ends.
        if (Ask(connection, "SELECT sql FROM sqlite_schema WHERE name = 'secrets'") is not PlayerStore.SecretsTable)
            return null;
        return Ask(connection, "SELECT hex(value) FROM secrets WHERE name = 'receipts'") is string world
            ? (world, Ask(connection, "SELECT value FROM secrets WHERE name = 'backup'") as long? ?? 0)
            : null;
    }

    private static object? Ask(SqliteConnection connection, string question)
    {
        using var command = new SqliteCommand(question, connection);
        return command.ExecuteScalar();
    }
}
