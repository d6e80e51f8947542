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

    /// <summary>
    /// At water, a way may lead back by as much as its goal lies ahead, within these limits in metres. If there is no such way, the player
    /// stands at the bank.
    /// </summary>
    private const float MinBackAtWater = 25, MaxBackAtWater = 50;

    /// <summary>Distance in metres within which the obstacle begins.</summary>
    private const float Near = 15;

    /// <summary>
    /// If there is only water ahead between these distances in metres, the player moves along it and does not want to cross it.
    /// </summary>
    private const float AlongWaterFrom = 20, AlongWaterTo = 60;

    /// <summary>A way along the water may be this many times longer than the straight line, so that it crosses no bridge.</summary>
    private const float MaxRatioAlongWater = 1.2f;

    private const float SlightTurn = 35;

    /// <summary>Directions in degrees, tried in this order.</summary>
    private static readonly float[] Turns = [0, SlightTurn, -SlightTurn, 65, -65, 95, -95];

    /// <summary>
    /// The corners of a way to the next street behind the obstacle or, if there is none, to one that is roughly in the direction. Empty if
    /// there is no way.
    /// </summary>
    /// <param name="side">1 to look only ahead and to the left, -1 to the right, 0 for both.</param>
    public static List<Vector2> Find(Terrain terrain, Vector2 from, Vector2 direction, int side)
    {
        if (AlongWater(terrain, from, direction, side) is { } along)
            return along;
        List<Vector2>? back = null;
        var isAtWater = IsAtWater(terrain, from, direction);
        foreach (var turn in Turns.Where(turn => turn * side >= 0))
        {
            foreach (var goal in GoalsAlong(terrain, from, Turned(direction, turn), isStraight: turn == 0))
            {
                if (WayTo(terrain, from, goal, Vector2.Distance(from, goal) * MaxRatio + Allowance) is not { } way)
                    continue;
                var wayBack = -way.Min(corner => Vector2.Dot(corner - from, direction));
                if (wayBack < MaxBack)
                    return way;
                if (!isAtWater || wayBack < Math.Clamp(Vector2.Dot(goal - from, direction), MinBackAtWater, MaxBackAtWater))
                    back ??= way;
            }
        }

        return back ?? [];
    }

    /// <summary>A way to a street on the same bank. Null if the player does not go along water, or if there is none.</summary>
    private static List<Vector2>? AlongWater(Terrain terrain, Vector2 from, Vector2 direction, int side)
    {
        for (var distance = AlongWaterFrom; distance <= AlongWaterTo; distance += 2 * Step)
        {
            if (!terrain.IsWaterAt(from + direction * distance))
                return null;
        }

        return Turns.Where(turn => MathF.Abs(turn) == SlightTurn && turn * side >= 0)
            .SelectMany(turn => GoalsAlong(terrain, from, Turned(direction, turn), isStraight: false))
            .Select(goal => WayTo(terrain, from, goal, Vector2.Distance(from, goal) * MaxRatioAlongWater))
            .FirstOrDefault(way => way is not null);
    }

    /// <summary>Null if there is no way, or only a longer one.</summary>
    private static List<Vector2>? WayTo(Terrain terrain, Vector2 from, Vector2 goal, float longest)
    {
        var way = PathFinder.Find(terrain, from, goal, longest);
        return Vector2.Distance(way[^1], goal) < Step && PlaneGeometry.Length([from, .. way]) <= longest ? way : null;
    }

    /// <summary>Whether the obstacle ahead is water.</summary>
    private static bool IsAtWater(Terrain terrain, Vector2 from, Vector2 direction)
    {
        for (var distance = 1f; distance <= Near; distance++)
        {
            var point = from + direction * distance;
            if (terrain.At(point) == GroundType.Blocked)
                return terrain.IsWaterAt(point);
        }

        return false;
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
