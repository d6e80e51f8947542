using System.Collections.Concurrent;
using System.IO.Compression;
using System.Runtime.ExceptionServices;
using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Geo;

/// <summary>
/// Converts an OpenStreetMap extract of any size (.osm, .osm.gz, .osm.pbf) to a <see cref="TileFile"/>, with little memory: elements go to
/// temporary files first, from where they are sorted by cell. A damaged extract is read up to the damage.
/// </summary>
internal sealed class MapImport : IDisposable
{
    private const int ChunksPerTask = 128;
    private const int MultipolygonsPerTask = 200;

    // A feature with more bytes than this is stored only once, if several tiles need it.
    private const int LargeFeature = 500;
    private const int SeveralTiles = 2;

    private readonly TagTable tags = new();
    private readonly List<ImportedMultipolygon> multipolygons = [];
    private readonly ChunkStore nodes;
    private readonly ChunkStore ways;
    private readonly CellBuckets buckets;
    private readonly TileFileWriter output;
    private readonly MapImportProgress progress;
    private readonly ConcurrentBag<ImportedWays> wayReaders = [];
    private string? damage;
    private bool hasStreets;
    private S2CellId? busiestCell;
    private int mostBuildings;

    private MapImport(SafeFileHandle target, string temporaryFolder, MapImportProgress progress)
    {
        nodes = new(temporaryFolder);
        ways = new(temporaryFolder);
        buckets = new(temporaryFolder);
        output = new(target);
        this.progress = progress;
    }

    /// <param name="name">Determines the format by its extension.</param>
    /// <param name="target">An empty file. If an exception is thrown, it is incomplete and has to be deleted.</param>
    public static void Run(Stream extract, string name, SafeFileHandle target, string temporaryFolder, MapImportProgress progress)
    {
        using var import = new MapImport(target, temporaryFolder, progress);
        import.ReadElements(extract, name);
        import.SortWays();
        import.SortMultipolygons();
        import.ForgetElements();
        import.WriteTiles();
    }

    public void Dispose()
    {
        ForgetElements();
        buckets.Dispose();
    }

    /// <summary>Frees the disk space of the elements, which are all sorted by their cells.</summary>
    private void ForgetElements()
    {
        nodes.Dispose();
        ways.Dispose();
        wayReaders.Clear();
        multipolygons.Clear();
    }

    private void ReadElements(Stream extract, string name)
    {
        progress.Begin(0.28, extract.Length);
        var position = 0L;
        using var blocks = BlocksOf(extract, name).GetEnumerator();
        while (TryMoveNext(blocks))
        {
            Store(blocks.Current);
            progress.Advance(extract.Position - position);
            position = extract.Position;
        }
    }

    /// <summary>False at the end of the extract, or if the rest of it cannot be read.</summary>
    private bool TryMoveNext(IEnumerator<ElementBlock> blocks)
    {
        try
        {
            return blocks.MoveNext();
        }
        catch (Exception error)
        {
            damage ??= error.Message;
            return false;
        }
    }

    private IEnumerable<ElementBlock> BlocksOf(Stream extract, string name)
    {
        if (name.EndsWith(".pbf", StringComparison.OrdinalIgnoreCase))
            return PbfExtract.Read(extract, tags);
        var xml = name.EndsWith(".gz", StringComparison.OrdinalIgnoreCase) ? new GZipStream(extract, CompressionMode.Decompress) : extract;
        return XmlExtract.Read(xml, tags, error => damage ??= error.Message);
    }

    private void Store(ElementBlock block)
    {
        nodes.Add(block.Nodes);
        ways.Add(block.Ways);
        multipolygons.AddRange(block.Multipolygons);
        var feature = new PackedWriter();
        foreach (var point in block.Points)
        {
            StoredFeature.Pack(feature, FeatureKind.Point, point.Id, 0, [point.Tags], [[point.Place]]);
            buckets.Add(S2CellId.FromLatLng(point.Place.ToLatLng()).ParentForLevel(MapTile.Level), feature.Written);
        }
    }

    /// <summary>Sorts ways with tags of their own by their cells. The others only matter as parts of a multipolygon.</summary>
    private void SortWays()
    {
        progress.Begin(0.44, ways.Count);
        InGroups(ways.Count, ChunksPerTask, (reader, chunk, feature) =>
        {
            foreach (var way in reader.In(chunk))
            {
                var role = tags.RoleOf(way.Tags);
                if (role.HasFlag(TagRole.Street))
                    hasStreets = true;
                if (role == TagRole.None)
                    continue;
                StoredFeature.Pack(feature, FeatureKind.Way, way.Id, 0, [way.Tags], [way.Points]);
                AddTo(CellCover.Of(way.Points, role.HasFlag(TagRole.Area)), feature, FeatureKind.Way, way.Id, 0);
                if (!role.HasFlag(TagRole.Coast))
                    continue;
                foreach (var region in ExtractFeatures.AlongCells(Array.ConvertAll(way.Points, point => point.ToLatLng()), Sea.RegionLevel))
                    buckets.Add(region, feature.Written);
            }
        });
    }

    private void SortMultipolygons()
    {
        progress.Begin(0.06, multipolygons.Count);
        InGroups(multipolygons.Count, MultipolygonsPerTask, (reader, index, feature) =>
        {
            var source = multipolygons[index];
            var outer = source.Outer.Select(reader.Find).OfType<ImportedWay>().ToList();
            if (outer.Count == 0 || !(tags.RoleOf(source.Tags) | tags.RoleOf(outer[0].Tags)).HasFlag(TagRole.Area))
                return;

            int[][] ownTags = [source.Tags, outer[0].Tags];
            foreach (var way in outer)
            {
                if (!tags.RoleOf(way.Tags).HasFlag(TagRole.Area))
                    continue;
                StoredFeature.Pack(feature, FeatureKind.OuterWay, way.Id, 0, ownTags, []);
                AddTo(CellCover.Of(way.Points, isArea: true), feature, FeatureKind.OuterWay, way.Id, 0);
            }

            var outlines = RingsOf(outer);
            var holes = RingsOf([.. source.Inner.Select(reader.Find).OfType<ImportedWay>()]);
            for (var part = 0; part < outlines.Count; part++)
            {
                var plane = new TangentPlane(outlines[part][0]);
                var outline = plane.Project(outlines[part]);
                var own = holes.Where(hole => PlaneGeometry.Contains(outline, plane.Project(hole[..1])[0]));
                FixedPlace[][] lines = [.. own.Prepend(outlines[part]).Select(ring => Array.ConvertAll(ring, FixedPlace.Of))];
                StoredFeature.Pack(feature, FeatureKind.Polygon, source.Id, part, ownTags, lines);
                AddTo(CellCover.OfArea(lines[0]), feature, FeatureKind.Polygon, source.Id, part);
            }
        });
    }

    private void WriteTiles()
    {
        progress.Begin(0.22, CellBuckets.Count);
        InParallel(CellBuckets.Count, 1, (bucket, _) =>
        {
            var records = buckets.Read(bucket);
            var features = new List<(S2CellId Cell, int Kind, long Id, int Part, Range Content)>();
            var reader = new PackedReader(records);
            while (!reader.IsAtEnd)
            {
                var cell = new S2CellId(reader.ReadNumber());
                var length = reader.ReadCount();
                var start = reader.Position;
                var feature = new PackedReader(reader.ReadBytes(length));
                var kind = (int)feature.ReadNumber() % StoredFeature.IsShared;
                features.Add((cell, kind, feature.ReadSigned(), (int)feature.ReadNumber(), start..(start + length)));
            }

            features.Sort((a, b) => (a.Cell, a.Kind, a.Id, a.Part).CompareTo((b.Cell, b.Kind, b.Id, b.Part)));
            var tile = new TileBuilder(tags);
            for (var i = 0; i < features.Count; i++)
            {
                tile.Add(records.AsSpan(features[i].Content));
                var cell = features[i].Cell;
                if (i + 1 < features.Count && features[i + 1].Cell == cell)
                    continue;
                CountBuildings(cell, tile.Buildings);
                output.AddTile(cell, tile.Finish());
            }
        });
        output.Finish(new(damage, hasStreets, busiestCell));
    }

    private void CountBuildings(S2CellId cell, int buildings)
    {
        lock (output)
        {
            // If two cells have the same number, the result must not depend on which one is written first.
            if (buildings < mostBuildings || buildings == mostBuildings && !(cell.Id < busiestCell?.Id))
                return;
            busiestCell = cell;
            mostBuildings = buildings;
        }
    }

    private static List<S2LatLng[]> RingsOf(List<ImportedWay> ways)
    {
        var lines = ways.Select(way => Array.ConvertAll(way.Points, point => point.ToLatLng()));
        return [.. RingJoiner.Chain(lines, mayTurn: true).Select(RingJoiner.Close).OfType<S2LatLng[]>()];
    }

    private void AddTo(IReadOnlyCollection<S2CellId> cells, PackedWriter feature, FeatureKind kind, long id, int part)
    {
        if (feature.Length > LargeFeature && cells.Count > SeveralTiles)
        {
            var alone = new TileBuilder(tags);
            alone.Add(feature.Written);
            StoredFeature.PackShared(feature, kind, id, part, output.Add(alone.Finish()));
        }

        foreach (var cell in cells)
            buckets.Add(cell, feature.Written);
    }

    private void InGroups(int count, int perTask, Action<ImportedWays, int, PackedWriter> action)
    {
        InParallel((count + perTask - 1) / perTask, perTask, (group, feature) =>
        {
            // Readers keep the nodes that they have found, so they are used again.
            var reader = wayReaders.TryTake(out var used) ? used : new(ways, nodes);
            for (var i = group * perTask; i < Math.Min(count, (group + 1) * perTask); i++)
                action(reader, i, feature);
            wayReaders.Add(reader);
        });
    }

    private void InParallel(int count, int weight, Action<int, PackedWriter> action)
    {
        try
        {
            Parallel.For(0, count, i =>
            {
                progress.Advance(weight);
                action(i, new PackedWriter());
            });
        }
        catch (AggregateException errors)
        {
            // All tasks fail for the same reason: the disk is full, or the player has cancelled.
            ExceptionDispatchInfo.Throw(errors.InnerExceptions[0]);
        }
    }
}
