namespace MorvaneWorld.Core;

public static class MathExtensions
{
    /// <summary>Distance of a point from an infinite line.</summary>
    public static float DistanceTo(Vector2 linePnt, Vector2 lineDir, Vector2 pnt)
    {
        var way = pnt - linePnt;
        var along = Vector2.Normalize(lineDir);
        return Math.Abs(way.X * along.Y - way.Y * along.X);
    }

    /// <summary>Rotates the vector counter-clockwise.</summary>
    public static Vector2 Rotate(this Vector2 v, float degrees) =>
        Vector2.Transform(v, Matrix3x2.CreateRotation(degrees * Rotation.Radians));

    public static Vector2 RotateAroundPivot(this Vector2 point, Vector2 pivot, float aDegree) =>
        (point - pivot).Rotate(aDegree) + pivot;

    /// <summary>A point at a distance of one metre from the target, in the direction of a compass angle.</summary>
    public static Vector3 GetPositionFromTarget(this Vector3 target, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Rotation.Radians);
        return target + new Vector3(sin, 0, cos);
    }

    /// <summary>The point at this distance from <paramref name="from"/> in the direction away from <paramref name="to"/>.</summary>
    public static Vector3 OffsetFromByRadius(this Vector3 from, Vector3 to, float radius) =>
        from + Vector3.Normalize(from - to) * radius;

    public static Vector3 Average(this IReadOnlyList<Vector3> list)
    {
        var sum = Vector3.Zero;
        for (var i = 0; i < list.Count; i++)
            sum += list[i];
        return list.Count == 0 ? sum : sum / list.Count;
    }
}
