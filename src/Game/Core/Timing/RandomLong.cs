using System.Runtime.InteropServices;

namespace MorvaneWorld.Core;

/// <summary>Numbers that nobody else has: every request to the server gets one. Any thread may ask.</summary>
public static class RandomLong
{
    public static long Get()
    {
        long value = 0;
        Random.Shared.NextBytes(MemoryMarshal.AsBytes(new Span<long>(ref value)));
        return value;
    }
}
