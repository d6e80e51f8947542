using Microsoft.Data.Sqlite;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Notices that another program has put an earlier state in place of the open database, as those do that synchronise folders. SQLite goes on
/// writing into the old file, which would be gone at the end. So the other one is set aside, and a copy of the open one takes its place.
/// </summary>
internal sealed class StoreReplacement(StoreFile file, StoreCopies copies, StoreBackup backup)
{
    /// <summary>The name of the file that was set aside, until the player has been told.</summary>
    private const string Note = "set aside";

    /// <summary>
    /// Call it only while no backup is running. Returns true if the file must be opened again: there may be a copy in its place now, and the open
    /// file would end with this process.
    /// </summary>
    public bool TryUndo()
    {
        var isOverwritten = false;
        try
        {
            if (!IsReplaced())
                return false;
            isOverwritten = file.IsOverwritten;
            if (isOverwritten)
                file.Abandon();
            else if (!file.TryCheckpoint(truncates: true))
                return false;
            using var start = StoreRecovery.BeginStart(file.Path);
            // Another server may have opened the other file.
            file.RequireUnused();
            copies.Restore(copy =>
            {
                Copy(isOverwritten, copy);
                var aside = StoreFile.NameAside(file.Path, "replaced");
                WriteNote(copy, aside);
                if (File.Exists(file.Path))
                    File.Move(file.Path, aside);
            });
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
        {
            // The next attempt may succeed.
            return isOverwritten;
        }
    }

    /// <summary>Returns the name of a file that was set aside, once. Not earlier than now, because the game may have been about to end.</summary>
    public static string? TakeNote(StoreFile file)
    {
        if (file.Scalar($"SELECT CAST(value AS TEXT) FROM secrets WHERE name = '{Note}'") is not string aside)
            return null;
        try
        {
            file.Run($"DELETE FROM secrets WHERE name = '{Note}'");
        }
        catch (SqliteException)
        {
            // The disk is full. The next start tells it again.
        }

        return File.Exists(aside) ? aside : null;
    }

    /// <summary>A later state is left alone: somebody has played on another computer while the game rested here.</summary>
    private bool IsReplaced()
    {
        // The whole folder is gone if its disk was unmounted. Nothing must be created below.
        if (!File.Exists(file.Path))
            return File.Exists(copies.Latest);
        return backup.Checkpointed is { } own
            && (StoreContent.Identify(file.Path) is not { } found || found.World == own.World && found.Number < own.Number);
    }

    /// <param name="isOverwritten">Then only the last backup is left of what was open.</param>
    private void Copy(bool isOverwritten, string copy)
    {
        if (isOverwritten)
        {
            File.Copy(copies.Latest, copy);
            return;
        }

        copies.TryMakeRoomFor(RandomAccess.GetLength(file.Content));
        file.CopyTo(copy);
    }

    private static void WriteNote(string copy, string aside)
    {
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = copy, Pooling = false }.ToString());
        connection.Open();
        // Without a journal, which would be played into the next copy if the server was killed here.
        foreach (var text in (string[])["PRAGMA journal_mode = OFF", $"INSERT OR REPLACE INTO secrets VALUES ('{Note}', $aside)"])
        {
            using var command = new SqliteCommand(text, connection);
            command.Parameters.AddWithValue("$aside", aside);
            command.ExecuteNonQuery();
        }
    }
}
