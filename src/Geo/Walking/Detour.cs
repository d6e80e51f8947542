namespace MorvaneWorld.Geo;

/// <summary>Finds a way around the obstacle in front of somebody who wants to go in a direction.</summary>
internal static class Detour
{
    private const float Step = 2;

    /// <summary>Farthest point behind the obstacle in metres.</summary>
    private const float Reach = 130;

    /// <summary>Shortest distance in metres that a way to the side has to lead.</summary>
    private const float MinAside = 14;

    /// <summary>A way may be this many times longer than the straight line, plus an allowance in metres for short ones.</summary>
    private const float MaxRatio = 5;
    private const float Allowance = 20;

    /// <summary>Ways that lead back by more than this many metres are only taken if there is no other.</summary>
    private const float MaxBack = 10;

    /// <summary>Directions in degrees, tried in this order.</summary>
    private static readonly float[] Turns = [0, 35, -35, 65, -65, 95, -95];

    /// <summary>
    /// The corners of a way to the next street behind the obstacle or, if there is none, to one that is roughly in the direction. Empty if
    /// there is no way.
    /// </summary>
    /// <param name="side">1 to look only ahead and to the left, -1 to the right, 0 for both.</param>
    public static List<Vector2> Find(Terrain terrain, Vector2 from, Vector2 direction, int side)
    {
        List<Vector2>? back = null;
        foreach (var turn in Turns.Where(turn => turn * side >= 0))
        {
            foreach (var goal in GoalsAlong(terrain, from, Turned(direction, turn), isStraight: turn == 0))
            {
                var longest = Vector2.Distance(from, goal) * MaxRatio + Allowance;
                var way = PathFinder.Find(terrain, from, goal, longest);
                if (Vector2.Distance(way[^1], goal) >= Step || PlaneGeometry.Length([from, .. way]) > longest)
                    continue;
                if (way.TrueForAll(corner => Vector2.Dot(corner - from, direction) > -MaxBack))
                    return way;
                back ??= way;
            }
        }

        return back ?? [];
    }

    /// <summary>The first point of each street on a line. Straight on, only those behind an obstacle count.</summary>
    private static IEnumerable<Vector2> GoalsAlong(Terrain terrain, Vector2 from, Vector2 direction, bool isStraight)
    {
        var isBehind = !isStraight;
        var before = GroundType.Open;
        for (var distance = isStraight ? Step : MinAside; distance <= Reach; distance += Step)
        {
            var point = from + direction * distance;
            var ground = terrain.At(point);
            isBehind |= ground == GroundType.Blocked;
            if (isBehind && ground == GroundType.Street && before != GroundType.Street)
                yield return point;
            before = ground;
        }
    }

    private static Vector2 Turned(Vector2 direction, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(direction.X * cos - direction.Y * sin, direction.X * sin + direction.Y * cos);
    }
}
