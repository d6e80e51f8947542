/*
 * Writes OpenStreetMap XML for tests from ways given as tags and corners in metres from a fixed
 * point. One Save lays out houses and a street, then hands them to the other, which makes a node
 * of each corner.
 */
namespace MorvaneWorld.Tests;

/// <summary>Small OpenStreetMap extracts, with points in metres around one place.</summary>
internal static class SmallExtract
{
    public const double Latitude = 50.087, Longitude = 14.421;

    /// <summary>Metres in one degree.</summary>
    public const double MetresNorth = 111_000, MetresEast = 71_000;

    /// <summary>Saves one street and some houses beside it, whose ids begin with 1.</summary>
    public static void Save(string path, int houses) => Save(path,
    [
        .. Enumerable.Range(0, houses).Select(house => House(10, house * 30, 25, house * 30 + 20)),
        ("highway=residential", [(0, 0), (0, 90)]),
    ]);

    /// <param name="ways">Their tags as "key=value key=value".</param>
    public static void Save(string path, (string Tags, (int North, int East)[] Corners)[] ways)
    {
        var nodes = new List<string>();
        // ToList runs Node now, which fills nodes; left lazy, nodes would still be empty when
        // joined below.
        var lines = ways
            .Select((way, index) => $"<way id='{index + 1}' version='1'>{string.Concat(way.Corners.Select(Node))}{Tags(way.Tags)}</way>")
            .ToList();
        File.WriteAllText(path, $"<osm version='0.6'>{string.Concat(nodes)}{string.Concat(lines)}</osm>");

        string Node((int North, int East) corner)
        {
            // At this latitude a degree of longitude is about 0.64 as long as one of latitude. A
            // corner 111 m north adds 0.001 degrees.
            var (lat, lon) = (Latitude + corner.North / MetresNorth, Longitude + corner.East / MetresEast);
            nodes.Add(FormattableString.Invariant($"<node id='{nodes.Count + 1}' version='1' lat='{lat:0.0000000}' lon='{lon:0.0000000}'/>"));
            return $"<nd ref='{nodes.Count}'/>";
        }
    }

    /// <summary>
    /// The first corner comes again as the fifth, to close the outline.
    /// </summary>
    public static (string Tags, (int North, int East)[] Corners) House(int south, int west, int north, int east) =>
        ("building=yes", [(south, west), (south, east), (north, east), (north, west), (south, west)]);

    /// <summary>
    /// A space ends a tag, so values cannot contain one.
    /// </summary>
    private static string Tags(string tags) =>
        string.Concat(tags.Split(' ').Select(tag => tag.Split('=')).Select(tag => $"<tag k='{tag[0]}' v='{tag[1]}'/>"));
}
