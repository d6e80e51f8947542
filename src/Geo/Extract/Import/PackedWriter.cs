using System.Text;

namespace MorvaneWorld.Geo;

/// <summary>Writes numbers of variable length into a growing array: small ones take one byte.</summary>
internal sealed class PackedWriter
{
    private const int MaxNumberSize = 10;

    private byte[] bytes = new byte[256];

    public int Length { get; private set; }

    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, Length);

    public void Clear() => Length = 0;

    public void WriteNumber(ulong value)
    {
        Reserve(MaxNumberSize);
        while (value >= 0x80)
        {
            bytes[Length++] = (byte)(value | 0x80);
            value >>= 7;
        }

        bytes[Length++] = (byte)value;
    }

    public void WriteNumber(int value) => WriteNumber((ulong)value);

    /// <summary>Moves the sign into the lowest bit, so that small negative numbers stay short.</summary>
    public void WriteSigned(long value) => WriteNumber((ulong)(value << 1 ^ value >> 63));

    /// <summary>Writes each place as its distance from the one before, which is a small number.</summary>
    public void WriteLine(ReadOnlySpan<FixedPlace> places)
    {
        WriteNumber(places.Length);
        var last = default(FixedPlace);
        foreach (var place in places)
        {
            WriteSigned((long)place.Lat - last.Lat);
            WriteSigned((long)place.Lng - last.Lng);
            last = place;
        }
    }

    public void WriteBytes(ReadOnlySpan<byte> values)
    {
        Reserve(values.Length);
        values.CopyTo(bytes.AsSpan(Length));
        Length += values.Length;
    }

    public void WriteText(string text)
    {
        var encoded = Encoding.UTF8.GetBytes(text);
        WriteNumber(encoded.Length);
        WriteBytes(encoded);
    }

    private void Reserve(int more)
    {
        if (Length + more > bytes.Length)
            Array.Resize(ref bytes, Math.Max(bytes.Length * 2, Length + more));
    }
}
