namespace MorvaneWorld.Geo;

/// <summary>Joins ways into closed rings. A small gap is closed.</summary>
internal static class RingJoiner
{
    /// <summary>Joins ways with common ends into chains of maximum length. Closed chains repeat their first point.</summary>
    public static List<S2LatLng[]> Chain(IEnumerable<S2LatLng[]> lines, bool mayTurn)
    {
        var chains = new List<S2LatLng[]>();
        var open = new LinkedList<List<S2LatLng>>();
        foreach (var line in lines)
            if (line[0] == line[^1])
                chains.Add(line);
            else
                open.AddLast([.. line]);

        while (open.First is { } first)
        {
            open.RemoveFirst();
            var chain = first.Value;
            for (var other = open.First; other != null && chain[0] != chain[^1];)
            {
                if (!TryAppend(chain, other.Value, mayTurn))
                {
                    other = other.Next;
                    continue;
                }

                open.Remove(other);
                other = open.First;
            }

            chains.Add([.. chain]);
        }

        return chains;
    }

    /// <summary>The ring without its repeated point, or null if it is not closed.</summary>
    public static S2LatLng[]? Close(S2LatLng[] chain)
    {
        if (chain[0] == chain[^1])
            chain = chain[..^1];
        else
        {
            var length = 0.0;
            for (var i = 1; i < chain.Length; i++)
                length += chain[i - 1].DistanceTo(chain[i]);
            if (chain[0].DistanceTo(chain[^1]) > length * 0.5)
                return null;
        }

        return chain.Length >= 3 ? chain : null;
    }

    private static bool TryAppend(List<S2LatLng> chain, List<S2LatLng> other, bool mayTurn)
    {
        if (chain[^1] == other[0])
            chain.AddRange(other.Skip(1));
        else if (other[^1] == chain[0])
            chain.InsertRange(0, other.Take(other.Count - 1));
        else if (mayTurn && chain[^1] == other[^1])
            chain.AddRange(Enumerable.Reverse(other).Skip(1));
        else if (mayTurn && chain[0] == other[0])
            chain.InsertRange(0, Enumerable.Reverse(other).Take(other.Count - 1));
        else
            return false;
        return true;
    }
}
