using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Geo;

/// <summary>Opens files that disappear when they are closed, even if the process is killed.</summary>
internal static class TemporaryFile
{
    public static SafeFileHandle Create(string folder)
    {
        var path = Path.Combine(folder, $"{Guid.NewGuid():n}.tmp");
        var file = File.OpenHandle(path, FileMode.CreateNew, FileAccess.ReadWrite, FileShare.Delete, FileOptions.DeleteOnClose);
        // Windows deletes the file of a killed process. Other systems do not, but let an open file be deleted.
        if (!OperatingSystem.IsWindows())
            File.Delete(path);
        return file;
    }

    /// <summary>Fills the whole buffer. A single read may return less than was asked for.</summary>
    public static void ReadExactly(this SafeFileHandle file, Span<byte> content, long offset)
    {
        while (content.Length > 0)
        {
            var read = RandomAccess.Read(file, content, offset);
            if (read == 0)
                throw new EndOfStreamException("The file is shorter than expected.");
            content = content[read..];
            offset += read;
        }
    }
}
