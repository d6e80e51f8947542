namespace MorvaneWorld.Geo;

/// <summary>A line or outline with its tags. Points that are missing in the extract are left out.</summary>
internal sealed record OsmWay(long Id, S2LatLng[] Points, Dictionary<string, string> Tags);

/// <summary>One of the outlines of a multipolygon, with the holes inside it.</summary>
/// <param name="Part">The number of the outline.</param>
/// <param name="OuterTags">The tags of its first outer way, which some multipolygons have instead of their own.</param>
internal sealed record OsmPolygon(
    long Id, int Part, S2LatLng[] Outline, S2LatLng[][] Holes, Dictionary<string, string> Tags, Dictionary<string, string> OuterTags);

/// <summary>An outer way with tags of its own, and the tags of its multipolygon.</summary>
internal sealed record OsmOuterWay(long Id, Dictionary<string, string> Tags, Dictionary<string, string> OuterTags);

/// <summary>A point, such as a tree.</summary>
internal sealed record OsmPoint(long Id, S2LatLng Place, Dictionary<string, string> Tags);

/// <summary>
/// The features of an extract in or near a cell, complete and with all tags of <see cref="StoredTags"/>. The elements of each list are
/// sorted by their id.
/// </summary>
internal sealed class TileContents
{
    public static readonly TileContents Empty = new();

    public List<OsmPolygon> Polygons { get; } = [];

    public List<OsmOuterWay> OuterWays { get; } = [];

    public List<OsmWay> Ways { get; } = [];

    public List<OsmPoint> Points { get; } = [];

    /// <param name="readShared">Reads a feature that several tiles share.</param>
    public static TileContents Read(ReadOnlySpan<byte> tile, Func<StoredBlock, byte[]> readShared)
    {
        var contents = new TileContents();
        contents.Add(tile, readShared);
        return contents;
    }

    private void Add(ReadOnlySpan<byte> tile, Func<StoredBlock, byte[]> readShared)
    {
        var reader = new PackedReader(tile);
        var tags = new (string Key, string Value)[reader.ReadCount()];
        for (var i = 0; i < tags.Length; i++)
            tags[i] = (reader.ReadText(), reader.ReadText());
        while (!reader.IsAtEnd)
        {
            var kind = (int)reader.ReadNumber();
            var id = reader.ReadSigned();
            var part = (int)reader.ReadNumber();
            if (kind >= StoredFeature.IsShared)
                Add(readShared(new((long)reader.ReadNumber(), (int)reader.ReadNumber())), readShared);
            else
                Add((FeatureKind)kind, id, part, ReadTags(ref reader, tags), ReadLines(ref reader));
        }
    }

    private void Add(FeatureKind kind, long id, int part, Dictionary<string, string>[] tags, S2LatLng[][] lines)
    {
        switch (kind)
        {
            case FeatureKind.Polygon:
                Polygons.Add(new(id, part, lines[0], lines[1..], tags[0], tags[1]));
                break;
            case FeatureKind.OuterWay:
                OuterWays.Add(new(id, tags[0], tags[1]));
                break;
            case FeatureKind.Way:
                Ways.Add(new(id, lines[0], tags[0]));
                break;
            case FeatureKind.Point:
                Points.Add(new(id, lines[0][0], tags[0]));
                break;
        }
    }

    private static Dictionary<string, string>[] ReadTags(ref PackedReader reader, (string Key, string Value)[] known)
    {
        var lists = new Dictionary<string, string>[reader.ReadCount()];
        for (var i = 0; i < lists.Length; i++)
        {
            lists[i] = [];
            for (var left = reader.ReadCount(); left > 0; left--)
            {
                var (key, value) = known[(int)reader.ReadNumber()];
                lists[i].TryAdd(key, value);
            }
        }

        return lists;
    }

    private static S2LatLng[][] ReadLines(ref PackedReader reader)
    {
        var lines = new S2LatLng[reader.ReadCount()][];
        for (var i = 0; i < lines.Length; i++)
        {
            lines[i] = new S2LatLng[reader.ReadCount()];
            var lat = 0L;
            var lng = 0L;
            for (var k = 0; k < lines[i].Length; k++)
            {
                lat += reader.ReadSigned();
                lng += reader.ReadSigned();
                lines[i][k] = new FixedPlace((int)lat, (int)lng).ToLatLng();
            }
        }

        return lines;
    }
}
