using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace MorvaneWorld.Protocol;

/// <summary>
/// Serializes and deserializes records. Each record lists its fields once, in <see cref="WireRecord.Describe"/>, which client and server
/// use for both directions:
/// <code>
/// public sealed class GetBadgeResponse() : MethodMessageResponseBase(Method.GetBadge)
/// {
///     public bool Success { get; set; }
///     public int Rank { get; set; }
///     public IReadOnlyList&lt;int&gt; Monsters { get; set; } = [];
///
///     public override void Describe(Wire wire)
///     {
///         Success = wire.Bool(Success);
///         Rank = wire.Int(Rank);
///         Monsters = wire.List(Monsters);
///     }
/// }
/// </code>
/// Each method takes the value of a field and returns it. When writing, the value is returned unchanged; when reading, the received
/// value is returned.
/// <list type="bullet">
/// <item>By default a failed response has its full length: all fields are sent, whatever the success flag says.</item>
/// <item>A response that ends after a failed flag has the line <c>if (!(Success = wire.Bool(Success))) return;</c></item>
/// <item>A new response is a failed one. Where 0 means success, the result code has another initial value.</item>
/// <item>A value that is stored in another unit is converted both ways: <c>Time = wire.Long(Time * 1000, "Time") / 1000;</c></item>
/// <item>Lists, texts and records may be null. They are sent as empty ones.</item>
/// </list>
/// The methods of each feature are listed in a table of <see cref="MethodEntry"/>, and the tables in <see cref="MethodCatalogue"/>.
/// </summary>
public sealed partial class Wire
{
    private enum Mode { Read, Write, Print }

    /// <summary>Each has the full size, so threads share them instead of keeping one each.</summary>
    private static readonly ConcurrentBag<ByteBuffer> FreeBuffers = [];

    private readonly Mode mode;
    private readonly ByteBuffer buffer;
    private readonly Printer? printer;

    private Wire(Mode mode, ByteBuffer buffer, Printer? printer = null)
    {
        this.mode = mode;
        this.buffer = buffer;
        this.printer = printer;
    }

    /// <summary>True while reading, for values that are derived from the fields afterwards.</summary>
    public bool IsReading => mode == Mode.Read;

    /// <summary>Reads <paramref name="record"/> from the unread bytes of the buffer.</summary>
    public static T Read<T>(ByteBuffer from, T record) where T : WireRecord
    {
        record.Describe(new Wire(Mode.Read, from));
        return record;
    }

    /// <summary>Appends <paramref name="record"/> to the buffer.</summary>
    public static void Write(ByteBuffer into, WireRecord record) => record.Describe(new Wire(Mode.Write, into));

    /// <summary>Serializes a record into a buffer of exactly its size.</summary>
    public static ByteBuffer Serialize(WireRecord record)
    {
        var buffer = FreeBuffers.TryTake(out var free) ? free : new ByteBuffer(Frame.MAX_PAYLOAD);
        buffer.Clear();
        Write(buffer, record);
        var result = new ByteBuffer(buffer.GetByteArray());
        FreeBuffers.Add(buffer);
        return result;
    }

    internal static string Print(WireRecord record)
    {
        var printer = new Printer();
        printer.Record(new Wire(Mode.Print, new ByteBuffer(0), printer), record);
        return printer.ToString();
    }

    public byte Byte(byte value, [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (mode == Mode.Read)
            return buffer.ReadByte();
        if (mode == Mode.Write)
            buffer.WriteByte(value);
        else
            printer!.Value(name, value);
        return value;
    }

    /// <summary>One byte. Only 1 means true.</summary>
    public bool Bool(bool value, [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (mode == Mode.Read)
            return buffer.ReadByte() == 1;
        if (mode == Mode.Write)
            buffer.WriteByte(value ? (byte)1 : (byte)0);
        else
            printer!.Value(name, value);
        return value;
    }

    public int Int(int value, [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (mode == Mode.Read)
            return buffer.ReadInt();
        if (mode == Mode.Write)
            buffer.WriteInt(value);
        else
            printer!.Value(name, value);
        return value;
    }

    public uint UInt(uint value, [CallerArgumentExpression(nameof(value))] string name = "") => (uint)Int((int)value, name);

    public long Long(long value, [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (mode == Mode.Read)
            return buffer.ReadLong();
        if (mode == Mode.Write)
            buffer.WriteLong(value);
        else
            printer!.Value(name, value);
        return value;
    }

    public ulong ULong(ulong value, [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (mode == Mode.Read)
            return buffer.ReadULong();
        if (mode == Mode.Write)
            buffer.WriteULong(value);
        else
            printer!.Value(name, value);
        return value;
    }

    public float Float(float value, [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (mode == Mode.Read)
            return buffer.ReadFloat();
        if (mode == Mode.Write)
            buffer.WriteFloat(value);
        else
            printer!.Value(name, value);
        return value;
    }

    /// <summary>UTF-8 text, preceded by its byte count.</summary>
    public string String(string? value, [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (mode == Mode.Read)
            return buffer.ReadString();
        value ??= "";
        if (mode == Mode.Write)
            buffer.WriteString(value);
        else
            printer!.Value(name, value);
        return value;
    }

    /// <summary>ASCII text, preceded by its length. Other characters become "?".</summary>
    public string Ascii(string? value, [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (mode == Mode.Read)
            return Encoding.ASCII.GetString(buffer.ReadCounted());
        value ??= "";
        if (mode == Mode.Write)
            buffer.WriteText(value, Encoding.ASCII);
        else
            printer!.Value(name, value);
        return value;
    }

    public byte[] Bytes(byte[]? value, [CallerArgumentExpression(nameof(value))] string name = "")
    {
        if (mode == Mode.Read)
            return buffer.ReadCounted().ToArray();
        value ??= [];
        if (mode == Mode.Write)
        {
            buffer.WriteInt(value.Length);
            buffer.Write(value);
        }
        else
            printer!.Value(name, $"{value.Length} bytes");

        return value;
    }

    /// <summary>An enumeration, serialized as a byte.</summary>
    public T ByteEnum<T>(T value, [CallerArgumentExpression(nameof(value))] string name = "") where T : struct, Enum
    {
        if (mode == Mode.Print)
            printer!.Value(name, value);
        else if (mode == Mode.Write)
            buffer.WriteByte((byte)ToInt(value));
        else
            return FromInt<T>(buffer.ReadByte());
        return value;
    }

    /// <summary>An enumeration, serialized as an int. If its type is smaller, the lowest bits are kept.</summary>
    public T IntEnum<T>(T value, [CallerArgumentExpression(nameof(value))] string name = "") where T : struct, Enum
    {
        if (mode == Mode.Print)
            printer!.Value(name, value);
        else if (mode == Mode.Write)
            buffer.WriteInt(ToInt(value));
        else
            return FromInt<T>(buffer.ReadInt());
        return value;
    }

    /// <summary>A nested record, without a length or header.</summary>
    public T Record<T>(T? value, [CallerArgumentExpression(nameof(value))] string name = "") where T : WireRecord, new()
    {
        value ??= new T();
        if (mode == Mode.Print)
            printer!.Record(this, value, name);
        else
            value.Describe(this);
        return value;
    }

    /// <summary>
    /// The element count of a list that the record serializes itself. When reading, an impossible count is refused: each element takes at
    /// least <paramref name="smallest"/> bytes.
    /// </summary>
    public int Count(int value, int smallest)
    {
        if (mode == Mode.Write)
            buffer.WriteInt(value);
        if (mode != Mode.Read)
            return value;
        var count = Math.Max(0, buffer.ReadInt());
        if (count > buffer.RemainingToRead() / smallest)
            buffer.ThrowReadOverflow((long)count * smallest);
        return count;
    }

    public IReadOnlyList<int> List(IReadOnlyList<int>? list, [CallerArgumentExpression(nameof(list))] string name = "")
    {
        if (mode == Mode.Print)
            return List(list, WireType.Int, name);
        var count = Count(list?.Count ?? 0, ByteBuffer.INT_SIZE);
        if (count == 0)
            return [];
        if (mode == Mode.Write)
        {
            var room = MemoryMarshal.Cast<byte, int>(buffer.TakeRoom(count * ByteBuffer.INT_SIZE));
            for (var i = 0; i < count; i++)
                room[i] = BigEndian(list![i]);
            return list!;
        }

        var numbers = new int[count];
        var bytes = MemoryMarshal.Cast<byte, int>(buffer.Take(count * ByteBuffer.INT_SIZE));
        if (BitConverter.IsLittleEndian)
            BinaryPrimitives.ReverseEndianness(bytes, numbers);
        else
            bytes.CopyTo(numbers);
        return numbers;
    }

    public IReadOnlyList<long> List(IReadOnlyList<long>? list, [CallerArgumentExpression(nameof(list))] string name = "") =>
        List(list, WireType.Long, name);

    public IReadOnlyList<ulong> List(IReadOnlyList<ulong>? list, [CallerArgumentExpression(nameof(list))] string name = "") =>
        List(list, WireType.ULong, name);

    public IReadOnlyList<T> List<T>(IReadOnlyList<T>? list, [CallerArgumentExpression(nameof(list))] string name = "")
        where T : WireRecord, new()
    {
        if (mode == Mode.Print)
            return List(list, WireType.Record<T>(), name);
        var count = Count(list?.Count ?? 0, WireType.Record<T>().Smallest);
        if (count == 0)
            return [];
        if (mode == Mode.Write)
        {
            for (var i = 0; i < count; i++)
                list![i].Describe(this);
            return list!;
        }

        var records = new T[count];
        for (var i = 0; i < count; i++)
        {
            var record = new T();
            record.Describe(this);
            records[i] = record;
        }

        return records;
    }

    public IReadOnlyList<T> List<T>(IReadOnlyList<T>? list, WireType<T> type, [CallerArgumentExpression(nameof(list))] string name = "")
    {
        printer?.Open(name);
        var count = Count(list?.Count ?? 0, type.Smallest);
        var elements = mode == Mode.Read && count > 0 ? new T[count] : null;
        for (var i = 0; i < count; i++)
        {
            if (elements is null)
                type.Transfer(this, list![i]);
            else
                elements[i] = type.Transfer(this, default!);
        }

        printer?.Close();
        return elements ?? (mode == Mode.Read ? [] : list ?? []);
    }

    /// <summary>A list of distinct elements.</summary>
    public IReadOnlySet<T> Set<T>(IReadOnlySet<T>? set, WireType<T> type, [CallerArgumentExpression(nameof(set))] string name = "")
    {
        printer?.Open(name);
        var count = Count(set?.Count ?? 0, type.Smallest);
        if (mode == Mode.Read)
        {
            var elements = new HashSet<T>(count);
            for (var i = 0; i < count; i++)
                elements.Add(type.Transfer(this, default!));
            return elements;
        }

        set ??= new HashSet<T>();
        foreach (var element in set)
            type.Transfer(this, element);
        printer?.Close();
        return set;
    }

    /// <summary>A list of keys and values. For duplicate keys the last value is used.</summary>
    public IReadOnlyDictionary<TKey, TValue> Map<TKey, TValue>(
        IReadOnlyDictionary<TKey, TValue>? map, WireType<TKey> key, WireType<TValue> value, [CallerArgumentExpression(nameof(map))] string name = "")
        where TKey : notnull
    {
        printer?.Open(name);
        var count = Count(map?.Count ?? 0, key.Smallest + value.Smallest);
        if (mode == Mode.Read)
        {
            var pairs = new Dictionary<TKey, TValue>(count);
            for (var i = 0; i < count; i++)
            {
                var arrived = key.Transfer(this, default!);
                pairs[arrived] = value.Transfer(this, default!);
            }

            return pairs;
        }

        map ??= new Dictionary<TKey, TValue>();
        foreach (var (k, v) in map)
        {
            key.Transfer(this, k);
            value.Transfer(this, v);
        }

        printer?.Close();
        return map;
    }

    /// <summary>A list of records that contain their own key. For duplicate keys the last record is used.</summary>
    public IReadOnlyDictionary<TKey, T> Keyed<TKey, T>(
        IReadOnlyDictionary<TKey, T>? map, Func<T, TKey> key, [CallerArgumentExpression(nameof(map))] string name = "")
        where TKey : notnull
        where T : WireRecord, new()
    {
        IReadOnlyList<T> listed = map is null ? [] : [.. map.Values];
        var records = List(listed, name);
        if (mode != Mode.Read)
            return map ?? new Dictionary<TKey, T>();
        var byKey = new Dictionary<TKey, T>(records.Count);
        foreach (var record in records)
            byKey[key(record)] = record;
        return byKey;
    }

    private static int BigEndian(int value) => BitConverter.IsLittleEndian ? BinaryPrimitives.ReverseEndianness(value) : value;

    private static int ToInt<T>(T value) where T : struct, Enum =>
        Unsafe.SizeOf<T>() == 1 ? Unsafe.BitCast<T, byte>(value) : Unsafe.BitCast<T, int>(value);

    private static T FromInt<T>(int value) where T : struct, Enum =>
        Unsafe.SizeOf<T>() == 1 ? Unsafe.BitCast<byte, T>((byte)value) : Unsafe.BitCast<int, T>(value);
}
