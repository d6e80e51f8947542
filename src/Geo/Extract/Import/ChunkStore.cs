using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Geo;

/// <summary>
/// Packed records in a temporary file, found by their id. Memory holds only the first id of each chunk. Not thread-safe while chunks are
/// added, but after that.
/// </summary>
internal sealed class ChunkStore(string folder) : IDisposable
{
    private readonly SafeFileHandle file = TemporaryFile.Create(folder);
    private readonly List<long> firstIds = [];
    private readonly List<long> offsets = [0];

    // Ids ascend within a run. A sorted extract has a single one.
    private readonly List<int> runs = [];
    private long lastId;

    public int Count => firstIds.Count;

    /// <summary>Whether all ids ascend, so that none occurs twice.</summary>
    public bool IsSorted => runs.Count <= 1;

    public void Add(PackedChunks added)
    {
        RandomAccess.Write(file, added.Data.Written, offsets[^1]);
        foreach (var chunk in added.Chunks)
        {
            if (runs.Count == 0 || chunk.FirstId <= lastId)
                runs.Add(Count);
            firstIds.Add(chunk.FirstId);
            offsets.Add(offsets[^1] + chunk.Length);
            lastId = chunk.LastId;
        }
    }

    public long FirstIdOf(int chunk) => firstIds[chunk];

    /// <summary>Whether a chunk of a sorted store is the only one that can contain an id.</summary>
    public bool IsOnlyPlaceFor(long id, int chunk) =>
        IsSorted && id >= firstIds[chunk] && (chunk + 1 == firstIds.Count || id < firstIds[chunk + 1]);

    /// <summary>The chunks that may contain an id, the most recently added first.</summary>
    public ChunkSearch Find(long id) => new(this, id);

    /// <summary>Reads a chunk into a buffer, which grows as needed.</summary>
    public ReadOnlySpan<byte> Read(int chunk, ref byte[] buffer)
    {
        var length = (int)(offsets[chunk + 1] - offsets[chunk]);
        if (buffer.Length < length)
            buffer = new byte[length * 2];
        var content = buffer.AsSpan(0, length);
        file.ReadExactly(content, offsets[chunk]);
        return content;
    }

    public void Dispose() => file.Dispose();

    internal struct ChunkSearch(ChunkStore store, long id)
    {
        private int run = store.runs.Count;

        public int Current { get; private set; }

        public readonly ChunkSearch GetEnumerator() => this;

        public bool MoveNext()
        {
            while (--run >= 0)
            {
                var start = store.runs[run];
                var end = run + 1 < store.runs.Count ? store.runs[run + 1] : store.Count;
                var found = store.firstIds.BinarySearch(start, end - start, id, null);
                Current = found >= 0 ? found : ~found - 1;
                if (Current >= start)
                    return true;
            }

            return false;
        }
    }
}
