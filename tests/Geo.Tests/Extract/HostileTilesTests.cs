/*
 * Checks that a tile with malformed content loads without its street, although the lengths and the
 * hash around it match. HasStreet lets WorldMap.Open make a tiles file from a tiny extract, then
 * overwrites it with bytes built here: head, packed shared block, packed tile, packed description
 * and index. Each fault runs twice with the same shared block, first without the faulty feature,
 * so that a missing street is due to the feature and not to the layout.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace MorvaneWorld.Tests.Geo;

/// <summary>A tile file with valid checksums can still contain anything, because a server chooses it for the games that join.</summary>
public sealed class HostileTilesTests : IDisposable
{
    /// <summary>
    /// Five numbers of eight bytes. The shared block starts right behind them, which is why the
    /// faults use this length as the position they refer to.
    /// </summary>
    private const int HeadLength = 40;
    private const int Way = 2;
    private const int Shared = 8;

    private readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <summary>
    /// The names do more than label a failure: the word "itself" selects the shared block in the
    /// test. The last fault refers 9000 times to a block with 4000 points, which would unpack to 36
    /// million points.
    /// </summary>
    public static TheoryData<string, byte[]> Faults => new()
    {
        { "a shared feature that contains itself", Numbers(Way + Shared, 0, 0, HeadLength, 60) },
        { "a feature of an unknown kind", Numbers(5, 0, 0, 1, 0, 1, 2, 0, 0, 0, 0) },
        { "a way without points", Numbers(Way, 0, 0, 1, 0, 0) },
        { "a way with one point", Numbers(Way, 0, 0, 1, 0, 1, 1, 0, 0) },
        { "a polygon with an empty hole", Numbers(0, 0, 0, 2, 0, 0, 2, 3, 0, 0, 2, 2, 0, 4, 0) },
        { "a tag that is not in the list", Numbers(Way, 0, 0, 1, 1, 9, 1, 2, 0, 0, 2, 2) },
        { "more lists of tags than any feature has", Numbers(Way, 0, 0, 3, 0, 0, 0, 1, 2, 0, 0, 2, 2) },
        { "a place beyond the pole", Numbers(Way, 0, 0, 1, 0, 1, 2, 0, 0, 2_000_000_000, 0) },
        { "lines that go around the earth many times", [.. Numbers(Way, 0, 0, 1, 0, 1, 60), .. Zigzag(60, 1_700_000_000)] },
        { "a feature that is unpacked thousands of times", [.. Enumerable.Repeat(Numbers(Way + Shared, 0, 0, HeadLength, 60), 9000).SelectMany(f => f)] },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void Hostile_tile_is_empty(string fault, byte[] feature)
    {
        // The shared block refers to itself, or has thousands of points.
        byte[] shared = fault.Contains("itself", StringComparison.Ordinal)
            ? [0, .. feature]
            : [.. Numbers(0, Way, 0, 0, 1, 0, 1, 4000), .. Zigzag(4000, 2)];
        Assert.True(HasStreet(shared, []), "the tile without the fault");
        Assert.False(HasStreet(shared, feature), fault);
    }

    /// <summary>
    /// Steps to and fro in the first coordinate, with 0 for the second. For a width of 2 the first
    /// coordinates are 0, 3, 4, 3, 4, which stand for 0, -2, +2, -2, +2.
    /// </summary>
    private static byte[] Zigzag(int points, int width) =>
        [.. Enumerable.Range(0, points).SelectMany(point => Numbers(point == 0 ? 0 : (width << 1) - (point & 1), 0))];

    /// <summary>Writes a tile with a street and another feature to the place of an extract's tiles, and loads it.</summary>
    private bool HasStreet(byte[] shared, byte[] feature)
    {
        const int street = 7;
        var extract = folder.File("town.osm");
        var library = new MapLibrary(folder.File("maps"));
        // The second call of a test finds the extract and replaces the tiles file of the first
        // call.
        if (!File.Exists(extract))
        {
            File.WriteAllText(extract, new HandMadeExtract().Way(street, "-50,-50 50,-50", "highway=residential").Text);
            WorldMap.Open(extract, library: library);
        }

        var middle = HandMadeExtract.Cell.Centre;
        // One pair of tag texts, then the street with its id doubled, then the feature under test.
        // The second point is a step from the first: 2000 is the double of 1000 units of 1e-7
        // degrees, about 11 metres to the north.
        byte[] tile =
        [
            .. Numbers(1), .. Text("highway"), .. Text("residential"),
            .. Numbers(Way, street << 1, 0, 1, 1, 0, 1, 2, Fixed(middle.LatDegrees), Fixed(middle.LngDegrees), 2000, 0),
            .. feature,
        ];
        var packed = Pack(shared);
        var tileStart = HeadLength + packed.Length;
        // Leaves the head as zeros, because its values depend on lengths that are known only after
        // packing.
        byte[] file = [.. new byte[HeadLength], .. packed, .. Pack(tile)];
        var index = MemoryMarshal.AsBytes<long>([(long)HandMadeExtract.Cell.Id, tileStart, file.Length - tileStart]).ToArray();
        // The description contains the hash of the index, so the index must be complete before
        // this line.
        var about = Pack([.. Text(""), .. Numbers(1, 0), .. SHA256.HashData(index)]);
        // Here file ends behind the tile, so its length is the position of the description.
        // Computed after the next line, these positions would be wrong.
        long[] head = [0x31_454C_4954_4D57, file.Length, about.Length, file.Length + about.Length, 1];
        file = [.. file, .. about, .. index];
        MemoryMarshal.AsBytes<long>(head).CopyTo(file);
        File.WriteAllBytes(Directory.EnumerateFiles(folder.File("maps"), "*.tiles").Single(), file);
        return WorldMap.Open(extract, library: library).Load(HandMadeExtract.Cell).Roads.Any(road => road.Id == street);

        static int Fixed(double degrees) => (int)(degrees * 1e7) << 1;
    }

    private static byte[] Text(string text) => [(byte)text.Length, .. Encoding.ASCII.GetBytes(text)];

    private static byte[] Pack(byte[] content)
    {
        var packed = new MemoryStream();
        packed.Write(BitConverter.GetBytes(content.Length));
        // Disposing the stream writes the end of the compressed data, so it must happen before
        // ToArray. The length in front is that of the unpacked content.
        using (var zlib = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            zlib.Write(content);
        return packed.ToArray();
    }

    /// <summary>Numbers of variable length. A signed one is written as its double.</summary>
    private static byte[] Numbers(params long[] numbers)
    {
        // Seven bits per byte, lowest first, with the high bit set on all but the last byte. 2000
        // becomes 0xD0 0x0F, since 2000 = 15 * 128 + 80, and 0 still takes one byte.
        var bytes = new List<byte>();
        foreach (var number in numbers)
        {
            var left = (ulong)number;
            for (; left >= 0x80; left >>= 7)
                bytes.Add((byte)(left | 0x80));
            bytes.Add((byte)left);
        }

        return [.. bytes];
    }
}
