namespace MorvaneWorld.Tests;

/// <summary>An OpenStreetMap extract with one street and some houses beside it, whose ids begin with 1.</summary>
internal static class SmallExtract
{
    public const double Latitude = 50.087, Longitude = 14.421;

    public static void Save(string path, int houses)
    {
        var nodes = new List<string>();
        var ways = new List<string>();
        for (var house = 0; house < houses; house++)
            AddWay("building", "yes", (10, house * 30), (10, house * 30 + 20), (25, house * 30 + 20), (25, house * 30), (10, house * 30));
        AddWay("highway", "residential", (0, 0), (0, 90));
        File.WriteAllText(path, $"<osm version='0.6'>{string.Concat(nodes)}{string.Concat(ways)}</osm>");

        void AddWay(string key, string value, params (int North, int East)[] corners)
        {
            var references = "";
            foreach (var (north, east) in corners)
            {
                var (lat, lon) = (Latitude + north / 111_000.0, Longitude + east / 71_000.0);
                nodes.Add(FormattableString.Invariant($"<node id='{nodes.Count + 1}' version='1' lat='{lat:0.0000000}' lon='{lon:0.0000000}'/>"));
                references += $"<nd ref='{nodes.Count}'/>";
            }

            ways.Add($"<way id='{ways.Count + 1}' version='1'>{references}<tag k='{key}' v='{value}'/></way>");
        }
    }
}
