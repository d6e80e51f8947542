using System.Text;

namespace MorvaneWorld.Engine.Files;

/// <summary>
/// Writes files atomically, so that they survive a crash: to a temporary file, flushed to disk and then renamed. The previous content is
/// kept as ".previous". Only the current user can read both, because many of these files contain secrets.
/// </summary>
public static class SafeFile
{
    /// <summary>By default, "?" also stands for no character.</summary>
    private static readonly EnumerationOptions ExactLength = new() { MatchType = MatchType.Simple };

    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        var folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        Directory.CreateDirectory(folder);
        // A unique name, so that concurrent writers do not mix their data.
        var temporary = $"{path}.{Guid.NewGuid():n}.new";
        var copy = $"{path}.{Guid.NewGuid():n}.new";
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, Share = FileShare.None };
        // Windows throws here. It gives a file the rights of its folder.
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var stream = new FileStream(temporary, options))
            {
                stream.Write(content);
                stream.Flush(flushToDisk: true);
            }

            // Copied instead of moved, so that the file exists at all times. Fails if it cannot be opened, so nothing unread is replaced.
            // A link is only replaced. In a folder that somebody else has packed, it could lead to a secret, and the folder may be sent back.
            if (new FileInfo(path) is { Exists: true, LinkTarget: null })
            {
                File.Copy(path, copy);
                File.Move(copy, Previous(path), overwrite: true);
            }

            File.Move(temporary, path, overwrite: true);
        }
        catch
        {
            File.Delete(copy);
            File.Delete(temporary);
            throw;
        }
    }

    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Reads a file with <paramref name="read"/>. Null if it does not exist or is damaged; a damaged file is renamed to ".damaged".
    /// With <paramref name="orPrevious"/>, the previous version of the file is read in that case.
    /// </summary>
    /// <param name="mustOpen">
    /// Whether to throw if the file exists but cannot be opened, because it belongs to another user, another program uses it, or its content is
    /// still on a server. Otherwise the result is null. Such a file is not damaged, and stays where it is.
    /// </param>
    public static T? Read<T>(string path, Func<byte[], T?> read, bool orPrevious = false, bool mustOpen = false)
        where T : class =>
        ReadOne(path, read, mustOpen) ?? (orPrevious ? ReadOne(Previous(path), read, mustOpen) : null);

    public static string? ReadText(string path) => Read(path, Encoding.UTF8.GetString);

    /// <summary>
    /// Writes or deletes a file that the game can do without. An expected error of the disk is logged as one line without a stack trace.
    /// </summary>
    /// <param name="isLogged">False for a retry, so that the same error is logged only once.</param>
    /// <returns>Whether it worked.</returns>
    public static bool Try(Action change, string what, bool isLogged = true)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            if (isLogged)
                Log.Warning($"Cannot save {what}: {exception.Message}");
            return false;
        }
    }

    /// <summary>Deletes the file and its previous version.</summary>
    public static void Delete(string path)
    {
        File.Delete(path);
        File.Delete(Previous(path));
    }

    /// <summary>
    /// Deletes the temporary files that a killed process has left in a folder, which may also contain those of other programs. Those of the last
    /// hour may still be in use.
    /// </summary>
    public static void DeleteLeftovers(string folder) => Try(
        () =>
        {
            foreach (var file in new DirectoryInfo(folder).EnumerateFiles($"*.{new string('?', 32)}.new", ExactLength))
            {
                if (DateTime.UtcNow - file.LastWriteTimeUtc > TimeSpan.FromHours(1))
                    file.Delete();
            }
        },
        $"space in {folder}");

    /// <summary>As many bytes as the file has. It may be a link to a device that never ends, of which one byte is read.</summary>
    public static byte[] ReadAll(string path)
    {
        using var file = File.OpenRead(path);
        var bytes = new byte[Math.Max(1, file.Length)];
        return bytes[..file.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false)];
    }

    private static string Previous(string path) => path + ".previous";

    private static T? ReadOne<T>(string path, Func<byte[], T?> read, bool mustOpen)
        where T : class
    {
        if (!File.Exists(path))
            return null;
        byte[] bytes;
        try
        {
            bytes = ReadAll(path);
        }
        catch (Exception exception) when (!mustOpen && exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{path}\" cannot be read: {exception.Message}");
            return null;
        }

        try
        {
            if (read(bytes) is { } content)
                return content;
            Log.Warning($"\"{path}\" is damaged and will be renamed.");
        }
        catch (Exception exception)
        {
            Log.Warning($"\"{path}\" cannot be read and will be renamed: {exception.Message}");
        }

        try
        {
            File.Move(path, path + ".damaged", overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{path}\" cannot be renamed: {exception.Message}");
        }

        return null;
    }
}
