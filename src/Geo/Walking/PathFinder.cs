namespace MorvaneWorld.Geo;

/// <summary>Finds a walking route around houses and over bridges. It prefers streets unless they are a long detour.</summary>
public static class PathFinder
{
    private const float Stride = 2;
    private const float CostOffStreet = 1.6f;

    /// <summary>Number of nodes after which a destination counts as unreachable.</summary>
    private const int MaxVisitedNodes = 120_000;

    private static readonly (int X, int Y)[] Neighbours = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    /// <summary>
    /// The corners of the route without its start. It ends as near to the destination as possible. May take a tenth of a second, so do not
    /// call it on the main thread.
    /// </summary>
    /// <param name="longest">Longer routes are not searched, which saves time if the destination cannot be reached.</param>
    public static List<Vector2> Find(Terrain terrain, Vector2 from, Vector2 to, float longest = float.PositiveInfinity)
    {
        if (terrain.At(from) == GroundType.Blocked)
            return terrain.NearestFree(from) is { } free ? [free, .. Find(terrain, free, to, longest)] : [to];
        var steps = Search(terrain, from, OutOfWalls(terrain, to, from), longest * CostOffStreet);
        return Straighten(terrain, steps);
    }

    /// <summary>Moves a destination inside a house or a river to the nearest free point, to avoid a search of the whole town.</summary>
    private static Vector2 OutOfWalls(Terrain terrain, Vector2 goal, Vector2 start)
    {
        var strides = (int)(Vector2.Distance(goal, start) / Stride) + 1;
        return Enumerable.Range(0, strides).Select(stride => Vector2.Lerp(goal, start, (float)stride / strides))
            .FirstOrDefault(spot => terrain.At(spot) != GroundType.Blocked, start);
    }

    private static List<Vector2> Search(Terrain terrain, Vector2 from, Vector2 to, float highestCost)
    {
        var reached = new Dictionary<(int X, int Y), (float Cost, (int X, int Y) Before, bool IsDone)> { [(0, 0)] = default };
        var waiting = new PriorityQueue<(int X, int Y), float>([((0, 0), 0)]);
        var best = (X: 0, Y: 0);
        var miss = Vector2.Distance(from, to);
        while (miss > Stride && reached.Count < MaxVisitedNodes && waiting.TryDequeue(out var spot, out _))
        {
            var here = reached[spot];
            if (here.IsDone)
                continue;
            reached[spot] = here with { IsDone = true };
            if (Vector2.Distance(Place(spot), to) is var left && left < miss)
            {
                best = spot;
                miss = left;
            }

            foreach (var (x, y) in Neighbours)
            {
                var next = (spot.X + x, spot.Y + y);
                if (!terrain.IsKnownAt(Place(next)))
                    continue;
                var isKnown = reached.TryGetValue(next, out var known);
                if (known.IsDone || CostOf(terrain, Place(spot), Place(next)) is not { } cost || isKnown && known.Cost <= here.Cost + cost)
                    continue;
                var expected = here.Cost + cost + Vector2.Distance(Place(next), to);
                if (expected > highestCost)
                    continue;
                reached[next] = (here.Cost + cost, spot, false);
                waiting.Enqueue(next, expected);
            }
        }

        List<Vector2> steps = miss <= Stride ? [to] : [];
        for (var spot = best; spot != (0, 0); spot = reached[spot].Before)
            steps.Add(Place(spot));
        steps.Add(from);
        steps.Reverse();
        return steps;

        Vector2 Place((int X, int Y) spot) => from + new Vector2(spot.X, spot.Y) * Stride;
    }

    /// <summary>Removes corners that a straight line can replace at no greater cost.</summary>
    private static List<Vector2> Straighten(Terrain terrain, List<Vector2> steps)
    {
        const float allowance = 1.02f;
        var corners = new List<Vector2>();
        var corner = steps[0];
        var spent = 0f;
        for (var i = 1; i < steps.Count; i++)
        {
            var cost = CostOf(terrain, steps[i - 1], steps[i]) ?? 0;
            if (steps[i - 1] == corner || CostOf(terrain, corner, steps[i]) <= (spent + cost) * allowance)
            {
                spent += cost;
                continue;
            }

            corner = steps[i - 1];
            spent = cost;
            corners.Add(corner);
        }

        corners.Add(steps[^1]);
        return corners;
    }

    /// <summary>The cost of a straight line; null if it is blocked.</summary>
    private static float? CostOf(Terrain terrain, Vector2 from, Vector2 to)
    {
        var length = Vector2.Distance(from, to);
        var parts = Math.Max(2, (int)length);
        var cost = 0f;
        for (var part = 1; part <= parts; part++)
        {
            var ground = terrain.At(Vector2.Lerp(from, to, (float)part / parts));
            if (ground == GroundType.Blocked)
                return null;
            cost += ground == GroundType.Street ? 1 : CostOffStreet;
        }

        return cost * length / parts;
    }
}
