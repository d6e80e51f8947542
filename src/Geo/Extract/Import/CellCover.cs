using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>Determines the map tiles that need a feature.</summary>
internal static class CellCover
{
    // Tiles cut areas slightly beyond their border, so they need features that only come close to it.
    private const float Margin = 1;
    private const float UnitsPerMetre = 90;

    // Below this number of cells, it is faster to keep all than to determine which ones a feature really touches.
    private const int FewCells = 16;

    public static IReadOnlyCollection<S2CellId> Of(FixedPlace[] points, bool isArea)
    {
        var around = Around(points);
        if (around.Length == 1)
            return around;
        var line = Array.ConvertAll(points, point => point.ToLatLng());
        if (!isArea || RingJoiner.Close(line) is not { } ring)
            return ExtractFeatures.AlongCells(line, MapTile.Level);
        return around.Length is > 0 and <= FewCells ? around : OfLargeArea(ring);
    }

    public static IReadOnlyCollection<S2CellId> OfArea(FixedPlace[] ring)
    {
        var around = Around(ring);
        return around.Length is > 0 and <= FewCells ? around : OfLargeArea(Array.ConvertAll(ring, point => point.ToLatLng()));
    }

    private static IReadOnlyCollection<S2CellId> OfLargeArea(S2LatLng[] ring)
    {
        var plane = new TangentPlane(ring[0]);
        var outline = plane.Project(ring);
        var low = outline.Aggregate(Vector2.Min);
        var high = outline.Aggregate(Vector2.Max);
        var middle = (low + high) / 2;
        var across = Vector2.Distance(low, high);
        var border = ExtractFeatures.AlongCells([.. ring, ring[0]], MapTile.Level);
        if (across > ExtractFeatures.LargestArea)
            return border;

        // An area can also touch a cell at its corner, between the points that were used to find the border.
        var nearBorder = new List<S2CellId>(border);
        foreach (var cell in border)
            cell.GetAllNeighbors(MapTile.Level, nearBorder);
        border.UnionWith(nearBorder);
        return S2CellId.Around(plane.ToLatLng(middle.X, middle.Y), MapTile.Level, across / 2 + Margin)
            .FindAll(cell => border.Contains(cell) || PlaneGeometry.Contains(outline, plane.Project([cell.Centre])[0]));
    }

    /// <summary>The cells around the feature's bounding box with a margin. Most features have a single one.</summary>
    private static S2CellId[] Around(FixedPlace[] points)
    {
        var south = int.MaxValue;
        var west = int.MaxValue;
        var north = int.MinValue;
        var east = int.MinValue;
        foreach (var point in points)
        {
            south = Math.Min(south, point.Lat);
            west = Math.Min(west, point.Lng);
            north = Math.Max(north, point.Lat);
            east = Math.Max(east, point.Lng);
        }

        var upward = (int)(Margin * UnitsPerMetre);
        var sideways = (int)(upward / Math.Max(0.01, Math.Cos(new FixedPlace(south, west).ToLatLng().LatRadians)));
        // A bounding box this large would need many cells.
        const int large = 500_000;
        return north - south > large || east - west > large ? [] : S2CellId.Between(
            [
                new FixedPlace(south - upward, west - sideways).ToLatLng(),
                new FixedPlace(south - upward, east + sideways).ToLatLng(),
                new FixedPlace(north + upward, west - sideways).ToLatLng(),
                new FixedPlace(north + upward, east + sideways).ToLatLng(),
            ],
            MapTile.Level);
    }
}
