namespace MorvaneWorld.Geo;

/// <summary>Determines the map tiles that need a feature.</summary>
internal static class CellCover
{
    // Tiles cut areas slightly beyond their border, so they need features that only come close to it.
    private const float Margin = 1;
    private const float UnitsPerMetre = 90;

    // Up to this number of cells, it is faster to keep all than to determine which ones a feature really touches.
    private const int FewCells = 6;

    public static IReadOnlyCollection<S2CellId> Of(FixedPlace[] points, bool isArea)
    {
        var around = Around(points);
        if (around.Length is > 0 and <= FewCells)
            return around;
        if (isArea && RingJoiner.Close(Array.ConvertAll(points, point => point.ToLatLng())) is { } ring)
            return OfLargeArea(ring);
        var cells = new HashSet<S2CellId>();
        AddLine(points, cells);
        return cells;
    }

    public static IReadOnlyCollection<S2CellId> OfArea(FixedPlace[] ring)
    {
        var around = Around(ring);
        return around.Length is > 0 and <= FewCells ? around : OfLargeArea(Array.ConvertAll(ring, point => point.ToLatLng()));
    }

    private static void AddLine(ReadOnlySpan<FixedPlace> line, HashSet<S2CellId> cells)
    {
        var around = Around(line);
        if (around.Length is > 0 and <= FewCells)
            cells.UnionWith(around);
        else if (line.Length > 2)
        {
            var middle = line.Length / 2;
            AddLine(line[..(middle + 1)], cells);
            AddLine(line[middle..], cells);
        }
        else
            cells.UnionWith(WithNeighbors(ExtractFeatures.AlongCells([line[0].ToLatLng(), line[1].ToLatLng()], MapTile.Level)));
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
        if (across > ExtractFeatures.MaxAreaSize)
            return border;

        var nearBorder = WithNeighbors(border);
        return S2CellId.Around(plane.ToLatLng(middle.X, middle.Y), MapTile.Level, across / 2 + Margin)
            .FindAll(cell => nearBorder.Contains(cell) || PlaneGeometry.Contains(outline, plane.Project([cell.Centre])[0]));
    }

    /// <summary>A line can also touch a cell at its corner, between the points that were used to find the others.</summary>
    private static HashSet<S2CellId> WithNeighbors(HashSet<S2CellId> cells)
    {
        var all = new List<S2CellId>(cells);
        foreach (var cell in cells)
            cell.GetAllNeighbors(MapTile.Level, all);
        return [.. all];
    }

    /// <summary>The cells around the feature's bounding box with a margin. Most features have a single one.</summary>
    private static S2CellId[] Around(ReadOnlySpan<FixedPlace> points)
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
