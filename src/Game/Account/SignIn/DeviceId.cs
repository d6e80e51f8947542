using System.Security.Cryptography;
using System.Text;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Account;

/// <summary>
/// The secret that identifies a guest to the server. Losing it loses the player's progress, so it is stored twice, and outside the
/// preferences, which a change of account clears.
/// </summary>
public sealed class DeviceId
{
    private const int Bytes = 16;

    public DeviceId(DataFolder folder, StorageEvents events)
    {
        var path = folder.File("device-id");
        var backupPath = path + ".backup";
        var existed = File.Exists(path) || File.Exists(backupPath);
        var stored = Read(path);
        var backup = Read(backupPath);
        Value = stored ?? backup ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(Bytes));
        if (stored is null)
            SafeFile.Write(path, Value);
        if (backup != Value)
            SafeFile.Write(backupPath, Value);
        if (stored is null && existed)
            events.Report(new(backup is null ? StorageEventKind.Lost : StorageEventKind.Restored, path));
    }

    public string Value { get; }

    private static string? Read(string path) => SafeFile.Read(path, bytes => IsValid(bytes) ? Encoding.ASCII.GetString(bytes) : null);

    private static bool IsValid(byte[] bytes) => bytes.Length == 2 * Bytes && bytes.All(b => char.IsAsciiHexDigitLower((char)b));
}
