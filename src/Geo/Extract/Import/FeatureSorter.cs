/*
 * Packs ways and multipolygons as stored features and adds them to the buckets of the cells that
 * CellCover names. Both sorts run in parallel through InGroups, which lends each task an
 * ImportedWays reader and a PackedWriter. A feature goes from StoredFeature.Pack to AddTo, which
 * swaps a large one for a shared record. Both stores must be filled before and stay open until the
 * sorts are done, because the readers search them by id.
 */
using System.Collections.Concurrent;

namespace MorvaneWorld.Geo;

/// <summary>Puts ways and multipolygons into the cells that need them, with the places of their nodes.</summary>
internal sealed class FeatureSorter(
    ChunkStore nodes, ChunkStore ways, TagTable tags, CellBuckets cells, TileFileWriter output, MapImportProgress progress)
{
    private const int ChunksPerTask = 128;
    private const int MultipolygonsPerTask = 200;

    // A feature with more bytes than this is stored only once, if several tiles need it.
    private const int LargeFeature = 500;
    private const int SeveralTiles = 2;

    private readonly ConcurrentBag<ImportedWays> readers = [];

    /// <summary>
    /// Parallel tasks set this to true and none resets it, so their order does not matter. It is
    /// final once SortWays is done.
    /// </summary>
    public bool HasStreets { get; private set; }

    /// <summary>Sorts ways with tags of their own. The others only matter as parts of a multipolygon.</summary>
    public void SortWays()
    {
        progress.Begin(0.44, ways.Count);
        // The count is one of chunks, not ways. With up to 32 ways in a chunk, a task handles at
        // most 4096.
        InGroups(ways.Count, ChunksPerTask, (reader, chunk, feature) =>
        {
            foreach (var way in reader.In(chunk))
                Sort(way, feature);
        });
    }

    public void SortMultipolygons(List<ImportedMultipolygon> multipolygons)
    {
        progress.Begin(0.06, multipolygons.Count);
        InGroups(multipolygons.Count, MultipolygonsPerTask, (reader, index, feature) =>
        {
            var source = multipolygons[index];
            // Find gives null for a way that is missing or has fewer than two points, and OfType
            // drops it. The order stays, so outer[0] is the first outer way that was found, and
            // its tags count like those of the multipolygon.
            var outer = source.Outer.Select(reader.Find).OfType<ImportedWay>().ToList();
            if (outer.Count == 0 || !(tags.RoleOf(source.Tags) | tags.RoleOf(outer[0].Tags)).HasFlag(TagRole.Area))
                return;
            int[][] ownTags = [source.Tags, outer[0].Tags];
            foreach (var way in outer.Where(way => tags.RoleOf(way.Tags).HasFlag(TagRole.Area)))
            {
                StoredFeature.Pack(feature, FeatureKind.OuterWay, way.Id, 0, ownTags, []);
                // The same arguments as in Sort for a way with this role, so the record reaches
                // the same cells as the way's own.
                AddTo(CellCover.Of(way.Points, isArea: true), feature, FeatureKind.OuterWay, way.Id, 0);
            }

            var polygons = PolygonsOf(outer, source.Inner.Select(reader.Find).OfType<ImportedWay>());
            for (var part = 0; part < polygons.Count; part++)
            {
                StoredFeature.Pack(feature, FeatureKind.Polygon, source.Id, part, ownTags, polygons[part]);
                AddTo(CellCover.OfArea(polygons[part][0]), feature, FeatureKind.Polygon, source.Id, part);
            }
        });
    }

    private void Sort(ImportedWay way, PackedWriter feature)
    {
        var role = tags.RoleOf(way.Tags);
        if (role.HasFlag(TagRole.Street))
            HasStreets = true;
        if (role == TagRole.None)
            return;
        StoredFeature.Pack(feature, FeatureKind.Way, way.Id, 0, [way.Tags], [way.Points]);
        AddTo(CellCover.Of(way.Points, role.HasFlag(TagRole.Area)), feature, FeatureKind.Way, way.Id, 0);
        if (!role.HasFlag(TagRole.Coast))
            return;
        // AddTo may have replaced the feature with its shared form, which the regions then get as
        // well.
        foreach (var region in ExtractFeatures.AlongCells(Array.ConvertAll(way.Points, point => point.ToLatLng()), Sea.RegionLevel))
            cells.Add(region, feature.Written);
    }

    /// <summary>Each outline, followed by the holes inside it.</summary>
    private static List<FixedPlace[][]> PolygonsOf(IEnumerable<ImportedWay> outer, IEnumerable<ImportedWay> inner)
    {
        var holes = RingsOf(inner);
        return RingsOf(outer).ConvertAll(ring =>
        {
            var plane = new TangentPlane(ring[0]);
            var outline = plane.Project(ring);
            // The first point of a hole decides whether it is inside. The ring comes first in the
            // result, and SortMultipolygons relies on that to find the outline.
            var own = holes.Where(hole => PlaneGeometry.Contains(outline, plane.Project(hole[..1])[0]));
            return own.Prepend(ring).Select(line => Array.ConvertAll(line, FixedPlace.Of)).ToArray();
        });
    }

    private static List<S2LatLng[]> RingsOf(IEnumerable<ImportedWay> ways)
    {
        var lines = ways.Select(way => Array.ConvertAll(way.Points, point => point.ToLatLng()));
        // Close gives null for a line that does not form a ring, which is dropped here.
        return [.. RingJoiner.Chain(lines, mayTurn: true).Select(RingJoiner.Close).OfType<S2LatLng[]>()];
    }

    private void AddTo(IReadOnlyCollection<S2CellId> places, PackedWriter feature, FeatureKind kind, long id, int part)
    {
        // For example, 501 bytes for three cells are shared, but 501 bytes for two cells or 500
        // bytes for ten are copied into each.
        if (feature.Length > LargeFeature && places.Count > SeveralTiles)
        {
            var alone = new TileBuilder(tags);
            alone.Add(feature.Written);
            StoredFeature.PackShared(feature, kind, id, part, output.Add(alone.Finish()));
        }

        foreach (var cell in places)
            cells.Add(cell, feature.Written);
    }

    /// <summary>
    /// Rounds up, so 300 items in groups of 128 make three tasks, the last for 256 to 299, and no
    /// items make none.
    /// </summary>
    private void InGroups(int count, int perTask, Action<ImportedWays, int, PackedWriter> action) =>
        progress.InParallel((count + perTask - 1) / perTask, perTask, group =>
        {
            // Readers keep the nodes that they have found, so they are used again.
            var reader = readers.TryTake(out var used) ? used : new(ways, nodes);
            var feature = new PackedWriter();
            for (var i = group * perTask; i < Math.Min(count, (group + 1) * perTask); i++)
                action(reader, i, feature);
            // Returned only after the whole group, so no two tasks use a reader at once.
            readers.Add(reader);
        });
}
