using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>Determines the map tiles that need a feature.</summary>
internal static class CellCover
{
    // Tiles cut areas slightly beyond their border, so they need features that only come close to it.
    private const float Margin = 1;
    private const float UnitsPerMetre = 90;

    // Below this number of cells, it is faster to keep all than to determine which ones an area really covers.
    private const int FewCells = 16;

    public static IReadOnlyCollection<S2CellId> Of(FixedPlace[] points, bool isArea)
    {
        if (SingleCell(points) is { } cell)
            return [cell];
        var line = Array.ConvertAll(points, point => point.ToLatLng());
        return isArea && RingJoiner.Close(line) is { } ring ? OfArea(ring) : ExtractFeatures.AlongCells(line, MapTile.Level);
    }

    public static IReadOnlyCollection<S2CellId> OfArea(S2LatLng[] ring)
    {
        var plane = new TangentPlane(ring[0]);
        var outline = plane.Project(ring);
        var low = outline.Aggregate(Vector2.Min);
        var high = outline.Aggregate(Vector2.Max);
        var middle = (low + high) / 2;
        var across = Vector2.Distance(low, high);
        if (across > ExtractFeatures.LargestArea)
            return ExtractFeatures.AlongCells(ring, MapTile.Level);
        var around = S2CellId.Around(plane.ToLatLng(middle.X, middle.Y), MapTile.Level, across / 2 + Margin);
        if (around.Count <= FewCells)
            return around;

        var border = new List<S2CellId>(ExtractFeatures.AlongCells([.. ring, ring[0]], MapTile.Level));
        for (var i = border.Count - 1; i >= 0; i--)
            border[i].GetAllNeighbors(MapTile.Level, border);
        var nearBorder = border.ToHashSet();
        return around.FindAll(cell => nearBorder.Contains(cell) || Flat.Contains(outline, plane.Project([cell.Centre])[0]));
    }

    /// <summary>The cell that contains the feature's bounding box with a margin, or null. Most features have one.</summary>
    private static S2CellId? SingleCell(FixedPlace[] points)
    {
        var low = points[0];
        var high = points[0];
        foreach (var point in points)
        {
            low = new(Math.Min(low.Lat, point.Lat), Math.Min(low.Lng, point.Lng));
            high = new(Math.Max(high.Lat, point.Lat), Math.Max(high.Lng, point.Lng));
        }

        var north = (int)(Margin * UnitsPerMetre);
        var east = (int)(north / Math.Max(0.01, Math.Cos(low.ToLatLng().LatRadians)));
        var first = CellOf(low.Lat - north, low.Lng - east);
        return CellOf(high.Lat + north, high.Lng + east) == first && CellOf(low.Lat - north, high.Lng + east) == first
            && CellOf(high.Lat + north, low.Lng - east) == first
                ? first
                : null;
    }

    private static S2CellId CellOf(int lat, int lng) => S2CellId.FromLatLng(new FixedPlace(lat, lng).ToLatLng()).ParentForLevel(MapTile.Level);
}
