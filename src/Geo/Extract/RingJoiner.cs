namespace MorvaneWorld.Geo;

/// <summary>Joins ways into closed rings. A small gap is closed.</summary>
internal static class RingJoiner
{
    /// <summary>Joins ways with common ends into chains of maximum length. Closed chains repeat their first point.</summary>
    public static List<S2LatLng[]> Chain(IEnumerable<S2LatLng[]> lines, bool mayTurn)
    {
        var chains = new List<S2LatLng[]>();
        var open = new OpenLines();
        foreach (var line in lines)
            if (line[0] == line[^1])
                chains.Add(line);
            else
                open.Add(line);

        while (open.TakeFirst() is { } first)
        {
            var chain = new LinkedList<S2LatLng[]>([first]);
            while (chain.First!.Value[0] is var start && chain.Last!.Value[^1] is var end && start != end
                && open.TakeNext(start, end, mayTurn) is { } next)
            {
                if (next[0] == end)
                    chain.AddLast(next);
                else if (next[^1] == start)
                    chain.AddFirst(next);
                else if (next[^1] == end)
                    chain.AddLast([.. next.Reverse()]);
                else
                    chain.AddFirst([.. next.Reverse()]);
            }

            // Neighbouring lines share a point.
            chains.Add([chain.First!.Value[0], .. chain.SelectMany(line => line.Skip(1))]);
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

    /// <summary>Lines that are not part of a chain yet, found by their ends: a large forest consists of thousands.</summary>
    private sealed class OpenLines
    {
        private readonly List<S2LatLng[]> lines = [];
        private readonly Dictionary<S2LatLng, SortedSet<int>> byStart = [];
        private readonly Dictionary<S2LatLng, SortedSet<int>> byEnd = [];
        private int first;

        public void Add(S2LatLng[] line)
        {
            At(byStart, line[0]).Add(lines.Count);
            At(byEnd, line[^1]).Add(lines.Count);
            lines.Add(line);
        }

        public S2LatLng[]? TakeFirst()
        {
            while (first < lines.Count && !At(byStart, lines[first][0]).Contains(first))
                first++;
            return first < lines.Count ? Take(first) : null;
        }

        /// <summary>The earliest line that continues a chain at one of its ends.</summary>
        public S2LatLng[]? TakeNext(S2LatLng chainStart, S2LatLng chainEnd, bool mayTurn)
        {
            IEnumerable<int> candidates = [.. At(byStart, chainEnd).Take(1), .. At(byEnd, chainStart).Take(1)];
            if (mayTurn)
                candidates = [.. candidates, .. At(byEnd, chainEnd).Take(1), .. At(byStart, chainStart).Take(1)];
            return candidates.Any() ? Take(candidates.Min()) : null;
        }

        private S2LatLng[] Take(int line)
        {
            At(byStart, lines[line][0]).Remove(line);
            At(byEnd, lines[line][^1]).Remove(line);
            return lines[line];
        }

        private static SortedSet<int> At(Dictionary<S2LatLng, SortedSet<int>> lines, S2LatLng end) =>
            lines.TryGetValue(end, out var there) ? there : lines[end] = [];
    }
}
