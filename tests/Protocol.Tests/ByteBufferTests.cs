/*
 * Checks ByteBuffer against literal byte arrays and exact messages. A buffer is either created
 * with a capacity and filled by writes, or wrapped around existing bytes that are ready to read.
 * Reading and writing positions move separately, and the tests watch them through RemainingToRead
 * and GetByteArray, which returns only what is written and not yet read.
 */
namespace MorvaneWorld.Tests.Protocol;

public class ByteBufferTests
{
    /// <summary>
    /// Text is prefixed by its number of UTF-8 bytes, not of characters: "é" is one character but
    /// gets the length 2.
    /// </summary>
    public static TheoryData<Action<ByteBuffer>, byte[]> Words => new()
    {
        { buffer => buffer.WriteInt(258), [0, 0, 1, 2] },
        { buffer => buffer.WriteInt(-2), [255, 255, 255, 254] },
        { buffer => buffer.WriteLong(-2), [255, 255, 255, 255, 255, 255, 255, 254] },
        { buffer => buffer.WriteFloat(1), [0x3F, 0x80, 0, 0] },
        { buffer => buffer.WriteDouble(1), [0x3F, 0xF0, 0, 0, 0, 0, 0, 0] },
        { buffer => buffer.WriteString(""), [0, 0, 0, 0] },
        { buffer => buffer.WriteString("é"), [0, 0, 0, 2, 0xC3, 0xA9] },
    };

    /// <summary>
    /// The rows hold delegates, which xUnit cannot serialize, so the data is enumerated when the
    /// test runs and not during discovery.
    /// </summary>
    [Theory, MemberData(nameof(Words), DisableDiscoveryEnumeration = true)]
    public void Values_are_big_endian(Action<ByteBuffer> write, byte[] bytes)
    {
        var buffer = new ByteBuffer(16);
        write(buffer);
        Assert.Equal(bytes, buffer.GetByteArray());
    }

    [Fact]
    public void Reading_beyond_the_end_reports_the_positions_and_keeps_them()
    {
        var buffer = new ByteBuffer([7, 1, 2, 3]);
        buffer.ReadByte();
        var error = Assert.Throws<ByteBufferOverflowException>(() => buffer.ReadInt());
        Assert.Equal(
            "Tried to read 4 bytes, but only 3 available. Buffer size: 4 .Buffer capacity: 4 ,Reading position: 1 ,Writing position: 4  _bb_#7,1,2,3,",
            error.Message);
        Assert.Equal(3, buffer.RemainingToRead());
    }

    [Fact]
    public void Writing_beyond_the_end_reports_the_positions_and_writes_nothing()
    {
        var buffer = new ByteBuffer(3);
        buffer.WriteByte(9);
        var error = Assert.Throws<ByteBufferOverflowException>(() => buffer.WriteLong(1));
        Assert.Equal(
            "Tried to write 8 bytes, but only 2 available.Buffer size: 3 .Buffer capacity: 3 ,Reading position: 0 ,Writing position: 1 _bb_#9,0,0,",
            error.Message);
        Assert.Equal([9], buffer.GetByteArray());
    }

    /// <summary>
    /// Only two bytes follow the length, so even 3 is too much. All 6 bytes are still unread
    /// afterwards, so a refused read also gives back the four bytes of the length.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(int.MinValue)]
    [InlineData(3)]
    [InlineData(int.MaxValue)]
    public void Text_longer_than_the_received_bytes_is_refused(int length)
    {
        var buffer = new ByteBuffer(6);
        buffer.WriteInt(length);
        buffer.Write([1, 2]);
        Assert.Throws<ByteBufferOverflowException>(() => buffer.ReadString());
        Assert.Equal(6, buffer.RemainingToRead());
    }

    /// <summary>
    /// RevertRead returns to the mark at 0, so the next byte is 1 again. The buffer is then full,
    /// and only Compact makes room for the 5 by dropping the byte already read. Writing one buffer
    /// into another consumes the source, which is why the later Read returns 0.
    /// </summary>
    [Fact]
    public void Unread_bytes_survive_marking_compacting_and_copying()
    {
        var buffer = new ByteBuffer(4);
        buffer.Write([1, 2, 3, 4]);
        buffer.MarkRead();
        buffer.Take(2);
        buffer.RevertRead();
        Assert.Equal(1, buffer.ReadByte());
        buffer.Compact();
        buffer.WriteByte(5);
        var other = new ByteBuffer(8);
        Assert.Equal(4, other.Write(buffer));
        Assert.Equal([2, 3, 4, 5], other.GetByteArray());
        Assert.Equal(0, buffer.Read(new byte[3]));
        Assert.Empty(buffer.GetByteArray());
    }
}
