using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>
/// Moves monsters that would hide a quest point. The server places quest points without knowing where summoned monsters are, and places of
/// neighbouring cells can be close to each other.
/// </summary>
public sealed class QuestClearance(PoiRegistry registry, LocationModule location, Walker walker)
{
    /// <summary>Minimum distance between a monster and a quest point, in metres.</summary>
    public const float Distance = 16;

    /// <summary>The terrain farther away may be unknown.</summary>
    private const float MaxDistanceToPlayer = 180;

    private const float DistanceToOthers = 12;

    /// <summary>Preferred distance between a monster's centre and a wall, in metres.</summary>
    private const float DistanceToWalls = 5;

    private const float RingWidth = 8;
    private const int Rings = 3;
    private const int Directions = 12;

    private readonly List<QuestPoiInstance> points = [];

    public void MoveMonstersAway()
    {
        if (!walker.IsTerrainReady)
            return;
        points.Clear();
        foreach (var instance in registry.Snapshot)
        {
            if (instance is QuestPoiInstance { HasFigure: true } point && point.IsWithin(MaxDistanceToPlayer, location.PlayerWorldSpaceLocation))
                points.Add(point);
        }

        foreach (var point in points)
        {
            foreach (var instance in registry.Snapshot)
            {
                if (instance is MonsterInstance monster && monster.IsWithin(Distance, point.Position)
                    && (FindSpot(monster, point, DistanceToWalls) ?? FindSpot(monster, point, 0)) is { } spot)
                {
                    monster.Despawn();
                    monster.Position = spot;
                }
            }
        }
    }

    /// <summary>Returns a free spot on the innermost possible ring around the point, as near to the monster's own direction as possible.</summary>
    private Vector3? FindSpot(MonsterInstance monster, QuestPoiInstance point, float distanceToWalls)
    {
        var way = monster.Position - point.Position;
        var heading = MathF.Atan2(way.X, way.Z);
        for (var ring = 0; ring < Rings; ring++)
        {
            for (var turn = 0; turn < Directions; turn++)
            {
                var side = turn % 2 == 0 ? 1 : -1;
                var (sin, cos) = MathF.SinCos(heading + side * ((turn + 1) / 2) * MathF.Tau / Directions);
                var spot = point.Position + new Vector3(sin, 0, cos) * (Distance + 1 + ring * RingWidth);
                spot.Y = monster.Position.Y;
                if (HasRoom(spot, distanceToWalls) && IsFree(spot, monster))
                    return spot;
            }
        }

        return null;
    }

    private bool HasRoom(Vector3 spot, float distance) =>
        !IsBlocked(spot)
        && !IsBlocked(spot + Vector3.UnitX * distance) && !IsBlocked(spot - Vector3.UnitX * distance)
        && !IsBlocked(spot + Vector3.UnitZ * distance) && !IsBlocked(spot - Vector3.UnitZ * distance);

    private bool IsBlocked(Vector3 spot) => walker.IsBlocked(location.WorldSpaceToCoords(spot));

    private bool IsFree(Vector3 spot, MonsterInstance monster)
    {
        if (Vector3.Distance(spot, location.PlayerWorldSpaceLocation) < DistanceToOthers)
            return false;
        foreach (var point in points)
        {
            if (point.IsWithin(Distance, spot))
                return false;
        }

        foreach (var instance in registry.Snapshot)
        {
            if (instance is PoiInstance other and not QuestPoiInstance && other != monster && other.IsWithin(DistanceToOthers, spot))
                return false;
        }

        return true;
    }
}
