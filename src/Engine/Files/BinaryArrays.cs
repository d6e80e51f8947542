using System.Runtime.InteropServices;

namespace MorvaneWorld.Engine.Files;

/// <summary>Reads and writes arrays of unmanaged values as raw memory, for cache files that never leave this machine.</summary>
public static class BinaryArrays
{
    public static void WriteArray<T>(this BinaryWriter writer, T[] items)
        where T : unmanaged
    {
        writer.Write(items.Length);
        writer.WriteItems(items);
    }

    public static T[] ReadArray<T>(this BinaryReader reader)
        where T : unmanaged
    {
        var items = new T[reader.ReadInt32()];
        reader.ReadItems(items);
        return items;
    }

    /// <summary>Writes the items without their number.</summary>
    public static void WriteItems<T>(this BinaryWriter writer, T[] items)
        where T : unmanaged => writer.Write(MemoryMarshal.AsBytes(items.AsSpan()));

    public static void ReadItems<T>(this BinaryReader reader, T[] items)
        where T : unmanaged => reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
}
