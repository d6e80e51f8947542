/*
 * Checks how binary extracts are read, using embedded files that hold the town described by Town.
 * Intact files must give the same map as the text. Other tests cut, change or extend the bytes, to
 * tell damage, which Open records in Damage while keeping the map usable, from files that it
 * refuses with an exception. WithHead and WriteField write protobuf messages by hand for this, and
 * Read supplies the embedded bytes.
 */
using System.IO.Compression;
using System.Text;

namespace MorvaneWorld.Tests.Geo;

public class PbfTests
{
    /// <summary>
    /// Ways 3 and 4 are two halves of one outer ring from (0,0) to (40,40), and way 5 is the hole.
    /// They have no tags of their own, so the park exists only if the relation is assembled. The
    /// embedded files hold the same town, so a change here needs the same change there.
    /// </summary>
    private static readonly string Town = new HandMadeExtract()
        .Way(1, "-50,0 50,0", "highway=residential name=Lane surface=cobblestone")
        .Way(2, "60,0 80,0 80,20 60,20 60,0", "building=yes building:levels=4")
        .Way(3, "0,0 40,0 40,40", "")
        .Way(4, "0,0 0,40 40,40", "")
        .Way(5, "10,10 30,10 30,30 10,30 10,10", "")
        .Relation(9, "3:outer 4:outer 5:inner", "type=multipolygon leisure=park")
        .Raw("<node id=\"700\" lat=\"50.0870001\" lon=\"14.4210001\"><tag k=\"natural\" v=\"tree\"/></node>")
        .Text;

    /// <summary>
    /// The same town in the usual form, with the places of the nodes in the ways, and without compression and with one message per node.
    /// </summary>
    [Theory]
    [InlineData("town.osm.pbf")]
    [InlineData("town-without-nodes.osm.pbf")]
    [InlineData("plain-town.osm.pbf")]
    public void Binary_extract_is_the_same_map_as_its_text(string name)
    {
        var text = HandMadeExtract.Open(Encoding.UTF8.GetBytes(Town), "town.osm").Load(HandMadeExtract.Cell);
        var binary = HandMadeExtract.Open(Read(name), name);
        Assert.Null(binary.Damage);
        Assert.Equal(MapText.Of(text), MapText.Of(binary.Load(HandMadeExtract.Cell)));
        // Two empty maps would also be equal, so this makes sure that there was something to
        // compare.
        Assert.NotEmpty(text.Houses);
    }

    [Fact]
    public void Damaged_binary_extract_is_read_up_to_the_damage()
    {
        var whole = Read("town.osm.pbf");
        for (var length = 1; length < whole.Length; length += 7)
        {
            // Passes if nothing is thrown, whatever part of the map could be read. The same holds
            // for the changed byte below.
            HandMadeExtract.Open(whole[..length], "cut.osm.pbf").Load(HandMadeExtract.Cell);
            byte[] changed = [.. whole];
            changed[length] ^= 0x55;
            HandMadeExtract.Open(changed, "changed.osm.pbf").Load(HandMadeExtract.Cell);
        }

        Assert.NotNull(HandMadeExtract.Open(whole[..^1], "cut.osm.pbf").Damage);
        // A valid start of compressed content, which asks for a dictionary.
        byte[] asking = [.. whole];
        // 0x78 0x9C is a common start of zlib data. 0xBB sets the bit for a preset dictionary, and
        // 0x78BB = 30907 = 31 * 997 still passes the header's check, so the start itself is valid.
        asking[whole.AsSpan().LastIndexOf([(byte)0x78, (byte)0x9C]) + 1] = 0xBB;
        Assert.NotNull(HandMadeExtract.Open(asking, "asking.osm.pbf").Damage);
    }

    /// <summary>Compressed, a million empty texts are a kilobyte.</summary>
    [Fact]
    public void Block_with_a_million_texts_is_damage()
    {
        // The end of numbers from 2^21 to 2^21 + 127.
        ReadOnlySpan<byte> megabytes = [0x80, 0x80, 0x01];
        var kind = new MemoryStream();
        WriteField(kind, 1, "OSMData"u8);
        // A million empty texts of two bytes each are 2^21 bytes, and the key and length in front
        // add 5.
        byte[] texts = [0x0A, 0x80, .. megabytes, .. Enumerable.Repeat<byte[]>([0x0A, 0], 1 << 20).SelectMany(static text => text)];
        // The lengths must match exactly for the block to be read at all. The texts take 2^21 + 5
        // bytes (0x85), and with the key and length of the uncompressed content the blob takes
        // 2^21 + 10 (0x8A). The header is the kind plus 5 bytes for the blob's size.
        byte[] block = [0, 0, 0, (byte)(kind.Length + 5), .. kind.ToArray(), 0x18, 0x8A, .. megabytes, 0x0A, 0x85, .. megabytes, .. texts];
        Assert.Equal("A block has too many texts.", HandMadeExtract.Open([.. Read("town.osm.pbf"), .. block], "texts.osm.pbf").Damage);
    }

    /// <summary>The game logs errors of abandoned tasks as its own faults.</summary>
    [Fact]
    public void Damage_behind_the_first_is_not_abandoned()
    {
        // Makes two damages: the extra byte is an incomplete block at the end, and the next line
        // spoils the start of the last compressed block before it.
        byte[] damaged = [.. Read("town.osm.pbf"), 0];
        damaged[damaged.AsSpan().LastIndexOf([(byte)0x78, (byte)0x9C])] = 0;
        var abandoned = 0;
        TaskScheduler.UnobservedTaskException += Count;
        HandMadeExtract.Open(damaged, "damaged.osm.pbf");
        // The event comes only when a failed task that nobody looked at is finalized, so the
        // collection has to run while the handler is attached.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        TaskScheduler.UnobservedTaskException -= Count;
        Assert.Equal(0, abandoned);

        void Count(object? sender, UnobservedTaskExceptionEventArgs error) => abandoned++;
    }

    /// <summary>A damaged head may contain texts that look like other features, but only an undamaged one is believed.</summary>
    [Fact]
    public void Extract_is_refused_only_if_its_undamaged_head_requires_an_unknown_feature()
    {
        Assert.Null(HandMadeExtract.Open(WithFeatures("OsmSchema-V0.6", "DenseNodes"), "known.osm.pbf").Damage);
        var newer = WithFeatures("OsmSchema-V0.6", "SparseCheese");
        // Throws accepts only this exact type. An unknown feature must be refused with it and
        // named in the message.
        var refusal = Assert.Throws<UnsupportedExtractException>(() => HandMadeExtract.Open(newer, "newer.osm.pbf"));
        Assert.Contains("SparseCheese", refusal.Message, StringComparison.Ordinal);

        var known = WithFeatures("OsmSchema-V0.6", "DenseNodes");
        // Covers only the bytes of the added head, with its length in front. No flipped bit may
        // lead to a refusal, so each Open has to return without an exception.
        for (var at = 0; at < known.Length - Read("town.osm.pbf").Length; at++)
        {
            byte[] damaged = [.. known];
            damaged[at] ^= 0x01;
            HandMadeExtract.Open(damaged, "damaged.osm.pbf");
        }
    }

    /// <summary>
    /// The first case is refused for its feature, the second for the number of the content field,
    /// as its feature is a known one and its bytes are still zlib.
    /// </summary>
    [Theory]
    [InlineData(3, "HistoricalInformation", "history")]
    [InlineData(6, "DenseNodes", "LZ4")]
    public void Refusal_names_another_kind_of_file(int compression, string feature, string reason)
    {
        var refusal = Assert.Throws<IOException>(() => HandMadeExtract.Open(WithHead(compression, feature), "other.osm.pbf"));
        Assert.Contains(reason, refusal.Message, StringComparison.Ordinal);
    }

    private static byte[] WithFeatures(params string[] features) => WithHead(3, features);

    /// <summary>The town after another head, which lists these features.</summary>
    /// <param name="compression">The number of the field with the content: 3 for zlib.</param>
    private static byte[] WithHead(int compression, params string[] features)
    {
        var head = new MemoryStream();
        foreach (var feature in features)
            WriteField(head, 4, Encoding.UTF8.GetBytes(feature));
        var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            zlib.Write(head.ToArray());

        var blob = new MemoryStream();
        // Key 0x10 is field 2, the unpacked size. Sizes here are written as single bytes, so they
        // must stay below 128, which limits the head to a few short features.
        blob.Write([0x10, (byte)head.Length]);
        WriteField(blob, compression, packed.ToArray());
        var kind = new MemoryStream();
        WriteField(kind, 1, "OSMHeader"u8);
        kind.Write([0x18, (byte)blob.Length]);
        // The length of the header comes first as four bytes, highest first, then the header, then
        // the blob. The town with its own head follows.
        return [0, 0, 0, (byte)kind.Length, .. kind.ToArray(), .. blob.ToArray(), .. Read("town.osm.pbf")];
    }

    /// <summary>
    /// The key is the field number times 8 plus 2, the type for content with a length: field 1
    /// gives 0x0A, field 4 gives 0x22. The content must be shorter than 128 bytes, because its
    /// length is one byte.
    /// </summary>
    private static void WriteField(MemoryStream message, int number, ReadOnlySpan<byte> content)
    {
        message.Write([(byte)(number << 3 | 2), (byte)content.Length]);
        message.Write(content);
    }

    public static byte[] Read(string name)
    {
        // The name must be that of a resource embedded in the test assembly. For an unknown name
        // there is no stream, and the copy fails.
        using var resource = typeof(PbfTests).Assembly.GetManifestResourceStream(name)!;
        var content = new MemoryStream();
        resource.CopyTo(content);
        return content.ToArray();
    }
}
