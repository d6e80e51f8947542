namespace MorvaneWorld.Core;

public static class ApplicationInfo
{
    /// <summary>The version shown on the loading screen.</summary>
    public const string BUILD_VERSION = "v1.3.102.9b79889ac5d";

    /// <summary>The version sent to the server.</summary>
    public const string APPLICATION_VERSION = "1.3.102";

    public const int API_VERSION = GameVersion.Current;

    /// <summary>Packs major, minor and patch version into 16, 16 and 32 bits. Returns 0 for an invalid version.</summary>
    public static long GetVersionAsLong(string versionStr)
    {
        var parts = versionStr.Split('.');
        return parts.Length == 3
            && int.TryParse(parts[0], out var major)
            && int.TryParse(parts[1], out var minor)
            && int.TryParse(parts[2], out var patch)
            // A minor version above 32767 is sign-extended into the major version. Servers expect this.
            ? (long)(ushort)major << 48 | (long)(short)minor << 32 | (uint)patch
            : 0;
    }
}
