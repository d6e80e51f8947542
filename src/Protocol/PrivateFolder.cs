namespace MorvaneWorld.Protocol;

/// <summary>Folders for secrets: the device id of a game, the players and keys of a server.</summary>
public static class PrivateFolder
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>
    /// Creates a folder, and the missing ones above it, that only the current user can read. Does not change existing ones, which may be shared
    /// on purpose.
    /// </summary>
    public static void Create(string path)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(path);
            return;
        }

        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } parent && !Directory.Exists(parent))
            Create(parent);
        Directory.CreateDirectory(path, OwnerOnly);
    }
}
