using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Geo;

/// <summary>Sorts records roughly by their cell, in a temporary file: each bucket holds whole areas and fits into memory. Thread-safe.</summary>
internal sealed class CellBuckets(string folder) : IDisposable
{
    public const int Count = 256;

    // Tiles of the same area, about 20 km wide, are stored next to each other.
    private const int AreaLevel = 9;
    private const int MaxWaiting = 64 * 1024;

    private sealed class Bucket
    {
        public readonly PackedWriter Waiting = new();
        public readonly List<(long Offset, int Length)> Written = [];
    }

    private readonly SafeFileHandle file = TemporaryFile.Create(folder);
    private readonly Bucket[] buckets = [.. Enumerable.Range(0, Count).Select(_ => new Bucket())];
    private long end;

    public void Add(S2CellId cell, ReadOnlySpan<byte> record)
    {
        var bucket = buckets[Dice.Mix(cell.ParentForLevel(AreaLevel).Id) % Count];
        lock (bucket)
        {
            bucket.Waiting.WriteNumber(cell.Id);
            bucket.Waiting.WriteNumber(record.Length);
            bucket.Waiting.WriteBytes(record);
            if (bucket.Waiting.Length < MaxWaiting)
                return;
            var length = bucket.Waiting.Length;
            var offset = Interlocked.Add(ref end, length) - length;
            RandomAccess.Write(file, bucket.Waiting.Written, offset);
            bucket.Written.Add((offset, length));
            bucket.Waiting.Clear();
        }
    }

    /// <summary>All records of a bucket, each after its cell and its length.</summary>
    public byte[] Read(int number)
    {
        var bucket = buckets[number];
        var content = new byte[bucket.Written.Sum(part => part.Length) + bucket.Waiting.Length];
        var start = 0;
        foreach (var part in bucket.Written)
        {
            file.ReadExactly(content.AsSpan(start, part.Length), part.Offset);
            start += part.Length;
        }

        bucket.Waiting.Written.CopyTo(content.AsSpan(start));
        return content;
    }

    public void Dispose() => file.Dispose();
}
