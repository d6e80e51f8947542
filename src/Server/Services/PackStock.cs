using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace MorvaneWorld.Server.Services;

/// <summary>
/// Simulates a store of asset packs. The game ships with all assets, so the packs contain only a note and random data of a realistic size.
/// </summary>
internal sealed class PackStock
{
    private readonly Dictionary<string, int> kilobytes;
    private readonly Lazy<byte[]> offers;

    /// <summary>Packs that are being downloaded. Many clients can ask for one at the same time, and making it is slow.</summary>
    private readonly Dictionary<string, WeakReference<byte[]>> recent = [];

    /// <param name="content">The folder "data".</param>
    public PackStock(string content)
    {
        kilobytes = JsonSerializer.Deserialize<Dictionary<string, int>>(File.ReadAllBytes(Path.Combine(content, "server", "asset-packs.json")))!;
        offers = new(() => JsonSerializer.SerializeToUtf8Bytes(kilobytes.Keys.Select(name =>
        {
            var pack = Make(name);
            var hash = Convert.ToHexStringLower(SHA256.HashData(pack));
            return new { Name = name, Size = pack.Length, Hash = hash, Addresses = new[] { NoteOf(name) } };
        })));
    }

    /// <summary>Name, size in bytes, SHA-256 and asset addresses of each pack.</summary>
    public byte[] Offers => offers.Value;

    public byte[]? Find(string name)
    {
        if (!kilobytes.ContainsKey(name))
            return null;
        lock (recent)
        {
            if (recent.TryGetValue(name, out var known) && known.TryGetTarget(out var pack))
                return pack;
            pack = Make(name);
            recent[name] = new(pack);
            return pack;
        }
    }

    private static string NoteOf(string name) => $"assets/_bundledassets/notes/{name}.txt";

    private byte[] Make(string name)
    {
        var stuffing = new byte[kilobytes[name] * 1024];
        new Random(stuffing.Length).NextBytes(stuffing);
        using var pack = new MemoryStream();
        using (var archive = new ZipArchive(pack, ZipArchiveMode.Create, leaveOpen: true))
        {
            Add(NoteOf(name), Encoding.UTF8.GetBytes($"{name}: monsters not included."));
            Add("stuffing", stuffing);

            void Add(string entryName, byte[] bytes)
            {
                var entry = archive.CreateEntry(entryName, CompressionLevel.NoCompression);
                entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
                using var stream = entry.Open();
                stream.Write(bytes);
            }
        }

        return pack.ToArray();
    }
}
