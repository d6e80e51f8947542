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
    /// <summary>Each is made once, because many clients can ask for one at the same time.</summary>
    private readonly Dictionary<string, Lazy<byte[]>> packs;

    private readonly Lazy<byte[]> offers;

    /// <param name="content">The folder "data".</param>
    public PackStock(string content)
    {
        packs = JsonSerializer.Deserialize<Dictionary<string, int>>(File.ReadAllBytes(Path.Combine(content, "server", "asset-packs.json")))!
            .ToDictionary(pack => pack.Key, pack => new Lazy<byte[]>(() => Make(pack.Key, kilobytes: pack.Value)));
        offers = new(() => JsonSerializer.SerializeToUtf8Bytes(packs.Select(pack => new
        {
            Name = pack.Key,
            Size = pack.Value.Value.Length,
            Hash = Convert.ToHexStringLower(SHA256.HashData(pack.Value.Value)),
            Addresses = new[] { NoteOf(pack.Key) },
        })));
    }

    /// <summary>Name, size in bytes, SHA-256 and asset addresses of each pack.</summary>
    public byte[] Offers => offers.Value;

    public byte[]? Find(string name) => packs.GetValueOrDefault(name)?.Value;

    private static string NoteOf(string name) => $"assets/_bundledassets/notes/{name}.txt";

    private static byte[] Make(string name, int kilobytes)
    {
        var stuffing = new byte[kilobytes * 1024];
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
