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

    private readonly DataFolder folder;
    private readonly bool existed;
    private readonly bool hasPlayed;
    private readonly string? stored;
    private readonly string? backup;

    public DeviceId(DataFolder folder, StorageEvents events)
        : this(folder) => Save(events);

    /// <summary>For the own world. To be saved when that has told by which id it knows this device.</summary>
    public DeviceId(DataFolder folder)
    {
        this.folder = folder;
        existed = File.Exists(folder.File(FileName));
        hasPlayed = HasPlayed(folder);
        stored = Read(folder.File(FileName));
        backup = Read(folder.File(BackupName));
        Value = stored ?? backup ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(Bytes));
    }

    public string Value { get; private set; }

    /// <param name="known">Null if the world has no player of this device.</param>
    public void Save(StorageEvents events, string? known = null)
    {
        Value = known ?? Value;
        if (stored != Value)
            SafeFile.Write(folder.File(FileName), Value);
        if (backup != Value)
            SafeFile.Write(folder.File(BackupName), Value);
        if (stored is null && backup is null && known is null && hasPlayed)
            events.Report(new(StorageEventKind.Lost, folder.File(FileName)));
        else if (stored is null && existed)
            events.Report(new(StorageEventKind.Restored, folder.File(FileName)));
    }

    /// <summary>Whether somebody has played with this folder, also if files are missing now.</summary>
    public static bool HasPlayed(DataFolder folder) =>
        new[] { FileName, BackupName, "preferences.json" }.Any(name => File.Exists(folder.File(name)));

    private static string? Read(string path) =>
        SafeFile.Read(path, bytes => IsValid(bytes) ? Encoding.ASCII.GetString(bytes) : null, mustOpen: true);

    private static bool IsValid(byte[] bytes) => bytes.Length == 2 * Bytes && bytes.All(b => char.IsAsciiHexDigitLower((char)b));
}
