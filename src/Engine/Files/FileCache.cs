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

    /// <summary>Free disk space in bytes below which nothing is cached, so that the game can still be saved.</summary>
    private const long RoomForOthers = 100 << 20;

    /// <summary>Null if nothing valid is cached.</summary>
    public T? Read<T>(string name, Func<BinaryReader, T?> read)
        where T : class
    {
        try
        {
            var path = PathOf(name);
            var bytes = File.Exists(path) ? File.ReadAllBytes(path) : [];
            if (bytes.Length <= HashSize || !SHA256.HashData(bytes.AsSpan(HashSize)).AsSpan().SequenceEqual(bytes.AsSpan(0, HashSize)))
                return null;
            using var reader = new BinaryReader(new MemoryStream(bytes, HashSize, bytes.Length - HashSize));
            return reader.ReadString() == version ? read(reader) : null;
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
        write(writer);
        try
        {
            // No atomic write needed: the hash detects incomplete files.
            Directory.CreateDirectory(folder);
            if (new DriveInfo(folder).AvailableFreeSpace < RoomForOthers)
                throw new IOException("The disk is almost full.");
            using var file = File.Create(PathOf(name));
            var bytes = content.GetBuffer().AsSpan(0, (int)content.Length);
            file.Write(SHA256.HashData(bytes));
            file.Write(bytes);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Info($"{PathOf(name)} is not cached: {exception.Message}");
        }
    }

    private string PathOf(string name) => Path.Combine(folder, name);
}
