using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Geo;

/// <summary>Writes a tile file: a head, compressed blocks in any order, and an index. Thread-safe. It is valid only once finished.</summary>
internal sealed class TileFileWriter(SafeFileHandle file)
{
    private readonly List<TileEntry> entries = [];
    private long end = TileFile.HeadLength;

    public StoredBlock Add(ReadOnlySpan<byte> content)
    {
        var packed = new MemoryStream();
        packed.Write(BitConverter.GetBytes(content.Length));
        using (var zlib = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            zlib.Write(content);
        return Write(packed.GetBuffer().AsSpan(0, (int)packed.Length));
    }

    public void AddTile(S2CellId cell, ReadOnlySpan<byte> content)
    {
        var block = Add(content);
        lock (entries)
            entries.Add(new(cell.Id, block.Offset, block.Length));
    }

    public void Finish(TileFileInfo info)
    {
        entries.Sort((a, b) => a.Cell.CompareTo(b.Cell));
        var index = Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(entries)));
        var text = new PackedWriter();
        text.WriteText(info.Damage ?? "");
        text.WriteNumber(info.HasStreets ? 1 : 0);
        text.WriteNumber(info.BusiestCell?.Id ?? 0);
        text.WriteBytes(SHA256.HashData(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(entries))));
        // The same extract makes another file the next time. See TileFile.Id.
        text.WriteBytes(Guid.NewGuid().ToByteArray());
        var about = Add(text.Written);
        // The head is written last, when everything else is on the disk.
        RandomAccess.FlushToDisk(file);
        RandomAccess.Write(file, MemoryMarshal.AsBytes<long>([TileFile.Magic, about.Offset, about.Length, index.Offset, entries.Count]), 0);
        RandomAccess.FlushToDisk(file);
    }

    private StoredBlock Write(ReadOnlySpan<byte> content)
    {
        var offset = Interlocked.Add(ref end, content.Length) - content.Length;
        RandomAccess.Write(file, content, offset);
        return new(offset, content.Length);
    }
}
