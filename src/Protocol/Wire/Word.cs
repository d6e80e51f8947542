namespace MorvaneWorld.Protocol;

/// <summary>How one element of a list or map crosses the wire, and the fewest bytes it can take.</summary>
public sealed class Word<T>(int smallest, Func<Wire, T, T> carry)
{
    /// <summary>A count on the wire that claims more elements than could stand behind it is refused before anything is made for them.</summary>
    public int Smallest { get; } = smallest;

    public Func<Wire, T, T> Carry { get; } = carry;
}

/// <summary>The words for list elements, keys and values: <c>wire.Map(Facts, Word.Int, Word.Int)</c>.</summary>
public static class Word
{
    public static readonly Word<byte> Byte = new(1, (wire, value) => wire.Byte(value));
    public static readonly Word<bool> Bool = new(1, (wire, value) => wire.Bool(value));
    public static readonly Word<int> Int = new(4, (wire, value) => wire.Int(value));
    public static readonly Word<long> Long = new(8, (wire, value) => wire.Long(value));
    public static readonly Word<ulong> ULong = new(8, (wire, value) => wire.ULong(value));
    public static readonly Word<string> String = new(4, (wire, value) => wire.String(value));
    public static readonly Word<string> Ascii = new(4, (wire, value) => wire.Ascii(value));

    /// <summary>An enumeration sent as an int.</summary>
    public static Word<T> IntEnum<T>() where T : struct, Enum => IntEnumWord<T>.Word;

    public static Word<T> Record<T>() where T : WireRecord, new() => RecordWord<T>.Word;

    public static Word<IReadOnlyList<T>> List<T>() where T : WireRecord, new() => RecordWord<T>.List;

    public static Word<IReadOnlySet<T>> Set<T>(Word<T> word) => new(4, (wire, value) => wire.Set(value, word));

    private static class IntEnumWord<T> where T : struct, Enum
    {
        public static readonly Word<T> Word = new(ByteBuffer.INT_SIZE, (wire, value) => wire.IntEnum(value));
    }

    private static class RecordWord<T> where T : WireRecord, new()
    {
        public static readonly Word<T> Word = new(Measure(), (wire, value) => wire.Record(value));

        public static readonly Word<IReadOnlyList<T>> List = new(4, (wire, value) => wire.List(value));

        // A record fresh from its constructor holds empty texts and lists and a failed flag: no shorter one exists.
        private static int Measure()
        {
            var buffer = new ByteBuffer(1024);
            Wire.Write(buffer, new T());
            return Math.Max(1, buffer.RemainingToRead());
        }
    }
}
