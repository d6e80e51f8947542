namespace MorvaneWorld.Geo;

/// <summary>A road or a river of the extract. Rivers have no usage, roads a breadth of 0.</summary>
internal sealed record ExtractLine(ulong Id, S2LatLng[] Points, RoadUsage? Usage, float Breadth, bool IsBridge, bool IsUnpaved = false);

/// <summary>An area or, if it has no kind, a house.</summary>
internal sealed record ExtractArea(ulong Id, S2LatLng[] Outline, S2LatLng[][] Holes, AreaKind? Kind, float Height, RoofKind Roof)
{
    /// <summary>See <see cref="MapArea.ConiferShare"/>.</summary>
    public float? ConiferShare { get; init; }
}

/// <summary>Sorts the contents of a cell into lines, areas, houses, trees and hedges.</summary>
internal sealed class ExtractFeatures
{
    /// <summary>Level of cells of about 140 metres, which record where the extract has data.</summary>
    public const int DetailLevel = 16;

    /// <summary>Maximum extent of an area in metres.</summary>
    public const double MaxAreaSize = 60_000;

    // Larger houses are mapping errors.
    private const double MaxHouseSize = 1200;

    private const ulong RelationIds = 1UL << 62;

    private readonly S2CellId cell;

    public ExtractFeatures(S2CellId cell, TileContents contents)
    {
        this.cell = cell;
        foreach (var polygon in contents.Polygons)
            AddPolygon(polygon);
        var polygonsByWay = contents.OuterWays.ToLookup(way => way.Id);
        foreach (var way in contents.Ways)
            AddWay(way, polygonsByWay[way.Id].Any(polygon => IsSameArea(polygon, way)));
        Trees = [.. contents.Points.Where(point => OsmTags.IsTree(point.Tags)).Select(tree => (tree.Place, OsmTags.TreeOf(tree.Tags)))];
    }

    public List<ExtractLine> Lines { get; } = [];

    public List<ExtractArea> Areas { get; } = [];

    public List<(S2LatLng Place, TreeKind Kind)> Trees { get; }

    public List<S2LatLng[]> Hedges { get; } = [];

    /// <summary>The parts of the cell, of <see cref="DetailLevel"/>, that contain data of the extract.</summary>
    public HashSet<S2CellId> Detail { get; } = [];

    /// <summary>The cells that a line crosses.</summary>
    public static HashSet<S2CellId> AlongCells(S2LatLng[] line, int level)
    {
        const double step = 60;
        var cells = new HashSet<S2CellId>();
        for (var i = 0; i < line.Length; i++)
        {
            cells.Add(S2CellId.FromLatLng(line[i]).ParentForLevel(level));
            if (i == 0 || line[i - 1].DistanceTo(line[i]) is var length && (length < step || length > MaxAreaSize))
                continue;
            var from = Direction.Of(line[i - 1]);
            var to = Direction.Of(line[i]);
            for (var at = step; at < length; at += step)
                cells.Add(S2CellId.FromDirection(from + (to - from) * (at / length)).ParentForLevel(level));
        }

        return cells;
    }

    private void AddPolygon(OsmPolygon source)
    {
        // Some multipolygons have their tags on the outer way instead.
        var tags = IsArea(source.Tags) ? source.Tags : source.OuterTags;
        if (IsArea(tags))
            AddArea(RelationIds + ((ulong)source.Id << 12) + (uint)source.Part, source.Outline, source.Holes, tags);
    }

    /// <summary>Whether a way repeats the tags of its multipolygon, which is drawn instead.</summary>
    private static bool IsSameArea(OsmOuterWay polygon, OsmWay way)
    {
        var tags = IsArea(polygon.Tags) ? polygon.Tags : polygon.OuterTags;
        return IsArea(tags) && OsmTags.AreaOf(way.Tags) == OsmTags.AreaOf(tags) && OsmTags.IsHouse(way.Tags) == OsmTags.IsHouse(tags);
    }

    private void AddWay(OsmWay way, bool isDrawnAsArea)
    {
        var id = (ulong)way.Id;
        if (OsmTags.IsCoast(way.Tags))
            AddDetail(way.Points);
        // Also around an area, such as a garden.
        if (OsmTags.IsHedge(way.Tags))
            Hedges.Add(way.Points);
        if (!isDrawnAsArea && IsArea(way.Tags) && RingJoiner.Close(way.Points) is { } ring)
            AddArea(id, ring, [], way.Tags);
        else if (OsmTags.RoadOf(way.Tags) is { } usage)
            AddLine(new(id, way.Points, usage, 0, OsmTags.IsBridge(way.Tags), OsmTags.IsUnpaved(way.Tags)));
        else if (OsmTags.WaterLineOf(way.Tags) is { } breadth)
            AddLine(new(id, way.Points, null, breadth, false));
    }

    private static bool IsArea(Dictionary<string, string> tags) => OsmTags.IsHouse(tags) || OsmTags.AreaOf(tags) != null;

    private void AddLine(ExtractLine line)
    {
        if (line.Usage != RoadUsage.Ferry)
            AddDetail(line.Points);
        Lines.Add(line);
    }

    private void AddDetail(S2LatLng[] line) => Detail.UnionWith(AlongCells(line, DetailLevel).Where(cell.Contains));

    private void AddArea(ulong id, S2LatLng[] ring, S2LatLng[][] holes, Dictionary<string, string> tags)
    {
        var plane = new TangentPlane(ring[0]);
        var outline = plane.Project(ring);
        var low = outline.Aggregate(Vector2.Min);
        var high = outline.Aggregate(Vector2.Max);
        var middle = (low + high) / 2;
        var across = (double)(high - low).Length();
        var isHouse = OsmTags.IsHouse(tags);
        if (across > (isHouse ? MaxHouseSize : MaxAreaSize))
            return;

        var size = MathF.Abs(PlaneGeometry.SignedArea(outline));
        var area = isHouse
            ? new ExtractArea(id, ring, holes, null, OsmTags.HeightOf(tags, size, id), OsmTags.RoofOf(tags, size, ring.Length, id))
            : new ExtractArea(id, ring, holes, OsmTags.AreaOf(tags), 0, default) { ConiferShare = OsmTags.ConiferShareOf(tags) };
        AddDetail([.. ring, ring[0]]);

        // A house belongs to a single cell, whereas areas are divided between cells.
        if (!isHouse || cell.Contains(plane.ToLatLng(middle.X, middle.Y)))
            Areas.Add(area);
    }
}
