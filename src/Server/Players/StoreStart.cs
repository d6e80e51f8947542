using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Finds the players that count at the start, and the open file in which the server goes on with them. Nothing is deleted that could be wanted: what
/// does not count gets another name.
/// </summary>
internal sealed class StoreStart(StoreFiles files, Action<StorageEvent> report, Action<string> log)
{
    private bool isCopy;

    /// <summary>Whether <see cref="StoreFiles.Players"/> or its backup lacks something of the open file.</summary>
    public bool MustSave =>
        !isCopy || StoreFiles.Hash(files.Backup) is not { } backup || !backup.SequenceEqual(StoreFiles.Hash(files.Players) ?? []);

    /// <summary>Returns the open file.</summary>
    public string FindPlayers()
    {
        if (StoreFiles.HasContent(files.Players))
        {
            files.SetOldLogAside();
            // Earlier versions play in this file. If one is running, it has locked it.
            Close(files.Players);
        }

        var hash = StoreFiles.Hash(files.Players);
        var left = files.Left.ToLookup(open => hash is null || StoreFiles.Contains(ReadHashes(open), hash));
        string[] best =
        [
            // A killed server has gone on from the saved file, if it knows that.
            .. left[true],
            // Else somebody has put it there since.
            files.Players,
            // It may be damaged.
            .. left[false],
            files.Backup,
            .. files.Days,
        ];
        string? damaged = null;
        foreach (var file in best.Where(StoreFiles.HasContent))
        {
            try
            {
                var isLeft = files.Left.Contains(file);
                var open = isLeft ? file : Copy(file);
                using (var players = new StoreConnection(open))
                    players.Check();
                isCopy = file == files.Players;
                if (damaged is not null || !isLeft && !isCopy)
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
        var known = players.SavedHashes!;
        foreach (var other in files.Left.Where(other => other != open))
        {
            known = [.. known, .. ReadHashes(other)];
            Close(other);
            SetAsideAndTell(other);
        }

        if (StoreFiles.Hash(files.Backup) is not { } backup)
            return;
        if (StoreFiles.Contains(known, backup))
            players.SavedHashes = [.. players.SavedHashes!, .. backup];
        else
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
            if (players.SetAside is not { } aside)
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
                StoreFiles.Move(file + end, aside + end);
    }

    /// <summary>Writes the log of a killed server into its file.</summary>
    private static void Close(string file)
    {
        try
        {
            using var players = new StoreConnection(file);
            players.Run("PRAGMA busy_timeout = 2000");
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

    /// <summary>None if an earlier version has saved the file, or if it is missing or damaged.</summary>
    private static byte[] ReadHashes(string file)
    {
        try
        {
            using var players = new StoreConnection(file);
            return players.SavedHashes ?? [];
        }
        catch (SqliteException)
        {
            return [];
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
            // Not if somebody has only put an old file back.
            if (copy.SavedHashes is null && ReadHashes(files.Backup) is [])
                files.RenameCopiesOfEarlierVersion();
            // Its own, and that of the file before it, which may still be the backup.
            copy.SavedHashes = [.. (copy.SavedHashes ?? []).TakeLast(SHA256.HashSizeInBytes), .. hash];
        }

        StoreFiles.Flush(files.Unfinished);
        var open = files.NewOpen();
        StoreFiles.Move(files.Unfinished, open);
        return open;
    }
}
