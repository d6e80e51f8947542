using System.Globalization;
using Microsoft.Data.Sqlite;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Players;

/// <summary>Opens the player database. If it is damaged, it is renamed, never overwritten, and replaced by its backup.</summary>
internal static class StoreRecovery
{
    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    public static PlayerStore Open(string file, Action<StorageEvent> report, Action<string> log)
    {
        var backup = PlayerStore.BackupOf(file);
        // SQLite treats an empty file as a valid new database. Only the backup shows that data was lost.
        var isGone = File.Exists(backup) && new FileInfo(file) is { Exists: false } or { Length: 0 };
        if (!isGone && TryOpen(file, report, log) is { } sound)
            return sound;

        SetAside(file);
        if (new FileInfo(backup) is { Exists: true, Length: > 0 })
        {
            // Copy, then rename, so that a full disk or a crash cannot leave a partial file under the real name.
            File.Copy(backup, file + ".new", overwrite: true);
            File.Move(file + ".new", file);
            if (TryOpen(file, report, log) is { } restored)
            {
                report(new(StorageEventKind.Restored, file));
                return restored;
            }

            File.Delete(file);
            File.Delete(file + "-wal");
        }

        SetAside(backup);
        report(new(StorageEventKind.Lost, file));
        return new PlayerStore(file, report, log);
    }

    private static PlayerStore? TryOpen(string file, Action<StorageEvent> report, Action<string> log)
    {
        try
        {
            return new PlayerStore(file, report, log);
        }
        catch (Exception e) when (e is InvalidDataException or SqliteException { SqliteErrorCode: Corrupt or NotADatabase })
        {
            log($"{file} is damaged: {e.Message}");
            return null;
        }
    }

    private static void SetAside(string file)
    {
        var aside = $"{file}.damaged-{DateTime.UtcNow.ToString("yyyyMMdd-HHmmss-fff", CultureInfo.InvariantCulture)}";
        foreach (var suffix in (string[])["-wal", ""])
            if (File.Exists(file + suffix))
                File.Move(file + suffix, aside + suffix);
    }
}
