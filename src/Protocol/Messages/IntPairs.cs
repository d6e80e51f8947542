namespace MorvaneWorld.Protocol;

internal static class IntPairsExtension
{
    /// <summary>Pairs of numbers, preceded by the count of numbers, not of pairs. The last number of an odd count is ignored.</summary>
    public static IReadOnlyDictionary<int, int> IntPairs(this Wire wire, IReadOnlyDictionary<int, int> pairs)
    {
        var count = wire.Count(pairs.Count * 2, ByteBuffer.INT_SIZE);
        if (!wire.IsReading)
        {
            foreach (var (key, value) in pairs)
            {
                wire.Int(key);
                wire.Int(value);
            }

            return pairs;
        }

        var read = new Dictionary<int, int>();
        for (var i = 0; i < count; i += 2)
        {
            var key = wire.Int(0);
            read[key] = wire.Int(0);
        }

        return read;
    }
}
