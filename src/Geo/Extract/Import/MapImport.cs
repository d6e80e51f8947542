using System.IO.Compression;
using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Geo;

/// <summary>
/// Converts an OpenStreetMap extract of any size (.osm, .osm.gz, .osm.pbf) to a <see cref="TileFile"/>, with little memory: elements go to
/// temporary files first, from where <see cref="FeatureSorter"/> takes them to their cells. A damaged extract is read up to the damage.
/// </summary>
internal sealed class MapImport : IDisposable
{
    private readonly TagTable tags = new();
    private readonly List<ImportedMultipolygon> multipolygons = [];
    private readonly ChunkStore nodes;
    private readonly ChunkStore ways;
    private readonly CellBuckets buckets;
    private readonly TileFileWriter output;
    private readonly MapImportProgress progress;
    private string? damage;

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
    public static TileFileInfo Run(Stream extract, string name, SafeFileHandle target, string temporaryFolder, MapImportProgress progress)
    {
        using var import = new MapImport(target, temporaryFolder, progress);
        import.ReadElements(extract, name);
        return import.WriteTiles();
    }

    public void Dispose()
    {
        nodes.Dispose();
        ways.Dispose();
        buckets.Dispose();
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
        catch (Exception error) when (error is InvalidDataException or EndOfStreamException)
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

    private TileFileInfo WriteTiles()
    {
        var sorter = new FeatureSorter(nodes, ways, tags, buckets, output, progress);
        sorter.SortWays();
        sorter.SortMultipolygons(multipolygons);
        // Frees their disk space for the tiles.
        nodes.Dispose();
        ways.Dispose();

        var tiles = new TileAssembler(buckets, tags, output, progress);
        tiles.WriteAll();
        var info = new TileFileInfo(damage, sorter.HasStreets, tiles.BusiestCell);
        output.Finish(info);
        return info;
    }
}
