using System.Security.Cryptography;
using System.Text;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Account;

/// <summary>
/// The secret that identifies a guest to the server. Losing it loses the player's progress in other people's worlds, so it is stored twice,
/// and outside the preferences, which a change of account clears. The own world keeps it too.
/// </summary>
public sealed class DeviceId
{
    private const string FileName = "device-id";
    private const string BackupName = FileName + ".backup";
    private const int Bytes = 16;

    public DeviceId(DataFolder folder, StorageEvents events)
        : this(folder, events, _ => null)
    {
    }

    private DeviceId(DataFolder folder, StorageEvents events, Func<string, string?> findKnown)
    {
        var path = folder.File(FileName);
        var backupPath = folder.File(BackupName);
        var existed = File.Exists(path);
        var hasPlayed = HasPlayed(folder);
        var stored = Read(path);
        var backup = Read(backupPath);
        var found = stored ?? backup;
        var own = found ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(Bytes));
        var known = findKnown(own);
        Value = known ?? own;
        if (stored != Value)
            SafeFile.Write(path, Value);
        if (backup != Value)
            SafeFile.Write(backupPath, Value);
        if (found is null && known is null && hasPlayed)
            events.Report(new(StorageEventKind.Lost, path));
        else if (stored is null && existed)
            events.Report(new(StorageEventKind.Restored, path));
    }

    public string Value { get; }

    /// <summary>The device id for the player's own world.</summary>
    /// <param name="findKnown">Returns the id by which the world knows this device, given the one in the file. Null if it has no player.</param>
    public static DeviceId InOwnWorld(DataFolder folder, StorageEvents events, Func<string, string?> findKnown) =>
        new(folder, events, findKnown);

    /// <summary>Whether somebody has played with this folder, also if files are missing now.</summary>
    public static bool HasPlayed(DataFolder folder) =>
        new[] { FileName, BackupName, "preferences.json" }.Any(name => File.Exists(folder.File(name)));

    private static string? Read(string path) =>
        SafeFile.Read(path, bytes => IsValid(bytes) ? Encoding.ASCII.GetString(bytes) : null, mustOpen: true);

    private static bool IsValid(byte[] bytes) => bytes.Length == 2 * Bytes && bytes.All(b => char.IsAsciiHexDigitLower((char)b));
}
