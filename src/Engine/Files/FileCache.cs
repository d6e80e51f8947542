using System.Security.Cryptography;

namespace MorvaneWorld.Engine.Files;

/// <summary>
/// Caches expensive results in a folder, one file per key. Damaged or outdated files count as missing and are replaced. If the folder is
/// not writable, nothing is cached. Thread-safe.
/// </summary>
/// <param name="version">Identifies the code that produces the content. Entries with another version are ignored.</param>
public sealed class FileCache(string folder, string version)
{
    private const int HashSize = SHA256.HashSizeInBytes;

    /// <summary>Null if nothing valid is cached.</summary>
    public T? Read<T>(string name, Func<BinaryReader, T?> read)
        where T : class
    {
        try
        {
            var path = PathOf(name);
            var bytes = IsFile(path) ? File.ReadAllBytes(path) : [];
            if (bytes.Length <= HashSize || !SHA256.HashData(bytes.AsSpan(HashSize)).AsSpan().SequenceEqual(bytes.AsSpan(0, HashSize)))
                return null;
            using var reader = new BinaryReader(new MemoryStream(bytes, HashSize, bytes.Length - HashSize));
            return HasThisVersion(reader) ? read(reader) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>
    /// Maps an entry that consists only of such items into memory. The system loads the parts that are read and can drop them again.
    /// Null if nothing valid is cached.
    /// </summary>
    public MappedItems<T>? Map<T>(string name)
        where T : unmanaged
    {
        try
        {
            var path = PathOf(name);
            if (!IsFile(path))
                return null;
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, bufferSize: 1 << 16);
            var hash = new byte[HashSize];
            file.ReadExactly(hash);
            if (!SHA256.HashData(file).AsSpan().SequenceEqual(hash))
                return null;
            file.Position = HashSize;
            using var reader = new BinaryReader(file);
            return HasThisVersion(reader) ? new MappedItems<T>(file, file.Position) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public void Write(string name, Action<BinaryWriter> write)
    {
        using var content = new MemoryStream();
        using var writer = new BinaryWriter(content);
        writer.Write(version);
        content.Position = Aligned(content.Position);
        write(writer);
        try
        {
            Directory.CreateDirectory(folder);
            if (DiskSpace.ForCaches(folder) < 0)
                throw new IOException("The disk is almost full.");
            var bytes = content.GetBuffer().AsSpan(0, (int)content.Length);
            // A mapped file must not be overwritten, only replaced: reading beyond its new end would end the process.
            var path = PathOf(name);
            // Not overwritten, because it may be a link to another file.
            File.Delete(path + ".new");
            using (var file = new FileStream(path + ".new", FileMode.CreateNew))
            {
                file.Write(SHA256.HashData(bytes));
                file.Write(bytes);
            }

            File.Move(path + ".new", path, overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Info($"{PathOf(name)} is not cached: {exception.Message}");
        }
    }

    /// <summary>The content starts at a multiple of 8 bytes, so that mapped items can be read in place.</summary>
    private static long Aligned(long position) => (position + 7) & ~7L;

    /// <summary>Leaves the reader at the start of the content.</summary>
    private bool HasThisVersion(BinaryReader reader)
    {
        var isThis = reader.ReadString() == version;
        reader.BaseStream.Position = Aligned(reader.BaseStream.Position);
        return isThis;
    }

    /// <summary>Not a link, which somebody else may have packed with the folder. It could lead to a device that never ends.</summary>
    private static bool IsFile(string path) => new FileInfo(path) is { Exists: true, LinkTarget: null };

    private string PathOf(string name) => Path.Combine(folder, name);
}
