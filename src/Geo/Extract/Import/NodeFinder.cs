/*
 * Looks up nodes in the chunk used last, then in those that the store suggests, newest first. Load
 * keeps decoded chunks in a fixed number of slots, so repeated lookups need neither the file nor
 * decoding.
 */
namespace MorvaneWorld.Geo;

/// <summary>Finds the places of nodes by their id. Each thread needs its own.</summary>
internal sealed class NodeFinder(ChunkStore nodes)
{
    private sealed class Slot
    {
        public int Chunk = -1;
        public int Count;
        /// <summary>
        /// Must hold a full chunk, which has up to ElementBlock.NodesPerChunk nodes.
        /// </summary>
        public long[] Ids = new long[128];
        public FixedPlace[] Places = new FixedPlace[128];
    }

    // Neighbouring ways share nodes, so most lookups need one of the recent chunks.
    private readonly Slot?[] recent = new Slot?[2048];
    private byte[] buffer = [];
    private Slot? last;

    public FixedPlace? Find(long id)
    {
        // True only for a sorted store, where a miss in this chunk is final. Otherwise a newer
        // chunk could have another version.
        if (last is not null && nodes.IsOnlyPlaceFor(id, last.Chunk))
            return FindIn(last, id);
        foreach (var chunk in nodes.Find(id))
        {
            last = Load(chunk);
            if (FindIn(last, id) is { } place)
                return place;
        }

        return null;
    }

    private static FixedPlace? FindIn(Slot slot, long id)
    {
        var found = slot.Ids.AsSpan(0, slot.Count).BinarySearch(id);
        return found >= 0 ? slot.Places[found] : null;
    }

    private Slot Load(int chunk)
    {
        // Chunks 5 and 2053 share slot 5, and the one loaded later replaces the other.
        var slot = recent[chunk % recent.Length] ??= new();
        if (slot.Chunk == chunk)
            return slot;
        var reader = new PackedReader(nodes.Read(chunk, ref buffer));
        slot.Chunk = chunk;
        slot.Count = 0;
        var id = nodes.FirstIdOf(chunk);
        var lat = 0L;
        var lng = 0L;
        while (!reader.IsAtEnd)
        {
            id += reader.ReadSigned();
            lat += reader.ReadSigned();
            lng += reader.ReadSigned();
            slot.Ids[slot.Count] = id;
            slot.Places[slot.Count++] = new((int)lat, (int)lng);
        }

        return slot;
    }
}
