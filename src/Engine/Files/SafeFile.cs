namespace MorvaneWorld.Engine.Files;

/// <summary>
/// Writes files atomically, so that they survive a crash: to a temporary file, flushed to disk and then renamed. The previous content is
/// kept as ".previous".
/// </summary>
public static class SafeFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        var folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        Directory.CreateDirectory(folder);
        // A name of its own, so that two writers never mix their bytes.
        var temporary = $"{path}.{Guid.NewGuid():n}.new";
        try
        {
            using (var stream = new FileStream(temporary, FileMode.CreateNew, FileAccess.Write, FileShare.None))
            {
                stream.Write(content);
                stream.Flush(flushToDisk: true);
            }

            // Copied, not moved: at no moment is there no file.
            if (File.Exists(path))
                File.Copy(path, Previous(path), overwrite: true);
            File.Move(temporary, path, overwrite: true);
        }
        catch
        {
            File.Delete(temporary);
            throw;
        }
    }

    public static void Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// What <paramref name="read"/> makes of the file; nothing when there is none. One that it cannot read counts as none
    /// too and is put aside as ".damaged". Where old content is better than none, the one before is tried then.
    /// </summary>
    public static T? Read<T>(string path, Func<byte[], T?> read, bool orPrevious = false)
        where T : class =>
        ReadOne(path, read) ?? (orPrevious ? ReadOne(Previous(path), read) : null);

    public static string? ReadText(string path) => Read(path, System.Text.Encoding.UTF8.GetString);

    /// <summary>
    /// Writes or deletes files that the game can go on without. A disk that refuses is expected, so it gets one line in the log
    /// and no stack trace.
    /// </summary>
    /// <returns>Whether it worked.</returns>
    public static bool Try(Action change, string what)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Cannot save {what}: {exception.Message}");
            return false;
        }
    }

    /// <summary>Removes the file with the content kept beside it.</summary>
    public static void Delete(string path)
    {
        File.Delete(path);
        File.Delete(Previous(path));
    }

    private static string Previous(string path) => path + ".previous";

    private static T? ReadOne<T>(string path, Func<byte[], T?> read)
        where T : class
    {
        if (!File.Exists(path))
            return null;
        try
        {
            if (read(File.ReadAllBytes(path)) is { } content)
                return content;
            Log.Warning($"\"{path}\" is damaged and put aside.");
        }
        catch (Exception exception)
        {
            Log.Warning($"\"{path}\" cannot be read and is put aside: {exception.Message}");
        }

        try
        {
            File.Move(path, path + ".damaged", overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{path}\" cannot be put aside: {exception.Message}");
        }

        return null;
    }
}
