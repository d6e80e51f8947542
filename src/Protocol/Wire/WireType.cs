namespace MorvaneWorld.Protocol;

/// <summary>How to serialize an element of a list or map, and its minimum size in bytes.</summary>
public sealed class WireType<T>(int smallest, Func<Wire, T, T> transfer)
{
    /// <summary>Used to refuse counts that exceed the remaining bytes, before memory is allocated for them.</summary>
    public int Smallest { get; } = smallest;

    public Func<Wire, T, T> Transfer { get; } = transfer;
}

/// <summary>Serializers for list elements, keys and values: <c>wire.Map(Facts, WireType.Int, WireType.Int)</c>.</summary>
public static class WireType
{
    public static readonly WireType<byte> Byte = new(1, (wire, value) => wire.Byte(value));
    public static readonly WireType<bool> Bool = new(1, (wire, value) => wire.Bool(value));
    public static readonly WireType<int> Int = new(4, (wire, value) => wire.Int(value));
    public static readonly WireType<long> Long = new(8, (wire, value) => wire.Long(value));
    public static readonly WireType<ulong> ULong = new(8, (wire, value) => wire.ULong(value));
    public static readonly WireType<string> String = new(4, (wire, value) => wire.String(value));
    public static readonly WireType<string> Ascii = new(4, (wire, value) => wire.Ascii(value));

    /// <summary>An enumeration, serialized as an int.</summary>
    public static WireType<T> IntEnum<T>() where T : struct, Enum => IntEnumType<T>.WireType;

    public static WireType<T> Record<T>() where T : WireRecord, new() => RecordType<T>.WireType;

    public static WireType<IReadOnlyList<T>> List<T>() where T : WireRecord, new() => RecordType<T>.List;

    public static WireType<IReadOnlySet<T>> Set<T>(WireType<T> type) => new(4, (wire, value) => wire.Set(value, type));

    private static class IntEnumType<T> where T : struct, Enum
    {
        public static readonly WireType<T> WireType = new(ByteBuffer.INT_SIZE, (wire, value) => wire.IntEnum(value));
    }

    private static class RecordType<T> where T : WireRecord, new()
    {
        public static readonly WireType<T> WireType = new(Measure(), (wire, value) => wire.Record(value));

        public static readonly WireType<IReadOnlyList<T>> List = new(4, (wire, value) => wire.List(value));

        // The serialized size of a new record is the minimum, because its lists and texts are empty and its flag is false.
        private static int Measure()
        {
            var buffer = new ByteBuffer(1024);
            Wire.Write(buffer, new T());
            return Math.Max(1, buffer.RemainingToRead());
        }
    }
}
