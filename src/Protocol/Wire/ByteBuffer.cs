using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace MorvaneWorld.Protocol;

/// <summary>
/// A byte array of fixed size with a read and a write position; the bytes between them are unread. Numbers are big-endian. A read or write
/// that does not fit throws without moving the positions. Not thread-safe.
/// </summary>
public sealed class ByteBuffer
{
    public const int INT_SIZE = 4;
    public const int LONG_SIZE = 8;

    private const int DumpedOnEachSide = 128;

    private readonly byte[] data;
    private int readPosition;
    private int writePosition;
    private int readMark;
    private int writeMark;

    /// <summary>Creates an empty buffer.</summary>
    public ByteBuffer(int capacity) => data = capacity == 0 ? [] : new byte[capacity];

    /// <summary>Wraps <paramref name="data"/> without copying. All of it is unread.</summary>
    public ByteBuffer(byte[] data)
    {
        this.data = data;
        writePosition = data.Length;
    }

    public int Capacity => data.Length;

    /// <summary>The unread bytes. Does not move the read position.</summary>
    public ReadOnlySpan<byte> Unread => data.AsSpan(readPosition, writePosition - readPosition);

    /// <summary>The free space after the written bytes. Fill it from the start, then call <see cref="Advance"/>.</summary>
    public Memory<byte> Free => data.AsMemory(writePosition);

    /// <summary>Marks bytes that were written to <see cref="Free"/> as unread.</summary>
    public void Advance(int written) => TakeRoom(written);

    public int RemainingToRead() => writePosition - readPosition;

    public byte ReadByte() => Take(1)[0];
    public int ReadInt() => BinaryPrimitives.ReadInt32BigEndian(Take(INT_SIZE));
    public uint ReadUInt() => (uint)ReadInt();
    public long ReadLong() => BinaryPrimitives.ReadInt64BigEndian(Take(LONG_SIZE));
    public ulong ReadULong() => (ulong)ReadLong();
    public float ReadFloat() => BitConverter.Int32BitsToSingle(ReadInt());
    public double ReadDouble() => BitConverter.Int64BitsToDouble(ReadLong());

    public string ReadString() => Encoding.UTF8.GetString(ReadCounted());

    /// <summary>Reads a byte count and returns that many bytes, without copying.</summary>
    public ReadOnlySpan<byte> ReadCounted()
    {
        if (RemainingToRead() < INT_SIZE)
            ThrowReadOverflow(INT_SIZE);
        var count = BinaryPrimitives.ReadInt32BigEndian(Unread);
        if (count < 0 || count > RemainingToRead() - INT_SIZE)
        {
            // Throw before the count is consumed, so that a failed read does not move the position.
            ThrowReadOverflow(count < 0 ? count : (long)count + INT_SIZE);
        }

        readPosition += INT_SIZE;
        return Take(count);
    }

    /// <summary>Reads a count and adds that many numbers to <paramref name="list"/>.</summary>
    public void ReadList(List<int> list)
    {
        var count = ReadInt();
        if (count > RemainingToRead() / INT_SIZE)
            ThrowReadOverflow((long)count * INT_SIZE);
        for (var i = 0; i < count; i++)
            list.Add(ReadInt());
    }

    /// <summary>Copies as many unread bytes as are available and fit. Does not throw.</summary>
    public int Read(Span<byte> data)
    {
        var count = Math.Min(data.Length, RemainingToRead());
        Take(count).CopyTo(data);
        return count;
    }

    /// <summary>Reads all unread bytes.</summary>
    public byte[] GetByteArray() => Take(RemainingToRead()).ToArray();

    /// <summary>Reads <paramref name="count"/> bytes without copying them; the span is valid until the buffer is written again.</summary>
    public ReadOnlySpan<byte> Take(int count)
    {
        var from = readPosition;
        if ((uint)count > (uint)(writePosition - from))
            ThrowReadOverflow(count);
        readPosition = from + count;
        return data.AsSpan(from, count);
    }

    /// <summary>Sets the read position without a check, to read a frame again for a retry.</summary>
    public void SetReadPosition(int position) => readPosition = position;

    public void MarkRead() => readMark = readPosition;
    public void RevertRead() => readPosition = readMark;

    public void WriteByte(byte value) => TakeRoom(1)[0] = value;
    public void WriteInt(int value) => BinaryPrimitives.WriteInt32BigEndian(TakeRoom(INT_SIZE), value);
    public void WriteUInt(uint value) => WriteInt((int)value);
    public void WriteLong(long value) => BinaryPrimitives.WriteInt64BigEndian(TakeRoom(LONG_SIZE), value);
    public void WriteULong(ulong value) => WriteLong((long)value);
    public void WriteFloat(float value) => WriteInt(BitConverter.SingleToInt32Bits(value));
    public void WriteDouble(double value) => WriteLong(BitConverter.DoubleToInt64Bits(value));

    public void WriteString(string value) => WriteText(value, Encoding.UTF8);

    /// <summary>Writes the number of encoded bytes, then the bytes.</summary>
    public void WriteText(string value, Encoding encoding)
    {
        var count = encoding.GetByteCount(value);
        var room = TakeRoom(INT_SIZE + count);
        BinaryPrimitives.WriteInt32BigEndian(room, count);
        encoding.GetBytes(value, room[INT_SIZE..]);
    }

    public int Write(ReadOnlySpan<byte> data)
    {
        data.CopyTo(TakeRoom(data.Length));
        return data.Length;
    }

    public int Write(byte[] data, int offset, int length) => Write(data.AsSpan(offset, length));

    /// <summary>Appends all unread bytes of another buffer.</summary>
    public int Write(ByteBuffer other)
    {
        var count = Write(other.Unread);
        other.readPosition = other.writePosition;
        return count;
    }

    /// <summary>Reserves <paramref name="count"/> bytes, which count as written.</summary>
    public Span<byte> TakeRoom(int count)
    {
        var from = writePosition;
        if ((uint)count > (uint)(data.Length - from))
            ThrowWriteOverflow(count);
        writePosition = from + count;
        return data.AsSpan(from, count);
    }

    public void MarkWrite() => writeMark = writePosition;
    public void RevertWrite() => writePosition = writeMark;

    /// <summary>Moves the unread bytes to the start, to make room after them.</summary>
    public void Compact()
    {
        var count = RemainingToRead();
        if (readPosition > 0)
            Unread.CopyTo(data);
        readPosition = 0;
        writePosition = count;
    }

    /// <summary>Resets both positions. The bytes are not cleared.</summary>
    public void Clear() => readPosition = writePosition = 0;

    [DoesNotReturn]
    internal void ThrowReadOverflow(long count) => throw new ByteBufferOverflowException(
        $"Tried to read {count} bytes, but only {RemainingToRead()} available. {Positions()}  _bb_{GetOverflowExceptionMessage(readPosition)}");

    [DoesNotReturn]
    private void ThrowWriteOverflow(int count) => throw new ByteBufferOverflowException(
        $"Tried to write {count} bytes, but only {Capacity - writePosition} available.{Positions()} _bb_{GetOverflowExceptionMessage(writePosition)}");

    private string Positions() =>
        $"Buffer size: {data.Length} .Buffer capacity: {Capacity} ,Reading position: {readPosition} ,Writing position: {writePosition}";

    /// <summary>The bytes around <paramref name="position"/> in decimal. "#" marks the last byte that was read or written.</summary>
    private string GetOverflowExceptionMessage(int position)
    {
        var dump = new StringBuilder();
        var end = Math.Min(position + DumpedOnEachSide, data.Length);
        for (var i = Math.Max(0, position - DumpedOnEachSide); i < end; i++)
        {
            if (i == position - 1)
                dump.Append('#');
            dump.Append(data[i]).Append(',');
        }

        return dump.ToString();
    }
}
