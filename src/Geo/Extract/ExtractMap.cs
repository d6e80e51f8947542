using System.Collections.Concurrent;

namespace MorvaneWorld.Geo;

/// <summary>Real streets from an OpenStreetMap extract. Where it has no data, another map continues it.</summary>
public sealed class ExtractMap : IMapSource
{
    private const float MaxPieceLength = 150;

    // Areas that are divided between tiles are cut this far beyond the border, so that there are no gaps in the picture.
    private const float Overlap = 0.2f;

    // Each tile also needs the features of its neighbours, to see where the extract ends.
    private const int RecentFeatures = 60;
    private const int RecentRegions = 12;

    /// <summary>A server can run for months, and its players can visit a whole country.</summary>
    private const int MaxKnownCells = 50_000;

    private readonly IMapSource outside;
    private readonly Lazy<TileFile> tiles;
    private readonly RecentlyUsed<S2CellId, ExtractFeatures> features;
    private readonly RecentlyUsed<S2CellId, Sea> seas;
    private readonly ConcurrentDictionary<S2CellId, bool> known = new();

    /// <param name="open">Called at the first use, and again if it fails.</param>
    internal ExtractMap(Func<TileFile> open, IMapSource beyond)
    {
        tiles = new(open, LazyThreadSafetyMode.PublicationOnly);
        outside = beyond;
        features = new(cell => new(cell, Tiles.Load(cell)), RecentFeatures);
        seas = new(SeaOfRegion, RecentRegions);
    }

    /// <summary>The error that stopped reading, in which case the map contains the data up to that point. Null if there was none.</summary>
    public string? Damage => Tiles.Info.Damage;

    public S2CellId? BusiestCell => Tiles.Info.BusiestCell;

    public bool IsOpenStreetMap => true;

    public TileFile Tiles => tiles.Value;

    /// <summary>Reads an extract without keeping its tiles. The type is determined by the extension: .osm, .osm.gz or .osm.pbf.</summary>
    public static ExtractMap Open(Stream contents, string name, IMapSource beyond)
    {
        var folder = Path.GetTempPath();
        var file = TemporaryFile.Create(folder);
        MapImport.Run(contents, name, file, folder, new MapImportProgress());
        return new(() => new(new LocalTiles(file)), beyond);
    }

    public S2LatLng? FindMiddle() => BusiestCell is { } cell ? ExtractMiddle.Find(this, cell, features.Get(cell)) : null;

    public bool HasDataWithin(double radius, S2LatLng place) =>
        S2CellId.Around(place, MapTile.Level, radius).Exists(cell => features.Get(cell).Detail.Count > 0);

    public MapTile Load(S2CellId cell)
    {
        cell = cell.ParentForLevel(MapTile.Level);
        if (known.Count > MaxKnownCells)
            known.Clear();
        var tile = MapTile.Empty(cell);
        var frame = PlaneGeometry.Offset(tile.Plane.Project(cell.Corners()), -Overlap, closed: true);
        var areas = new List<MapArea>();
        var houses = new List<House>();
        var content = features.Get(cell);
        foreach (var source in content.Areas)
        {
            var polygon = Upright(new(tile.Plane.Project(source.Outline), Array.ConvertAll(source.Holes, tile.Plane.Project)));
            if (source.Kind is not { } kind)
                houses.Add(new(source.Id, polygon, source.Height, source.Roof));
            else if (Clipping.Clip(polygon, frame) is { Count: > 0 } parts)
                areas.Add(new(source.Id, kind, [.. parts])
                {
                    Rows = Rows.AlongLongestSide(polygon.Outline),
                    ConiferShare = source.ConiferShare,
                });
        }

        var sea = SeaOn(cell, tile.Plane);
        if (sea.Count > 0)
            areas.Add(new(cell.Id, AreaKind.Water, [.. sea]));
        CutLakesOut(areas);

        var roads = new List<Road>();
        var rivers = new List<WaterLine>();
        foreach (var line in content.Lines)
            foreach (var part in PartsOn(cell, tile.Plane, line.Points))
                if (line.Usage is { } usage)
                    roads.Add(new(line.Id, usage, part, line.IsBridge) { IsUnpaved = line.IsUnpaved });
                else
                    rivers.Add(new(line.Id, part, line.Breadth));

        var dice = new Dice(cell.Id);
        var trees = tile.Plane.Project([.. content.Trees.Select(tree => tree.Place)])
            .Zip(content.Trees, (at, tree) => new Tree(at, dice.Between(5, 10), tree.Kind));
        tile = tile with
        {
            Areas = areas,
            Houses = houses,
            Roads = roads,
            WaterLines = rivers,
            Trees = [.. trees],
            Hedges = [.. content.Hedges.SelectMany(line => PartsOn(cell, tile.Plane, line))],
        };
        return IsAllKnown(cell) ? tile : Continue(tile, outside.Load(cell));
    }

    /// <summary>Splits a line into pieces. Each belongs to the cell that contains its middle.</summary>
    private static List<Vector2[]> PartsOn(S2CellId cell, TangentPlane plane, S2LatLng[] line)
    {
        var points = new List<Vector2>();
        foreach (var point in plane.Project(line))
        {
            // Long straight segments are divided. Otherwise one end would be missing until the cell with the middle is loaded.
            if (points.Count > 0 && Vector2.Distance(points[^1], point) is > MaxPieceLength and < 60_000 and var length)
            {
                var start = points[^1];
                var count = (int)(length / MaxPieceLength) + 1;
                for (var k = 1; k < count; k++)
                    points.Add(Vector2.Lerp(start, point, (float)k / count));
            }

            points.Add(point);
        }

        return Runs([.. points], (a, b) =>
        {
            var middle = (a + b) / 2;
            return cell.Contains(plane.ToLatLng(middle.X, middle.Y));
        });
    }

    /// <summary>The longest runs of a line whose segments all pass the condition.</summary>
    private static List<Vector2[]> Runs(Vector2[] line, Func<Vector2, Vector2, bool> isKept)
    {
        var runs = new List<Vector2[]>();
        var start = -1;
        for (var i = 1; i <= line.Length; i++)
        {
            var kept = i < line.Length && isKept(line[i - 1], line[i]);
            if (kept && start < 0)
                start = i - 1;
            if (!kept && start >= 0)
            {
                runs.Add(line[start..i]);
                start = -1;
            }
        }

        return runs;
    }

    /// <summary>Adds the features of the other map where this one has no data.</summary>
    private MapTile Continue(MapTile tile, MapTile beyond)
    {
        return tile with
        {
            Trees = [.. tile.Trees, .. beyond.Trees.Where(t => IsFree(t.At))],
            Houses = [.. tile.Houses, .. beyond.Houses.Where(h => Array.TrueForAll(h.Ground.Outline, IsFree))],
            Areas = [.. tile.Areas, .. beyond.Areas.Where(a => Array.TrueForAll(a.Parts, p => Array.TrueForAll(p.Outline, IsFree)))],
            Roads = [.. tile.Roads, .. beyond.Roads.SelectMany(r => Runs(r.Line, AreFree).Select(run => r with { Line = run }))],
            WaterLines = [.. tile.WaterLines, .. beyond.WaterLines.SelectMany(w => Runs(w.Line, AreFree).Select(run => w with { Line = run }))],
        };

        bool AreFree(Vector2 a, Vector2 b) => IsFree(a) && IsFree(b);

        bool IsFree(Vector2 point) =>
            !IsKnown(S2CellId.FromLatLng(beyond.ToLatLng(point)).ParentForLevel(ExtractFeatures.DetailLevel));
    }

    private bool IsAllKnown(S2CellId cell)
    {
        // The other map's streets extend beyond the border of their cell, so include a margin.
        for (var column = -1; column < 5; column++)
            for (var row = -1; row < 5; row++)
                if (!IsKnown(S2CellId.FromDirection(cell.PointOf((column + 0.5) / 4, (row + 0.5) / 4))
                    .ParentForLevel(ExtractFeatures.DetailLevel)))
                    return false;
        return true;
    }

    /// <summary>True where the extract has data, where it is surrounded by data, and inside its areas and sea.</summary>
    private bool IsKnown(S2CellId detail) => known.GetOrAdd(detail, cell =>
    {
        if (HasDetail(cell))
            return true;
        var neighbors = new List<S2CellId>();
        cell.GetAllNeighbors(ExtractFeatures.DetailLevel, neighbors);
        if (neighbors.Count(HasDetail) >= 5)
            return true;

        var tile = cell.ParentForLevel(MapTile.Level);
        var plane = new TangentPlane(cell.Centre);
        return SeaOn(tile, plane).Exists(p => PlaneGeometry.Contains(p, Vector2.Zero))
            || features.Get(tile).Areas.Exists(a => a.Kind != null && PlaneGeometry.Contains(plane.Project(a.Outline), Vector2.Zero));
    });

    private bool HasDetail(S2CellId detail) => features.Get(detail.ParentForLevel(MapTile.Level)).Detail.Contains(detail);

    private List<Polygon> SeaOn(S2CellId cell, TangentPlane plane) => seas.Get(cell.ParentForLevel(Sea.RegionLevel)).On(cell, plane);

    private Sea SeaOfRegion(S2CellId region)
    {
        var regions = new List<S2CellId> { region };
        region.GetAllNeighbors(Sea.RegionLevel, regions);
        return new(regions.SelectMany(r => Tiles.Load(r).Ways).DistinctBy(way => way.Id).OrderBy(way => way.Id).Select(way => way.Points));
    }

    /// <summary>Turns lakes inside other areas into holes, so that areas do not cover water.</summary>
    private static void CutLakesOut(List<MapArea> areas)
    {
        var lakes = areas.Where(a => a.Kind == AreaKind.Water).SelectMany(a => a.Parts).ToList();
        if (lakes.Count == 0)
            return;
        for (var i = 0; i < areas.Count; i++)
            if (areas[i].Kind is not (AreaKind.Water or AreaKind.Square or AreaKind.Sand))
                areas[i] = areas[i] with { Parts = Array.ConvertAll(areas[i].Parts, WithoutLakes) };

        Polygon WithoutLakes(Polygon land)
        {
            var inside = lakes.Where(l => Array.TrueForAll(l.Outline, p => PlaneGeometry.Contains(land, p)))
                .Select(l => l.Outline.Reverse().ToArray()).ToArray();
            return inside.Length == 0 ? land : land with { Holes = [.. land.Holes, .. inside] };
        }
    }

    private static Polygon Upright(Polygon polygon) =>
        new(Turned(polygon.Outline, true), Array.ConvertAll(polygon.Holes, h => Turned(h, false)));

    private static Vector2[] Turned(Vector2[] ring, bool counterClockwise) =>
        PlaneGeometry.SignedArea(ring) >= 0 == counterClockwise ? ring : [.. ring.Reverse()];
}
