/*
 * Decodes packed ways and replaces the ids of their nodes with places. In goes through a whole
 * chunk and Find searches for a single id; both end in Resolve, which asks a NodeFinder for places
 * that the way does not hold itself. The buffers and the list of points are reused between calls,
 * which is why threads cannot share an instance.
 */
namespace MorvaneWorld.Geo;

/// <summary>A way with its tags and the places of its nodes. Nodes that are missing in the extract are left out.</summary>
internal sealed record ImportedWay(long Id, int[] Tags, FixedPlace[] Points);

/// <summary>Reads the ways of an extract. Each thread needs its own.</summary>
internal sealed class ImportedWays(ChunkStore ways, ChunkStore nodes)
{
    private readonly NodeFinder places = new(nodes);
    private readonly List<FixedPlace> points = [];
    private byte[] buffer = [];
    /// <summary>
    /// Separate from the other buffer, because In still reads from that one while IsNewest loads
    /// further chunks.
    /// </summary>
    private byte[] single = [];

    /// <summary>All ways of a chunk that have at least two points.</summary>
    public List<ImportedWay> In(int chunk)
    {
        var found = new List<ImportedWay>();
        var reader = new PackedReader(ways.Read(chunk, ref buffer));
        var id = ways.FirstIdOf(chunk);
        while (!reader.IsAtEnd)
        {
            // Ids are stored as differences: 100 and 103 are a first id of 100 with the steps 0
            // and 3.
            id += reader.ReadSigned();
            var way = reader.ReadBytes(reader.ReadCount());
            if ((ways.IsSorted || IsNewest(id, chunk)) && Resolve(id, way) is { } resolved)
                found.Add(resolved);
        }

        return found;
    }

    /// <summary>
    /// Chunks come newest first, so the first hit is the version that counts. If that one has too
    /// few points, the result is null and no older one is tried.
    /// </summary>
    public ImportedWay? Find(long id)
    {
        foreach (var chunk in ways.Find(id))
        {
            if (TryRead(chunk, id, out var way))
                return Resolve(id, way);
        }

        return null;
    }

    /// <summary>Whether no chunk that was added later has another version of the way.</summary>
    private bool IsNewest(long id, int chunk)
    {
        foreach (var candidate in ways.Find(id))
        {
            if (candidate == chunk)
                return true;
            if (TryRead(candidate, id, out _))
                return false;
        }

        return true;
    }

    /// <summary>
    /// The bytes found lie in the shared buffer and are valid until the next call.
    /// </summary>
    private bool TryRead(int chunk, long wanted, out ReadOnlySpan<byte> way)
    {
        var reader = new PackedReader(ways.Read(chunk, ref single));
        var id = ways.FirstIdOf(chunk);
        while (!reader.IsAtEnd)
        {
            id += reader.ReadSigned();
            way = reader.ReadBytes(reader.ReadCount());
            if (id == wanted)
                return true;
        }

        way = default;
        return false;
    }

    private ImportedWay? Resolve(long id, ReadOnlySpan<byte> way)
    {
        var reader = new PackedReader(way);
        var tags = new int[reader.ReadCount()];
        for (var i = 0; i < tags.Length; i++)
            tags[i] = (int)reader.ReadNumber();
        points.Clear();
        var lat = 0L;
        var lng = 0L;
        for (var left = reader.ReadCount(); left > 0; left--)
        {
            lat += reader.ReadSigned();
            lng += reader.ReadSigned();
            Add(new((int)lat, (int)lng));
        }

        // ElementBlock.AddWay writes node ids only if it has no places. They have no count and run
        // to the end of the way.
        var node = 0L;
        while (!reader.IsAtEnd)
        {
            node += reader.ReadSigned();
            if (places.Find(node) is { } place)
                Add(place);
        }

        return points.Count > 1 ? new(id, tags, [.. points]) : null;
    }

    private void Add(FixedPlace place)
    {
        // Drops repeats in a row only: A, A, B, A becomes A, B, A, so a closed way keeps its end.
        if (points.Count == 0 || points[^1] != place)
            points.Add(place);
    }
}
