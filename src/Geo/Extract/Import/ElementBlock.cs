using System.Runtime.InteropServices;

namespace MorvaneWorld.Geo;

/// <summary>A tagged point, such as a tree.</summary>
internal sealed record ImportedPoint(long Id, FixedPlace Place, int[] Tags);

/// <summary>A multipolygon, with the ids of its ways.</summary>
internal sealed record ImportedMultipolygon(long Id, int[] Tags, long[] Outer, long[] Inner);

/// <summary>A group of records in ascending order of their ids.</summary>
internal readonly record struct Chunk(long FirstId, long LastId, int Length);

/// <summary>Records with ids, packed in chunks.</summary>
internal sealed class PackedChunks
{
    public PackedWriter Data { get; } = new();

    public List<Chunk> Chunks { get; } = [];

    public void Clear()
    {
        Data.Clear();
        Chunks.Clear();
    }
}

/// <summary>The elements of a section of an extract, packed so that hundreds of millions of them fit on the disk.</summary>
internal sealed class ElementBlock
{
    // Small chunks are faster to search, large ones need less memory for their index.
    private const int NodesPerChunk = 128;
    private const int WaysPerChunk = 32;

    private readonly record struct Node(long Id, FixedPlace Place);

    private readonly record struct Way(long Id, int Start, int Length);

    private readonly List<Node> nodes = [];
    private readonly List<Way> ways = [];
    private readonly PackedWriter wayData = new();

    public PackedChunks Nodes { get; } = new();

    public PackedChunks Ways { get; } = new();

    public List<ImportedPoint> Points { get; } = [];

    public List<ImportedMultipolygon> Multipolygons { get; } = [];

    public void AddNode(long id, FixedPlace place, List<ImportedTag> tags)
    {
        nodes.Add(new(id, place));
        if (tags.Exists(tag => tag.Role.HasFlag(TagRole.Point)))
            Points.Add(new(id, place, NumbersOf(tags)));
    }

    public void AddMultipolygon(long id, List<long> outer, List<long> inner, List<ImportedTag> tags) =>
        Multipolygons.Add(new(id, NumbersOf(tags), [.. outer], [.. inner]));

    /// <param name="places">Those of its nodes, if the extract has them there. Otherwise they are looked up later.</param>
    public void AddWay(long id, List<long> nodeIds, List<FixedPlace> places, List<ImportedTag> tags)
    {
        var start = wayData.Length;
        wayData.WriteNumber(tags.Count);
        foreach (var tag in tags)
            wayData.WriteNumber(tag.Number);
        wayData.WriteLine(CollectionsMarshal.AsSpan(places));
        var last = 0L;
        foreach (var node in places.Count > 0 ? [] : nodeIds)
        {
            wayData.WriteSigned(node - last);
            last = node;
        }

        ways.Add(new(id, start, wayData.Length - start));
    }

    /// <summary>Makes room for the elements of another section.</summary>
    public void Clear()
    {
        nodes.Clear();
        ways.Clear();
        wayData.Clear();
        Nodes.Clear();
        Ways.Clear();
        Points.Clear();
        Multipolygons.Clear();
    }

    /// <summary>Packs all nodes and ways that were added.</summary>
    public void Pack()
    {
        foreach (var group in Sorted(nodes, node => node.Id).Chunk(NodesPerChunk))
        {
            var start = Nodes.Data.Length;
            var last = new Node(group[0].Id, default);
            foreach (var node in group)
            {
                Nodes.Data.WriteSigned(node.Id - last.Id);
                Nodes.Data.WriteSigned(node.Place.Lat - (long)last.Place.Lat);
                Nodes.Data.WriteSigned(node.Place.Lng - (long)last.Place.Lng);
                last = node;
            }

            Nodes.Chunks.Add(new(group[0].Id, last.Id, Nodes.Data.Length - start));
        }

        foreach (var group in Sorted(ways, way => way.Id).Chunk(WaysPerChunk))
        {
            var start = Ways.Data.Length;
            var last = group[0].Id;
            foreach (var way in group)
            {
                Ways.Data.WriteSigned(way.Id - last);
                Ways.Data.WriteNumber(way.Length);
                Ways.Data.WriteBytes(wayData.Written.Slice(way.Start, way.Length));
                last = way.Id;
            }

            Ways.Chunks.Add(new(group[0].Id, last, Ways.Data.Length - start));
        }
    }

    private static int[] NumbersOf(List<ImportedTag> tags) => [.. tags.Select(tag => tag.Number)];

    /// <summary>Extracts are nearly always sorted. If not, the last of several elements with the same id counts.</summary>
    private static IEnumerable<T> Sorted<T>(List<T> elements, Func<T, long> idOf)
    {
        for (var i = 1; i < elements.Count; i++)
            if (idOf(elements[i]) <= idOf(elements[i - 1]))
                return elements.GroupBy(idOf).Select(same => same.Last()).OrderBy(idOf);
        return elements;
    }
}
