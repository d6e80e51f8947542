/*
 * Turns the packed features of one cell into the content of its tile, replacing the tag numbers of
 * the whole extract with ones that count from 0 within the tile. Add collects the features in the
 * order of its calls, and the texts of newly met tags in a second buffer. Finish joins both, tags
 * first, and resets the state for the next tile.
 */
namespace MorvaneWorld.Geo;

/// <summary>Puts packed features together to the content of a tile, which has its own list of tags.</summary>
internal sealed class TileBuilder(TagTable tags)
{
    private readonly Dictionary<int, int> tagNumbers = [];
    private readonly PackedWriter usedTags = new();
    private readonly PackedWriter features = new();
    private readonly PackedWriter content = new();

    public int Buildings { get; private set; }

    public int Streets { get; private set; }

    public void Add(ReadOnlySpan<byte> feature)
    {
        var reader = new PackedReader(feature);
        var kind = (int)reader.ReadNumber();
        features.WriteNumber(kind);
        features.WriteSigned(reader.ReadSigned());
        features.WriteNumber(reader.ReadNumber());
        // A shared feature has an offset and a length here instead of tags. They are copied
        // unchanged, and it adds nothing to the counts.
        if (kind < StoredFeature.IsShared)
            CopyTags(ref reader);
        features.WriteBytes(feature[reader.Position..]);
    }

    /// <summary>The content, valid until the next call. Afterwards the builder is empty.</summary>
    public ReadOnlySpan<byte> Finish()
    {
        content.Clear();
        content.WriteNumber(tagNumbers.Count);
        content.WriteBytes(usedTags.Written);
        content.WriteBytes(features.Written);
        tagNumbers.Clear();
        usedTags.Clear();
        features.Clear();
        Buildings = 0;
        Streets = 0;
        return content.Written;
    }

    private void CopyTags(ref PackedReader reader)
    {
        var lists = reader.ReadCount();
        features.WriteNumber(lists);
        for (; lists > 0; lists--)
        {
            var count = reader.ReadCount();
            features.WriteNumber(count);
            for (; count > 0; count--)
                features.WriteNumber(NumberOf(tags[(int)reader.ReadNumber()]));
        }
    }

    private int NumberOf(ImportedTag tag)
    {
        // Counted before the lookup, because a tag that already has a number must still count when
        // it occurs again.
        if (tag.Role.HasFlag(TagRole.Building))
            Buildings++;
        if (tag.Role.HasFlag(TagRole.Street))
            Streets++;
        if (tagNumbers.TryGetValue(tag.Number, out var number))
            return number;
        usedTags.WriteText(tag.Key);
        usedTags.WriteText(tag.Value);
        // The count is read before the entry is added, so the first tag gets 0 and the numbers
        // match the order of the texts.
        return tagNumbers[tag.Number] = tagNumbers.Count;
    }
}
