using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Finds the players that count at the start, and the open file in which the server goes on with them. Nothing is deleted that could be wanted: what
/// does not count gets another name.
/// </summary>
internal sealed class StoreStart(StoreFiles files, Action<StorageEvent> report, Action<string> log)
{
    private byte[]? saved;
    private byte[] known = [];

    /// <summary>Whether <see cref="StoreFiles.Players"/> or its backup lacks something of the open file.</summary>
    public bool MustSave { get; private set; } = true;

    /// <summary>Returns the open file.</summary>
    public string FindPlayers()
    {
        if (StoreFiles.HasContent(files.Players))
        {
            files.SetOldLogAside();
            // Earlier versions play in this file. If one is running, it has locked it.
            Close(files.Players);
        }

        saved = StoreFiles.Hash(files.Players);
        // One that knows the saved file has gone on from there. Else somebody has put another file there since.
        var left = files.Left.ToLookup(Knows);
        string? damaged = null;
        foreach (var file in ((string[])[.. left[true], files.Players, .. left[false], files.Backup, .. files.Days]).Where(StoreFiles.HasContent))
        {
            try
            {
                var isLeft = files.Left.Contains(file);
                var open = isLeft ? file : Copy(file);
                using (var players = new StoreConnection(open))
                    players.Check();
                MustSave = file != files.Players;
                if (damaged is not null || !isLeft && MustSave)
                    report(new(StorageEventKind.Restored, damaged ?? files.Players));
                return open;
            }
            catch (Exception e) when (StoreConnection.IsDamage(e))
            {
                log($"{file} is damaged: {e.Message}");
                damaged ??= file;
                SetAside(file, files.NewAside("damaged"));
            }
        }

        if (damaged is not null)
            report(new(StorageEventKind.Lost, damaged));
        return Copy(null);
    }

    /// <summary>Gives other names to the files with other players, and tells about them.</summary>
    public void SetOthersAside(StoreConnection players, string open)
    {
        Tell();
        foreach (var other in files.Left.Where(other => other != open))
        {
            Close(other);
            SetAsideAndTell(other);
        }

        var backup = StoreFiles.Hash(files.Backup);
        MustSave = MustSave || backup is null || !backup.SequenceEqual(saved!);
        if (backup is not null && !StoreFiles.Contains([.. known, .. players.Written!], backup))
            SetAsideAndTell(files.Backup);

        void SetAsideAndTell(string file)
        {
            // First, because the server may be killed in between.
            players.SetAside = files.NewAside("replaced");
            SetAside(file, players.SetAside);
            Tell();
        }

        void Tell()
        {
            if (players.SetAside is not { Length: > 0 } aside)
                return;
            if (File.Exists(aside))
                report(new(StorageEventKind.SetAside, aside));
            players.SetAside = null;
        }
    }

    private static void SetAside(string file, string aside)
    {
        foreach (var end in (string[])["-wal", ""])
            if (File.Exists(file + end))
                File.Move(file + end, aside + end);
    }

    /// <summary>Writes the log of a killed server into its file.</summary>
    private static void Close(string file)
    {
        try
        {
            using var players = new StoreConnection(file);
            players.Scalar("SELECT 1 FROM sqlite_schema");
            // A link could lead to the database of another program.
            if (new FileInfo(file).LinkTarget is null)
                players.Run("PRAGMA journal_mode = DELETE");
        }
        catch (SqliteException e) when (e.SqliteErrorCode != raw.SQLITE_BUSY)
        {
            // It is damaged, or the disk is full. Nothing has changed.
        }
    }

    private bool Knows(string open)
    {
        try
        {
            using var players = new StoreConnection(open);
            var written = players.Written ?? [];
            known = [.. known, .. written];
            return saved is null || StoreFiles.Contains(written, saved);
        }
        catch (SqliteException)
        {
            // It is damaged, which comes up again.
            return false;
        }
    }

    /// <summary>Makes an open file. It gets its name when it is whole, because the server can be killed at any time.</summary>
    /// <param name="source">Null for a new world.</param>
    private string Copy(string? source)
    {
        var hash = source is null ? [] : StoreFiles.Hash(source)!;
        files.CreateUnfinished();
        if (source is not null)
            using (var from = new StoreConnection(source))
                from.CopyTo(files.Unfinished);
        using (var copy = new StoreConnection(files.Unfinished))
        {
            copy.Run("PRAGMA journal_mode = OFF");
            PlayerStore.Migrate(copy, files.Players);
            if (copy.Written is null)
                files.RenameCopiesOfEarlierVersion();
            copy.Written = [.. copy.Written ?? [], .. hash];
        }

        StoreFiles.Flush(files.Unfinished);
        var open = files.NewOpen();
        StoreFiles.Move(files.Unfinished, open);
        return open;
    }
}
