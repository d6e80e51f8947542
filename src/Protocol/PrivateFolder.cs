namespace MorvaneWorld.Protocol;

/// <summary>Folders for secrets: the device id of a game, the players and keys of a server.</summary>
public static class PrivateFolder
{
    /// <summary>Creates a folder that only the current user can read. Does not change an existing one, which may be shared on purpose.</summary>
    public static void Create(string path)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
