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

    /// <summary>
    /// Maximum length of all lines and outlines together in metres. They are complete, and the shore of a large lake has thousands of
    /// kilometres. Absurd ones would be divided into pieces until the memory is full.
    /// </summary>
    private const double MaxLength = 200_000_000;

    /// <summary>See <see cref="OsmPolygon"/>.</summary>
    private const int MaxTagLists = 2;

    private double length;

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
                Add(readShared(new((long)reader.ReadNumber(), (int)reader.ReadNumber())), _ => throw Damage());
            else
                Add((FeatureKind)kind, id, part, ReadTags(ref reader, tags), ReadLines(ref reader));
        }
    }

    private void Add(FeatureKind kind, long id, int part, Dictionary<string, string>[] tags, S2LatLng[][] lines)
    {
        switch (kind, tags, lines)
        {
            case (FeatureKind.Polygon, [var own, var outer], [{ Length: >= 3 } outline, .. var holes]):
                Polygons.Add(new(id, part, outline, holes, own, outer));
                break;
            case (FeatureKind.OuterWay, [var own, var outer], []):
                OuterWays.Add(new(id, own, outer));
                break;
            case (FeatureKind.Way, [var own], [{ Length: >= 2 } line]):
                Ways.Add(new(id, line, own));
                break;
            case (FeatureKind.Point, [var own], [[var place]]):
                Points.Add(new(id, place, own));
                break;
            default:
                throw Damage();
        }
    }

    private static InvalidDataException Damage() => new("The tile file is damaged.");

    private static Dictionary<string, string>[] ReadTags(ref PackedReader reader, (string Key, string Value)[] known)
    {
        var lists = new Dictionary<string, string>[reader.ReadCount(most: MaxTagLists)];
        for (var i = 0; i < lists.Length; i++)
        {
            lists[i] = [];
            for (var left = reader.ReadCount(); left > 0; left--)
            {
                var (key, value) = known[reader.ReadCount(most: known.Length - 1)];
                lists[i].TryAdd(key, value);
            }
        }

        return lists;
    }

    private S2LatLng[][] ReadLines(ref PackedReader reader)
    {
        var lines = new S2LatLng[reader.ReadCount()][];
        for (var i = 0; i < lines.Length; i++)
        {
            lines[i] = new S2LatLng[reader.ReadCount(least: 1)];
            var lat = 0L;
            var lng = 0L;
            for (var k = 0; k < lines[i].Length; k++)
            {
                lat += reader.ReadSigned();
                lng += reader.ReadSigned();
                lines[i][k] = new FixedPlace((int)lat, (int)lng).ToLatLng();
                length += k > 0 ? lines[i][k - 1].DistanceTo(lines[i][k]) : 0;
                if (!lines[i][k].IsValid || length > MaxLength)
                    throw Damage();
            }
        }

        return lines;
    }
}
