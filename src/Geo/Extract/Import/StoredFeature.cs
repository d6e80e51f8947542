namespace MorvaneWorld.Geo;

/// <summary>The kinds of features in a tile, in the order in which they are drawn.</summary>
internal enum FeatureKind
{
    /// <summary>An outline of a multipolygon with its holes. Its tags are those of the relation, and those of its first outer way.</summary>
    Polygon,

    /// <summary>Marks an outer way that has tags of its own, so that it is not drawn twice. Its tags are those of the polygon.</summary>
    OuterWay,
    Way,
    Point,
}

/// <summary>
/// Packs features for the temporary files: kind, id and part, the numbers of their tags, then their lines. Tiles use the same format with
/// their own numbers for tags.
/// </summary>
internal static class StoredFeature
{
    /// <summary>Added to the kind of a feature that is stored once for several tiles.</summary>
    public const int IsShared = 8;

    public static void Pack(PackedWriter output, FeatureKind kind, long id, int part, int[][] tags, FixedPlace[][] lines)
    {
        output.Clear();
        output.WriteNumber((int)kind);
        output.WriteSigned(id);
        output.WriteNumber(part);
        output.WriteNumber(tags.Length);
        foreach (var list in tags)
        {
            output.WriteNumber(list.Length);
            foreach (var tag in list)
                output.WriteNumber(tag);
        }

        output.WriteNumber(lines.Length);
        foreach (var line in lines)
            output.WriteLine(line);
    }

    /// <summary>Refers to a feature that is stored elsewhere in the same file.</summary>
    public static void PackShared(PackedWriter output, FeatureKind kind, long id, int part, StoredBlock block)
    {
        output.Clear();
        output.WriteNumber((int)kind + IsShared);
        output.WriteSigned(id);
        output.WriteNumber(part);
        output.WriteNumber((ulong)block.Offset);
        output.WriteNumber(block.Length);
    }
}
