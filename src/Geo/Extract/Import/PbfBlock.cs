using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace MorvaneWorld.Geo;

/// <summary>
/// Decodes a block of an .osm.pbf file, usually 8000 elements. Used for one block after the other, to keep its buffers. The field numbers
/// are those of the format.
/// </summary>
internal sealed class PbfBlock(TagTable tags)
{
    // The limits of the format.
    private const int MaxHeadSize = 64 * 1024;
    private const int MaxBlockSize = 32 * 1024 * 1024;

    /// <summary>Several times what 8000 elements have. Millions of empty ones would fit into a block, and use up the memory of all threads.</summary>
    private const int MaxTexts = 1 << 18;

    private static readonly string[] KnownFeatures = ["OsmSchema-V0.6", "DenseNodes"];

    private readonly List<string> texts = [];

    // Whether a text is the key of a tag that is kept, by the number of the text.
    private readonly List<bool> isKeptKey = [];
    private readonly Dictionary<(ulong Key, ulong Value), ImportedTag?> knownTags = [];
    private readonly List<ImportedTag> tagBuffer = [];
    private readonly List<long> idBuffer = [];
    private readonly List<FixedPlace> placeBuffer = [];
    private byte[] packed = [];
    private int packedLength;
    private byte[] plain = [];
    private bool isFileHead;
    private bool hasElements;

    // Coordinates are in nanodegrees, after multiplication by the granularity.
    private long granularity;
    private long latOffset;
    private long lngOffset;

    public ElementBlock Elements { get; } = new();

    /// <summary>Reads the next block, without decoding it. False at the end of the file.</summary>
    public bool Load(Stream file)
    {
        Span<byte> length = stackalloc byte[4];
        var read = file.ReadAtLeast(length, length.Length, throwOnEndOfStream: false);
        if (read == 0)
            return false;
        if (read < length.Length)
            throw new EndOfStreamException("The file is cut off.");
        packedLength = BinaryPrimitives.ReadInt32BigEndian(length);
        if (packedLength is < 0 or > MaxHeadSize)
            throw new InvalidDataException("This is no .osm.pbf file.");
        var fields = new PbfFields(ReadPacked(file));
        packedLength = 0;
        while (fields.MoveNext())
        {
            if (fields.Number == 1)
            {
                isFileHead = fields.Bytes.SequenceEqual("OSMHeader"u8);
                hasElements = fields.Bytes.SequenceEqual("OSMData"u8);
            }
            else if (fields.Number == 3)
                packedLength = CheckLength(fields.Value);
        }

        ReadPacked(file);
        return true;
    }

    public PbfBlock Decode()
    {
        Elements.Clear();
        if (isFileHead)
            CheckRequiredFeatures();
        if (!hasElements)
            return this;
        var block = Unpack(out _);
        ReadHead(block);
        var fields = new PbfFields(block);
        while (fields.MoveNext())
        {
            if (fields.Number == 2)
                ReadGroup(fields.Bytes);
        }

        Elements.Pack();
        return this;
    }

    private static int CheckLength(long length) =>
        length is >= 0 and <= MaxBlockSize ? (int)length : throw new InvalidDataException("A block is too long.");

    private ReadOnlySpan<byte> ReadPacked(Stream file)
    {
        if (packed.Length < packedLength)
            packed = new byte[packedLength * 2];
        var content = packed.AsSpan(0, packedLength);
        file.ReadExactly(content);
        return content;
    }

    /// <param name="isVerified">Whether a checksum proves that the content is undamaged. Uncompressed blocks have none.</param>
    private ReadOnlySpan<byte> Unpack(out bool isVerified)
    {
        isVerified = false;
        var length = 0;
        MemoryStream? compressed = null;
        string? otherCompression = null;
        var fields = new PbfFields(packed.AsSpan(0, packedLength));
        while (fields.MoveNext())
        {
            switch (fields.Number)
            {
                case 1:
                    return fields.Bytes;
                case 2:
                    length = CheckLength(fields.Value);
                    break;
                case 3:
                    compressed = new(packed, fields.Position - fields.Bytes.Length, fields.Bytes.Length);
                    break;
                case 4:
                    otherCompression = "LZMA";
                    break;
                case 5:
                    otherCompression = "bzip2";
                    break;
                case 6:
                    otherCompression = "LZ4";
                    break;
                case 7:
                    otherCompression = "Zstandard";
                    break;
            }
        }

        if (compressed is null && isFileHead && otherCompression is not null)
            throw new IOException($"The map file is compressed with {otherCompression}, but the game can only read those with zlib.");
        if (compressed is null)
            throw new InvalidDataException("A block has no content that the game can read.");
        if (plain.Length < length)
            plain = new byte[length];
        using var zlib = new ZLibStream(compressed, CompressionMode.Decompress);
        try
        {
            zlib.ReadExactly(plain, 0, length);
            // The checksum follows after the content, and is only compared when the end is read.
            isVerified = isFileHead && zlib.ReadByte() < 0;
        }
        catch (IOException error)
        {
            // The block is in memory, so it is not the disk that has failed.
            throw new InvalidDataException(error.Message, error);
        }

        return plain.AsSpan(0, length);
    }

    /// <summary>
    /// Each file lists the features that are required to read it. In a damaged head, any text could look like an unknown feature. So only a
    /// verified head can refuse the file; a damaged one is ignored, because the elements can be read without it.
    /// </summary>
    private void CheckRequiredFeatures()
    {
        const int requiredFeature = 4;
        try
        {
            var fields = new PbfFields(Unpack(out var isVerified));
            while (isVerified && fields.MoveNext())
            {
                if (fields.Number != requiredFeature)
                    continue;
                var feature = Encoding.UTF8.GetString(fields.Bytes);
                if (KnownFeatures.Contains(feature))
                    continue;
                throw feature == "HistoricalInformation"
                    ? new IOException("The map file is a history of all changes, but the game needs one with the present state alone.")
                    : new UnsupportedExtractException(feature);
            }
        }
        catch (Exception damage) when (damage is InvalidDataException or EndOfStreamException)
        {
        }
    }

    /// <summary>Reads the texts, and the scale of the coordinates, which may follow after the elements.</summary>
    private void ReadHead(ReadOnlySpan<byte> block)
    {
        texts.Clear();
        isKeptKey.Clear();
        knownTags.Clear();
        granularity = 100;
        latOffset = 0;
        lngOffset = 0;
        var fields = new PbfFields(block);
        while (fields.MoveNext())
        {
            switch (fields.Number)
            {
                case 1:
                    var table = new PbfFields(fields.Bytes);
                    while (table.MoveNext())
                    {
                        if (texts.Count == MaxTexts)
                            throw new InvalidDataException("A block has too many texts.");
                        texts.Add(Encoding.UTF8.GetString(table.Bytes));
                        isKeptKey.Add(StoredTags.IsKept(texts[^1]));
                    }

                    break;
                case 17:
                    granularity = fields.Value;
                    break;
                case 19:
                    latOffset = fields.Value;
                    break;
                case 20:
                    lngOffset = fields.Value;
                    break;
            }
        }
    }

    private void ReadGroup(ReadOnlySpan<byte> group)
    {
        var fields = new PbfFields(group);
        while (fields.MoveNext())
        {
            switch (fields.Number)
            {
                case 1:
                    ReadNode(new(fields.Bytes));
                    break;
                case 2:
                    ReadDenseNodes(new(fields.Bytes));
                    break;
                case 3:
                    ReadWay(new(fields.Bytes));
                    break;
                case 4:
                    ReadRelation(new(fields.Bytes));
                    break;
            }
        }
    }

    private void ReadNode(PbfMessage node)
    {
        ReadTags(node);
        AddNode(node.SignedValue(1), node.SignedValue(8), node.SignedValue(9));
    }

    private void ReadDenseNodes(PbfMessage nodes)
    {
        var ids = nodes.List(1);
        var lats = nodes.List(8);
        var lngs = nodes.List(9);
        var keysAndValues = nodes.List(10);
        var id = 0L;
        var lat = 0L;
        var lng = 0L;
        while (!ids.IsAtEnd)
        {
            id += ids.ReadSigned();
            lat += lats.ReadSigned();
            lng += lngs.ReadSigned();
            tagBuffer.Clear();
            // The tags of each node end with a 0. There are none at all if no node of the block has any.
            while (!keysAndValues.IsAtEnd && keysAndValues.ReadNumber() is > 0 and var key)
                AddTag(key, keysAndValues.ReadNumber());
            AddNode(id, lat, lng);
        }
    }

    private void AddNode(long id, long lat, long lng)
    {
        if (PlaceOf(lat, lng) is { } place)
            Elements.AddNode(id, place, tagBuffer);
    }

    private FixedPlace? PlaceOf(long lat, long lng)
    {
        const double degreesPerNanodegree = 1e-9;
        return FixedPlace.FromDegrees(
            (latOffset + granularity * lat) * degreesPerNanodegree, (lngOffset + granularity * lng) * degreesPerNanodegree);
    }

    private void ReadWay(PbfMessage way)
    {
        ReadTags(way);
        ReadIds(way.List(8));
        ReadPlaces(way.List(9), way.List(10));
        Elements.AddWay(way.Value(1), idBuffer, placeBuffer, tagBuffer);
    }

    /// <summary>Some extracts have the places of nodes in their ways, and no nodes without tags.</summary>
    private void ReadPlaces(PackedReader lats, PackedReader lngs)
    {
        placeBuffer.Clear();
        var lat = 0L;
        var lng = 0L;
        while (!lats.IsAtEnd)
        {
            lat += lats.ReadSigned();
            lng += lngs.ReadSigned();
            if (PlaceOf(lat, lng) is { } place)
                placeBuffer.Add(place);
        }
    }

    private void ReadRelation(PbfMessage relation)
    {
        if (!ReadTags(relation))
            return;
        const int way = 1;
        var roles = relation.List(8);
        var types = relation.List(10);
        ReadIds(relation.List(9));
        var outer = new List<long>();
        var inner = new List<long>();
        foreach (var member in idBuffer)
        {
            var role = TextAt(roles.ReadNumber());
            if (types.ReadNumber() == way)
                (role == "inner" ? inner : outer).Add(member);
        }

        Elements.AddMultipolygon(relation.Value(1), outer, inner, tagBuffer);
    }

    private void ReadIds(PackedReader ids)
    {
        idBuffer.Clear();
        var id = 0L;
        while (!ids.IsAtEnd)
        {
            id += ids.ReadSigned();
            idBuffer.Add(id);
        }
    }

    /// <summary>Returns whether the tags are those of a multipolygon.</summary>
    private bool ReadTags(PbfMessage element)
    {
        tagBuffer.Clear();
        var keys = element.List(2);
        var values = element.List(3);
        var isMultipolygon = false;
        while (!keys.IsAtEnd)
        {
            var key = keys.ReadNumber();
            var value = values.ReadNumber();
            AddTag(key, value);
            isMultipolygon |= TextAt(value) == "multipolygon" && TextAt(key) == "type";
        }

        return isMultipolygon;
    }

    private string TextAt(ulong number) =>
        number < (ulong)texts.Count ? texts[(int)number] : throw new InvalidDataException("A text is missing.");

    private void AddTag(ulong key, ulong value)
    {
        if (key < (ulong)texts.Count && !isKeptKey[(int)key])
            return;
        if (!knownTags.TryGetValue((key, value), out var tag))
            knownTags[(key, value)] = tag = tags.Add(TextAt(key), TextAt(value));
        if (tag is not null)
            tagBuffer.Add(tag);
    }
}
