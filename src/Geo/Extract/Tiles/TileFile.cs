using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace MorvaneWorld.Geo;

/// <summary>Reads the features of single cells from the file that <see cref="MapImport"/> makes of an extract. Thread-safe.</summary>
public sealed class TileFile
{
    /// <summary>Size in bytes of the pieces in which the file is sent to other computers.</summary>
    public const int PieceLength = 64 * 1024;

    // Change it when tiles are stored differently, and the version of the game, because that also reads those of a server.
    internal const long Magic = 0x31_454C_4954_4D57;
    internal const int HeadLength = 5 * sizeof(long);

    /// <summary>
    /// Maximum size of a tile with all that it shares, packed and unpacked together. The densest quarter of a town has some 100 KB, and the
    /// largest lake 10 MB.
    /// </summary>
    private const int MaxTile = 64 << 20;

    private readonly ITileStorage storage;
    private readonly string? path;
    private readonly long index;
    private readonly long count;

    /// <summary>Throws an <see cref="InvalidDataException"/> if the file is not complete.</summary>
    /// <param name="path">
    /// The file is deleted if it turns out to be damaged, so that the next start reads the extract again. Null if it is on another computer, from
    /// where its whole index would have to be loaded to find that out.
    /// </param>
    internal TileFile(ITileStorage storage, string? path = null)
    {
        this.storage = storage;
        this.path = path;
        Span<long> head = stackalloc long[HeadLength / sizeof(long)];
        var length = storage.Length;
        if (length >= HeadLength)
            storage.ReadExactly(MemoryMarshal.AsBytes(head), 0);
        index = head[3];
        count = head[4];
        if (head[0] != Magic || index < 0 || count < 0 || count > (length - index) / Marshal.SizeOf<TileEntry>())
            throw new InvalidDataException("The tile file is not complete.");
        var room = MaxTile;
        var description = Read(new(head[1], (int)head[2]), ref room);
        Id = Convert.ToHexStringLower(SHA256.HashData(description).AsSpan(0, 16));
        var about = new PackedReader(description);
        var damage = about.ReadText();
        var hasStreets = about.ReadNumber() == 1;
        var busiest = new S2CellId(about.ReadNumber());
        Info = new(damage.Length > 0 ? damage : null, hasStreets, busiest is { IsValid: true, Level: MapTile.Level } ? busiest : null);
        if (path is not null && !about.ReadBytes(SHA256.HashSizeInBytes).SequenceEqual(HashOfIndex()))
            throw new InvalidDataException("The tile file is damaged.");
    }

    /// <summary>Changes with the content.</summary>
    public string Id { get; }

    public long Length => storage.Length;

    internal TileFileInfo Info { get; }

    /// <summary>Null if the file has no such piece.</summary>
    public byte[]? ReadPiece(int number)
    {
        var start = (long)number * PieceLength;
        if (start < 0 || start >= Length)
            return null;
        var piece = new byte[Math.Min(PieceLength, Length - start)];
        storage.ReadExactly(piece, start);
        return piece;
    }

    /// <summary>Empty if the extract has no data there, or if the disk returns other data than was written.</summary>
    internal TileContents Load(S2CellId cell)
    {
        var room = MaxTile;
        try
        {
            return Find(cell) is { } block ? TileContents.Read(Read(block, ref room), shared => Read(shared, ref room)) : TileContents.Empty;
        }
        catch (Exception damage) when (damage is InvalidDataException or IOException)
        {
            if (path is not null)
                File.Delete(path);
            return TileContents.Empty;
        }
    }

    private StoredBlock? Find(S2CellId cell)
    {
        Span<TileEntry> entry = stackalloc TileEntry[1];
        var low = 0L;
        var high = count;
        while (low < high)
        {
            var middle = (low + high) / 2;
            storage.ReadExactly(MemoryMarshal.AsBytes(entry), index + middle * Marshal.SizeOf<TileEntry>());
            if (entry[0].Cell == cell.Id)
                return new(entry[0].Offset, (int)entry[0].Length);
            if (entry[0].Cell < cell.Id)
                low = middle + 1;
            else
                high = middle;
        }

        return null;
    }

    private byte[] HashOfIndex()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        var buffer = new byte[32 * 1024];
        var end = index + count * Marshal.SizeOf<TileEntry>();
        for (var at = index; at < end; at += buffer.Length)
        {
            var part = buffer.AsSpan(0, (int)Math.Min(buffer.Length, end - at));
            storage.ReadExactly(part, at);
            hash.AppendData(part);
        }

        return hash.GetHashAndReset();
    }

    /// <param name="room">The number of bytes that may still be read.</param>
    private byte[] Read(StoredBlock block, ref int room)
    {
        if (block.Offset < 0 || block.Length < sizeof(int) || block.Length > room)
            throw new InvalidDataException("The tile file is damaged.");
        room -= block.Length;
        var packed = new byte[block.Length];
        storage.ReadExactly(packed, block.Offset);
        var length = BitConverter.ToInt32(packed);
        if (length < 0 || length > room)
            throw new InvalidDataException("The tile file is damaged.");
        room -= length;
        var content = new byte[length];
        // Compressed data contains a checksum, which is verified here.
        using var zlib = new ZLibStream(new MemoryStream(packed, sizeof(int), packed.Length - sizeof(int)), CompressionMode.Decompress);
        zlib.ReadExactly(content);
        return zlib.ReadByte() < 0 ? content : throw new InvalidDataException("The tile file is damaged.");
    }
}
