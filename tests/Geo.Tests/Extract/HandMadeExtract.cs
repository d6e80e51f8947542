/*
 * Turns short strings of points and tags into OSM XML and opens that text as a map. Way and
 * Relation append their elements to one buffer, while the nodes that their points need go to
 * another, so Text can put nodes before the ways that refer to them. Calls return the same object,
 * so they chain and end in Text or Load. Points are metres on the plane at the centre of Cell, the
 * same cell that Load returns.
 */
using System.Globalization;
using System.Text;

namespace MorvaneWorld.Tests.Geo;

/// <summary>Builds a small extract, with points in metres around the centre of one cell.</summary>
internal sealed class HandMadeExtract
{
    public static readonly S2CellId Cell = S2CellId.FromLatLng(S2LatLng.FromDegrees(50.087, 14.421)).ParentForLevel(MapTile.Level);

    private readonly TangentPlane plane = new(Cell.Centre);
    /// <summary>
    /// Keyed by position, so ways that name the same point share one node and are connected there.
    /// </summary>
    private readonly Dictionary<Vector2, int> nodes = [];
    private readonly StringBuilder nodeText = new();
    private readonly StringBuilder rest = new();

    /// <summary>Points as "x,y x,y …"; a "?" is a node that the file does not have. Tags as "key=value key=value".</summary>
    public HandMadeExtract Way(int id, string points, string tags)
    {
        rest.AppendLine($"<way id=\"{id}\" version=\"1\">");
        foreach (var point in points.Split(' '))
            rest.AppendLine($"<nd ref=\"{(point == "?" ? 999_999 : Node(point))}\"/>");
        return Tags(tags, "way");
    }

    /// <summary>Members as "way:role …".</summary>
    public HandMadeExtract Relation(int id, string members, string tags)
    {
        rest.AppendLine($"<relation id=\"{id}\" version=\"1\">");
        foreach (var member in members.Split(' ').Select(m => m.Split(':')))
            rest.AppendLine($"<member type=\"way\" ref=\"{member[0]}\" role=\"{member[1]}\"/>");
        return Tags(tags, "relation");
    }

    /// <summary>
    /// Raw text joins the nodes, so it stands before the ways and relations whatever the order of
    /// the calls.
    /// </summary>
    public HandMadeExtract Raw(string text)
    {
        nodeText.AppendLine(text);
        return this;
    }

    public string Text => $"<?xml version='1.0' encoding='UTF-8'?>\n<osm version=\"0.6\">\n{nodeText}{rest}</osm>\n";

    public MapTile Load() => Open(Encoding.UTF8.GetBytes(Text), "hand.osm").Load(Cell);

    public static ExtractMap Open(byte[] contents, string name) => ExtractMap.Open(new MemoryStream(contents), name, new Nothing());

    private HandMadeExtract Tags(string tags, string element)
    {
        // An empty text gives no tags. Spaces and equals signs separate, so a value cannot contain
        // them.
        foreach (var tag in tags.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(t => t.Split('=')))
            rest.AppendLine($"<tag k=\"{tag[0]}\" v=\"{tag[1]}\"/>");
        rest.AppendLine($"</{element}>");
        return this;
    }

    private int Node(string text)
    {
        var numbers = text.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        var point = new Vector2(numbers[0], numbers[1]);
        if (nodes.TryGetValue(point, out var id))
            return id;
        // The count is read before the new entry is stored, so ids run 1, 2, 3.
        id = nodes[point] = nodes.Count + 1;
        var place = plane.ToLatLng(point.X, point.Y);
        // Seven decimals of a degree are about a centimetre, and the invariant culture keeps the
        // decimal point.
        nodeText.AppendLine(
            FormattableString.Invariant(
                $"<node id=\"{id}\" version=\"1\" lat=\"{place.LatDegrees:0.0000000}\" lon=\"{place.LngDegrees:0.0000000}\"/>"));
        return id;
    }

    /// <summary>An empty map around the extract.</summary>
    private sealed class Nothing : IMapSource
    {
        public MapTile Load(S2CellId cell) => MapTile.Empty(cell);
    }
}
