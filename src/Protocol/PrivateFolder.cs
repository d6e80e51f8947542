using System.Runtime.Versioning;

namespace MorvaneWorld.Protocol;

/// <summary>
/// Folders and files for secrets: the device id of a game, the players and keys of a server. On Windows, a new folder has the rights of the one
/// above it, and those in a user's profile are private.
/// </summary>
public static class PrivateFolder
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>
    /// Creates a folder, and the missing ones above it, that only the current user can read. Does not change existing ones, which may be shared
    /// on purpose, but only what they contain under these names. Links lead out of them.
    /// </summary>
    /// <param name="secrets">Names of files and folders, with * for any text.</param>
    public static void Create(string path, params ReadOnlySpan<string> secrets)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(path);
            return;
        }

        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } parent && !Directory.Exists(parent))
            Create(parent);
        Directory.CreateDirectory(path, OwnerOnly);
        foreach (var name in secrets)
            foreach (var secret in new DirectoryInfo(path).EnumerateFileSystemInfos(name))
                if (secret.LinkTarget is null)
                    Restrict(secret.FullName);
    }

    /// <summary>
    /// Creates a file that only the current user can read, and only this process until it is closed. With another mode it may exist, but a link
    /// in its place is deleted.
    /// </summary>
    public static FileStream CreateFile(string path, FileMode mode = FileMode.CreateNew)
    {
        if (mode != FileMode.CreateNew)
            DeleteLink(path);
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.Write, Share = FileShare.None };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new(path, options);
    }

    /// <summary>
    /// To be called before writing to a file that may exist. In a folder that somebody else has packed, it can be a link to any file of this user.
    /// </summary>
    public static void DeleteLink(string path)
    {
        if (new FileInfo(path).LinkTarget is not null)
            File.Delete(path);
    }

    /// <summary>
    /// To be called at the start for a file that is continued. It can also be a hard link, which looks like any other file. So a copy replaces it.
    /// </summary>
    public static void Detach(string path)
    {
        DeleteLink(path);
        if (!File.Exists(path))
            return;
        var copy = $"{path}.{Guid.NewGuid():n}.new";
        try
        {
            File.Copy(path, copy);
            File.Move(copy, path, overwrite: true);
        }
        finally
        {
            File.Delete(copy);
        }
    }

    [UnsupportedOSPlatform("windows")]
    private static void Restrict(string path)
    {
        try
        {
            File.SetUnixFileMode(path, File.GetUnixFileMode(path) & OwnerOnly);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // It belongs to another user, or was deleted meanwhile.
        }
    }
}
