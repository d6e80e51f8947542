using System.Security.Cryptography;
using MorvaneWorld.Core;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Account;

/// <summary>
/// The secret by which the server knows a guest: made at the first start, and kept apart from the preferences, which
/// another account clears.
/// </summary>
public sealed class DeviceId
{
    private const int Bytes = 16;

    public DeviceId(DataFolder folder)
    {
        var path = folder.File("device-id");
        var known = SafeFile.Read(path, bytes => IsValid(bytes) ? System.Text.Encoding.ASCII.GetString(bytes) : null, orPrevious: true);
        Value = known ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(Bytes));
        if (known is null)
            SafeFile.Write(path, Value);
    }

    public string Value { get; }

    private static bool IsValid(byte[] bytes) => bytes.Length == 2 * Bytes && bytes.All(b => char.IsAsciiHexDigitLower((char)b));
}
