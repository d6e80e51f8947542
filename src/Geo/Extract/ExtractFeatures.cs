namespace MorvaneWorld.Geo;

/// <summary>A road or a river of the extract. Rivers have no usage, roads a breadth of 0.</summary>
internal sealed record ExtractLine(ulong Id, S2LatLng[] Points, RoadUsage? Usage, float Breadth, bool IsBridge);

/// <summary>An area or, if it has no kind, a house.</summary>
internal sealed record ExtractArea(ulong Id, S2LatLng[] Outline, S2LatLng[][] Holes, AreaKind? Kind, float Height, RoofKind Roof);

/// <summary>Sorts the contents of an extract into lines, areas, houses and coastlines, and assigns them to cells.</summary>
internal sealed class ExtractFeatures
{
    /// <summary>Level of cells of about 140 metres, which record where the extract has data.</summary>
    public const int DetailLevel = 16;

    // Maximum extent of a house in metres. Larger ones are mapping errors.
    private const double LargestHouse = 1200;
    private const double LargestArea = 60_000;

    private const ulong RelationIds = 1UL << 62;

    private readonly Dictionary<S2CellId, List<ExtractLine>> linesByCell = [];
    private readonly Dictionary<S2CellId, List<ExtractArea>> areasByCell = [];
    private readonly Dictionary<S2CellId, List<S2LatLng>> treesByCell = [];

    public ExtractFeatures(OsmFile file)
    {
        var done = new HashSet<long>();
        foreach (var multipolygon in file.Multipolygons)
            AddMultipolygon(multipolygon, done);
        foreach (var way in file.Ways)
            AddWay(way, done.Contains(way.Id));
        Coasts = RingJoiner.Chain(file.Ways.Where(w => OsmTags.IsCoast(w.Tags)).Select(w => w.Points), mayTurn: false);
        foreach (var tree in file.Trees)
            ListOf(treesByCell, S2CellId.FromLatLng(tree).ParentForLevel(MapTile.Level)).Add(tree);
        foreach (var coast in Coasts)
            Detail.UnionWith(AlongCells(coast, DetailLevel));
    }

    public List<S2LatLng[]> Coasts { get; }

    /// <summary>The cells of <see cref="DetailLevel"/> that contain data of the extract.</summary>
    public HashSet<S2CellId> Detail { get; } = [];

    public S2CellId? BusiestCell => areasByCell.Count == 0 ? null : areasByCell.MaxBy(a => a.Value.Count(f => f.Kind == null)).Key;

    public IReadOnlyList<ExtractLine> LinesOn(S2CellId cell) => linesByCell.TryGetValue(cell, out var lines) ? lines : [];

    public IReadOnlyList<ExtractArea> AreasOn(S2CellId cell) => areasByCell.TryGetValue(cell, out var areas) ? areas : [];

    public IReadOnlyList<S2LatLng> TreesOn(S2CellId cell) => treesByCell.TryGetValue(cell, out var trees) ? trees : [];

    /// <summary>The cells that a line crosses.</summary>
    public static HashSet<S2CellId> AlongCells(S2LatLng[] line, int level)
    {
        const double step = 60;
        var cells = new HashSet<S2CellId>();
        for (var i = 0; i < line.Length; i++)
        {
            cells.Add(S2CellId.FromLatLng(line[i]).ParentForLevel(level));
            if (i == 0 || line[i - 1].DistanceTo(line[i]) is var length && (length < step || length > LargestArea))
                continue;
            var from = Direction.Of(line[i - 1]);
            var to = Direction.Of(line[i]);
            for (var at = step; at < length; at += step)
                cells.Add(S2CellId.FromDirection(from + (to - from) * (at / length)).ParentForLevel(level));
        }

        return cells;
    }

    private void AddMultipolygon(OsmMultipolygon source, HashSet<long> done)
    {
        // Some multipolygons have their tags on the outer way instead.
        var tags = IsArea(source.Tags) ? source.Tags : source.Outer[0].Tags;
        if (!IsArea(tags))
            return;
        var outlines =
            RingJoiner.Chain(source.Outer.Select(w => w.Points), mayTurn: true).Select(RingJoiner.Close).OfType<S2LatLng[]>().ToList();
        var holes = RingJoiner.Chain(source.Inner.Select(w => w.Points), mayTurn: true).Select(RingJoiner.Close).OfType<S2LatLng[]>().ToList();
        foreach (var way in source.Outer)
            if (OsmTags.AreaOf(way.Tags) == OsmTags.AreaOf(tags) && OsmTags.IsHouse(way.Tags) == OsmTags.IsHouse(tags))
                done.Add(way.Id);

        for (var i = 0; i < outlines.Count; i++)
        {
            var plane = new TangentPlane(outlines[i][0]);
            var outline = plane.Project(outlines[i]);
            var own = holes.Where(h => Flat.Contains(outline, plane.Project(h[..1])[0])).ToArray();
            AddArea(RelationIds + ((ulong)source.Id << 12) + (uint)i, outlines[i], own, tags);
        }
    }

    private void AddWay(OsmWay way, bool isDrawnAsArea)
    {
        var id = (ulong)way.Id;
        if (!isDrawnAsArea && IsArea(way.Tags) && RingJoiner.Close(way.Points) is { } ring)
            AddArea(id, ring, [], way.Tags);
        else if (OsmTags.RoadOf(way.Tags) is { } usage)
            AddLine(new(id, way.Points, usage, 0, OsmTags.IsBridge(way.Tags)));
        else if (OsmTags.WaterLineOf(way.Tags) is { } breadth)
            AddLine(new(id, way.Points, null, breadth, false));
    }

    private static bool IsArea(OsmSharp.Tags.TagsCollectionBase tags) => OsmTags.IsHouse(tags) || OsmTags.AreaOf(tags) != null;

    private void AddLine(ExtractLine line)
    {
        if (line.Usage != RoadUsage.Ferry)
            Detail.UnionWith(AlongCells(line.Points, DetailLevel));
        foreach (var cell in AlongCells(line.Points, MapTile.Level))
            ListOf(linesByCell, cell).Add(line);
    }

    private void AddArea(ulong id, S2LatLng[] ring, S2LatLng[][] holes, OsmSharp.Tags.TagsCollectionBase tags)
    {
        var plane = new TangentPlane(ring[0]);
        var outline = plane.Project(ring);
        var low = outline.Aggregate(System.Numerics.Vector2.Min);
        var high = outline.Aggregate(System.Numerics.Vector2.Max);
        var middle = (low + high) / 2;
        var across = (double)(high - low).Length();
        var isHouse = OsmTags.IsHouse(tags);
        if (across > (isHouse ? LargestHouse : LargestArea))
            return;

        var size = MathF.Abs(Flat.SignedArea(outline));
        var area = isHouse
            ? new ExtractArea(id, ring, holes, null, OsmTags.HeightOf(tags, size, id), OsmTags.RoofOf(tags, size, ring.Length, id))
            : new ExtractArea(id, ring, holes, OsmTags.AreaOf(tags), 0, default);
        Detail.UnionWith(AlongCells([.. ring, ring[0]], DetailLevel));

        // A house belongs to a single cell, whereas areas are divided between cells.
        var centre = plane.ToLatLng(middle.X, middle.Y);
        if (isHouse)
            ListOf(areasByCell, S2CellId.FromLatLng(centre).ParentForLevel(MapTile.Level)).Add(area);
        else
            foreach (var cell in S2CellId.Around(centre, MapTile.Level, across / 2))
                ListOf(areasByCell, cell).Add(area);
    }

    private static List<T> ListOf<T>(Dictionary<S2CellId, List<T>> lists, S2CellId cell)
    {
        if (!lists.TryGetValue(cell, out var list))
            lists[cell] = list = [];
        return list;
    }
}
