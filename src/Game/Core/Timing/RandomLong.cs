using System.Runtime.InteropServices;

namespace MorvaneWorld.Core;

/// <summary>Unique random ids for server requests. Thread-safe.</summary>
public static class RandomLong
{
    public static long Get()
    {
        long value = 0;
        Random.Shared.NextBytes(MemoryMarshal.AsBytes(new Span<long>(ref value)));
        return value;
    }
}
