using System.Globalization;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// The files of a player database. Everybody may copy, replace or synchronise <see cref="Players"/> and its copies at any time, because the server
/// does not play in them, but in an open file whose name nobody else uses.
/// </summary>
internal sealed class StoreFiles : IDisposable
{
    /// <summary>
    /// A program that synchronises the folder carries the open file to other computers, too, where it is neither whole nor left by a killed server.
    /// So only the computer that has made it touches it. Where its name changes after a kill, the saved file counts, of a minute before.
    /// </summary>
    private static readonly string Computer = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(
        File.Exists("/etc/machine-id") ? File.ReadAllText("/etc/machine-id") : Environment.MachineName)))[..8];

    private readonly TimeProvider clock;
    private FileStream? inUse;

    /// <exception cref="IOException">Another server uses them, or the folder cannot be written.</exception>
    public StoreFiles(string players, TimeProvider clock)
    {
        this.clock = clock;
        Players = Path.GetFullPath(players);
        if (File.Exists(Folder))
            throw new IOException($"{Folder} is a file, but the players need a folder there.");
        PrivateFolder.Create(Folder, Name + "*", MapChoice.FileName);
        // Earlier versions lock it while they start, so they notice this server.
        Patiently(() => inUse = PrivateFolder.CreateFile(Players + ".start", FileMode.OpenOrCreate));
    }

    /// <summary>A whole, closed file, like all copies.</summary>
    public string Players { get; }

    /// <summary>The same.</summary>
    public string Backup => Players + ".backup";

    /// <summary>A file that is being written. It gets its name when it is whole.</summary>
    public string Unfinished => Players + ".new";

    /// <summary>The last copies of earlier days, the best first. One with a later date than today is from a day with a wrong date.</summary>
    public IEnumerable<string> Days => Directory.GetFiles(Folder, Name + ".day-*")
        .OrderBy(day => string.CompareOrdinal(day, NameOf(clock.GetUtcNow().UtcDateTime)) > 0).ThenByDescending(day => day, StringComparer.Ordinal);

    /// <summary>The open files of servers that were killed on this computer.</summary>
    public IEnumerable<string> Left => Directory.GetFiles(Folder, $"{Name}.open-{Computer}-????????");

    private string Folder => Path.GetDirectoryName(Players)!;

    private string Name => Path.GetFileName(Players);

    public void CreateUnfinished()
    {
        File.Delete(Unfinished);
        PrivateFolder.CreateFile(Unfinished).Dispose();
    }

    public string NewOpen() => $"{Players}.open-{Computer}-{Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(4))}";

    /// <summary>A new name for a file that is not used any more, but may still be wanted.</summary>
    public string NewAside(string reason) =>
        $"{Players}.{reason}-{DateTime.UtcNow.ToString("yyyyMMdd-HHmmss-fffffff", CultureInfo.InvariantCulture)}";

    public static bool HasContent(string file) =>
        // A link could lead to a device that never ends.
        File.Exists(file) && (File.ResolveLinkTarget(file, returnFinalTarget: true) ?? new FileInfo(file)) is FileInfo { Length: > 0 };

    public static bool Contains(byte[] hashes, byte[] hash) => hashes.Chunk(hash.Length).Any(hash.SequenceEqual);

    /// <summary>Null for a file without content.</summary>
    public static byte[]? Hash(string file)
    {
        if (!HasContent(file))
            return null;
        using var content = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        return SHA256.HashData(content);
    }

    public static void Flush(string file) => Patiently(() =>
    {
        using var content = File.OpenHandle(file, access: FileAccess.ReadWrite);
        Flush(content);
    });

    /// <summary>Returns when the content is on the disk.</summary>
    public static void Flush(SafeFileHandle file)
    {
        if (OperatingSystem.IsWindows())
            RandomAccess.FlushToDisk(file);
        // There, that would ignore all errors (.NET 10).
        else if (FlushFile(file) != 0)
            throw new IOException(Marshal.GetLastPInvokeErrorMessage(), Marshal.GetLastPInvokeError());
    }

    /// <summary>Moves a file to its name, in place of an earlier one. On Windows, a virus scanner can hold either of them for a moment.</summary>
    public static void Move(string file, string name) => Patiently(() => File.Move(file, name, overwrite: true));

    /// <summary>Deletes an open file, and what is left of others.</summary>
    public void DeleteOpen(string open)
    {
        // The logs last, because without one, a file would seem to be from another day.
        TryDelete(open);
        foreach (var part in Directory.GetFiles(Folder, $"{Name}.open-{Computer}-*-*").Where(static part => !File.Exists(part[..^4])))
            TryDelete(part);
    }

    public static void TryDelete(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next time may succeed.
        }
    }

    /// <summary>Replaces the backup by the finished file. If it was the last one of an earlier day, it is kept.</summary>
    public void FinishBackup()
    {
        var now = clock.GetUtcNow().UtcDateTime;
        File.SetLastWriteTimeUtc(Unfinished, now);
        if (File.Exists(Backup) && File.GetLastWriteTimeUtc(Backup) is var last && last.Date != now.Date)
            Move(Backup, NameOf(last));
        Move(Unfinished, Backup);
        foreach (var old in Days.Skip(7))
            File.Delete(old);
    }

    /// <summary>Earlier versions numbered the days, and their backup often lacks what was saved last.</summary>
    public void RenameCopiesOfEarlierVersion()
    {
        File.Delete(Backup + ".new");
        foreach (var copy in Directory.GetFiles(Folder, Name + ".day-?").Append(Backup).Where(File.Exists))
            Move(copy, NameOf(File.GetLastWriteTimeUtc(copy)) is var day && File.Exists(day) ? NewAside("replaced") : day);
    }

    /// <summary>
    /// People copied this file and its log while an earlier version was running, and later one of them again. SQLite would write the log of another
    /// day over it. But a file that was closed says so in its header.
    /// </summary>
    public void SetOldLogAside()
    {
        using var file = File.OpenRead(Players);
        file.Position = 18;
        if (file.ReadByte() == 1 && File.Exists(Players + "-wal"))
            Move(Players + "-wal", NewAside("old-log"));
    }

    public void Dispose()
    {
        TryDelete(Unfinished);
        inUse?.Dispose();
    }

    [DllImport("libSystem.Native", EntryPoint = "SystemNative_FSync", SetLastError = true)]
    private static extern int FlushFile(SafeFileHandle file);

    private string NameOf(DateTime day) => $"{Players}.day-{day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)}";

    /// <summary>Tries for two seconds while another program holds the file. Windows also denies access to one that is just being deleted.</summary>
    private static void Patiently(Action change)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                change();
                return;
            }
            catch (Exception e) when (attempt < 40 && (StorageException.IsInUse(e) || e is UnauthorizedAccessException && OperatingSystem.IsWindows()))
            {
                Thread.Sleep(50);
            }
        }
    }
}
