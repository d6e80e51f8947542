namespace MorvaneWorld.Core;

public static class ApplicationInfo
{
    /// <summary>What the loading screen shows.</summary>
    public const string BUILD_VERSION = "v1.3.102.9b79889ac5d";

    /// <summary>What the server is told.</summary>
    public const string APPLICATION_VERSION = "1.3.102";

    public const int API_VERSION = 37;

    /// <summary>Major, minor and patch in 16, 16 and 32 bits; 0 for a text that is no such version.</summary>
    public static long GetVersionAsLong(string versionStr)
    {
        var parts = versionStr.Split('.');
        return parts.Length == 3
            && int.TryParse(parts[0], out var major)
            && int.TryParse(parts[1], out var minor)
            && int.TryParse(parts[2], out var patch)
            // A minor part that fills its 16 bits spreads its sign over the major one: servers expect it so.
            ? (long)(ushort)major << 48 | (long)(short)minor << 32 | (uint)patch
            : 0;
    }
}
