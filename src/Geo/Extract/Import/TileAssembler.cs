namespace MorvaneWorld.Geo;

/// <summary>Writes the tiles, when all features are sorted by their cells.</summary>
internal sealed class TileAssembler(CellBuckets buckets, TagTable tags, TileFileWriter output, MapImportProgress progress)
{
    private readonly record struct Feature(S2CellId Cell, int Kind, long Id, int Part, Range Content);

    private readonly Lock busiestLock = new();
    private (int Buildings, int Streets, ulong Order) most;

    /// <summary>The cell with the most buildings or, in a file without any, with the most streets.</summary>
    public S2CellId? BusiestCell { get; private set; }

    public void WriteAll()
    {
        progress.Begin(0.22, CellBuckets.Count);
        progress.InParallel(CellBuckets.Count, 1, bucket =>
        {
            var records = buckets.Read(bucket);
            var features = FeaturesIn(records);
            var tile = new TileBuilder(tags);
            for (var i = 0; i < features.Count; i++)
            {
                tile.Add(records.AsSpan(features[i].Content));
                var cell = features[i].Cell;
                if (i + 1 < features.Count && features[i + 1].Cell == cell)
                    continue;
                if (cell.Level == MapTile.Level)
                    Compare(cell, tile.Buildings, tile.Streets);
                output.AddTile(cell, tile.Finish());
            }
        });
    }

    /// <summary>Sorted by cell, and within a cell in the order in which they are drawn.</summary>
    private static List<Feature> FeaturesIn(byte[] records)
    {
        var features = new List<Feature>();
        var reader = new PackedReader(records);
        while (!reader.IsAtEnd)
        {
            var cell = new S2CellId(reader.ReadNumber());
            var length = reader.ReadCount();
            var start = reader.Position;
            var feature = new PackedReader(reader.ReadBytes(length));
            var kind = (int)feature.ReadNumber() % StoredFeature.IsShared;
            features.Add(new(cell, kind, feature.ReadSigned(), (int)feature.ReadNumber(), start..(start + length)));
        }

        features.Sort((a, b) => (a.Cell, a.Kind, a.Id, a.Part).CompareTo((b.Cell, b.Kind, b.Id, b.Part)));
        return features;
    }

    private void Compare(S2CellId cell, int buildings, int streets)
    {
        // If two cells have the same numbers, the result must not depend on which one is written first.
        var count = (buildings, streets, ~cell.Id);
        lock (busiestLock)
        {
            if (count.CompareTo(most) <= 0)
                return;
            BusiestCell = cell;
            most = count;
        }
    }
}
