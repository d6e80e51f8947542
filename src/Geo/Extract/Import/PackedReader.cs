/*
 * Decodes numbers, bytes and texts from a span, moving the position forward with each call. Values
 * must be read in the order in which they were written, as the data does not tell their kinds.
 * ReadNumber is the base of the counts, signed numbers and texts.
 */
using System.Text;

namespace MorvaneWorld.Geo;

/// <summary>Reads what <see cref="PackedWriter"/> has written. Throws an <see cref="InvalidDataException"/> at the end of the data.</summary>
internal ref struct PackedReader(ReadOnlySpan<byte> bytes)
{
    private readonly ReadOnlySpan<byte> bytes = bytes;
    private int position;

    public readonly int Position => position;

    public readonly bool IsAtEnd => position >= bytes.Length;

    public ulong ReadNumber()
    {
        var value = 0UL;
        for (var shift = 0; shift < 64; shift += 7)
        {
            if (position >= bytes.Length)
                throw new InvalidDataException("The data ends within a number.");
            var next = bytes[position++];
            // Seven bits per byte, lowest first: 0xAC 0x02 gives 44 + (2 << 7) = 300.
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }

        throw new InvalidDataException("A number is longer than 64 bits.");
    }

    /// <summary>A number that cannot exceed the size of the data, such as a count or a length.</summary>
    public int ReadCount(int least = 0, int most = int.MaxValue)
    {
        var count = ReadNumber();
        // Compared before the cast, so that a huge number cannot wrap to a plausible one.
        return count <= (ulong)bytes.Length && (int)count >= least && (int)count <= most
            ? (int)count
            : throw new InvalidDataException("A count or a length is out of range.");
    }

    public long ReadSigned()
    {
        var value = ReadNumber();
        // The lowest bit is the sign: 4 gives 2, and 3 gives -2.
        return (long)(value >> 1) ^ -(long)(value & 1);
    }

    public ReadOnlySpan<byte> ReadBytes(int count)
    {
        if (count > bytes.Length - position)
            throw new InvalidDataException("The data ends within a value.");
        position += count;
        // A view of the data, not a copy, so it changes if the buffer beneath is reused.
        return bytes.Slice(position - count, count);
    }

    public string ReadText() => Encoding.UTF8.GetString(ReadBytes(ReadCount()));
}
