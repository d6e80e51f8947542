/*
 * Provides the stateless calculations on points, lines and rings that the map code builds on.
 * Areas, crossings and the overlap test rest on the sign of Cross, while distances rest on
 * NearestOnSegment. Rings are closed by the code itself, through wrapped indices or the closed
 * argument, so callers pass them without a repeated end point.
 */
namespace MorvaneWorld.Geo;

/// <summary>Plane geometry of lines and rings. A ring does not repeat its first point; counter-clockwise is positive.</summary>
internal static class PlaneGeometry
{
    /// <summary>
    /// Positive if b points to the left of a. Divided by the length of a, it is the distance of b
    /// from the line along a, which HasGap uses.
    /// </summary>
    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Rotates a vector by 90° counter-clockwise.</summary>
    public static Vector2 Left(Vector2 v) => new(-v.Y, v.X);

    /// <summary>
    /// Adds up a fan of triangles from the first point. A counter-clockwise square with sides of 2
    /// gives (4 + 4) / 2 = 4, a clockwise one -4.
    /// </summary>
    public static float SignedArea(ReadOnlySpan<Vector2> ring)
    {
        if (ring.Length < 3)
            return 0;

        // Relative to the first point, to keep precision for distant rings.
        var area = 0f;
        var origin = ring[0];
        for (var i = 1; i < ring.Length - 1; i++)
            area += Cross(ring[i] - origin, ring[i + 1] - origin);
        return area / 2;
    }

    /// <summary>
    /// Weights the centre of each fan triangle by its area. The sign of the area cancels out, so
    /// the direction of the ring does not matter. A ring with almost no area would divide by nearly
    /// 0 and uses the mean of its points instead. Needs at least one point.
    /// </summary>
    public static Vector2 Centroid(ReadOnlySpan<Vector2> ring)
    {
        var sum = Vector2.Zero;
        var area = 0f;
        var origin = ring[0];
        for (var i = 1; i < ring.Length - 1; i++)
        {
            var a = ring[i] - origin;
            var b = ring[i + 1] - origin;
            var part = Cross(a, b);
            sum += (a + b) * part;
            area += part;
        }

        return MathF.Abs(area) > 1e-6f ? origin + sum / (3 * area) : Middle(ring);
    }

    public static Vector2 Middle(ReadOnlySpan<Vector2> points)
    {
        var sum = Vector2.Zero;
        foreach (var point in points)
            sum += point;
        return sum / points.Length;
    }

    public static bool Contains(ReadOnlySpan<Vector2> ring, Vector2 point)
    {
        var inside = false;
        for (int i = 0, j = ring.Length - 1; i < ring.Length; j = i++)
        {
            var a = ring[i];
            var b = ring[j];
            // Counts the edges that a ray towards greater X crosses; an odd number means inside.
            // Comparing both ends with the same > counts a corner at the height of the point
            // correctly and skips level edges, which would divide by 0.
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X)
                inside = !inside;
        }

        return inside;
    }

    public static bool Contains(Polygon polygon, Vector2 point) =>
        Contains(polygon.Outline, point) && !Array.Exists(polygon.Holes, hole => Contains(hole, point));

    public static Vector2 NearestOnSegment(Vector2 point, Vector2 a, Vector2 b)
    {
        var along = b - a;
        var length = along.LengthSquared();
        // The clamp keeps the result on the segment: from (0, 0) to (10, 0), the point (13, 4)
        // gives 1.3, so the end b is nearest.
        return length == 0 ? a : a + along * Math.Clamp(Vector2.Dot(point - a, along) / length, 0, 1);
    }

    public static float DistanceToLine(Vector2 point, ReadOnlySpan<Vector2> line, bool closed = false)
    {
        // The closing segment also handles a line of a single point. An open line without points
        // gives a huge distance, but a closed one must have a point.
        var nearest = line.Length == 1 || closed ? Vector2.DistanceSquared(point, NearestOnSegment(point, line[^1], line[0])) : float.MaxValue;
        for (var i = 1; i < line.Length; i++)
            nearest = MathF.Min(nearest, Vector2.DistanceSquared(point, NearestOnSegment(point, line[i - 1], line[i])));
        return MathF.Sqrt(nearest);
    }

    /// <summary>The distance between the edge of a ring and a segment; 0 if they intersect.</summary>
    public static float Distance(ReadOnlySpan<Vector2> ring, Vector2 from, Vector2 to)
    {
        var nearest = MathF.Min(DistanceToLine(from, ring, closed: true), DistanceToLine(to, ring, closed: true));
        // If two segments do not cross, an end of one of them is nearest to the other, so the
        // corners of the ring are checked as well as the ends of the segment.
        for (var i = 0; i < ring.Length; i++)
        {
            if (Crossing(ring[i], ring[(i + 1) % ring.Length], from, to) is not null)
                return 0;
            nearest = MathF.Min(nearest, Vector2.Distance(ring[i], NearestOnSegment(ring[i], from, to)));
        }

        return nearest;
    }

    public static float Length(ReadOnlySpan<Vector2> line)
    {
        var length = 0f;
        for (var i = 1; i < line.Length; i++)
            length += Vector2.Distance(line[i - 1], line[i]);
        return length;
    }

    /// <summary>Points at regular distances along a line, with the direction of the line there.</summary>
    /// <param name="first">Distance of the first point from the start of the line.</param>
    public static IEnumerable<(Vector2 At, Vector2 Along)> PointsAlong(float spacing, Vector2[] line, float first)
    {
        // The remainder carries over corners. With spacing 9 and first 4.5, two segments of 10 get
        // points at 4.5 on the first and 3.5 on the second. Segments without length yield nothing,
        // so there is no division by 0.
        var untilNext = first;
        for (var i = 1; i < line.Length; i++)
        {
            var length = Vector2.Distance(line[i - 1], line[i]);
            for (; untilNext < length; untilNext += spacing)
                yield return (Vector2.Lerp(line[i - 1], line[i], untilNext / length), (line[i] - line[i - 1]) / length);
            untilNext -= length;
        }
    }

    /// <summary>The relative position on the segment from a to b of its intersection with the other segment, or null.</summary>
    public static float? Crossing(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var r = b - a;
        var s = d - c;
        var turn = Cross(r, s);
        // Parallel segments give null even if they lie on each other.
        if (turn == 0)
            return null;
        var t = Cross(c - a, s) / turn;
        var u = Cross(c - a, r) / turn;
        return t is >= 0 and <= 1 && u is >= 0 and <= 1 ? t : null;
    }

    /// <summary>Offsets a line to its left, with sharp corners.</summary>
    public static Vector2[] Offset(ReadOnlySpan<Vector2> line, float distance, bool closed = false)
    {
        var moved = new Vector2[line.Length];
        for (var i = 0; i < line.Length; i++)
        {
            var before = i > 0 ? line[i] - line[i - 1] : closed ? line[0] - line[^1] : line[1] - line[0];
            var after = i < line.Length - 1 ? line[i + 1] - line[i] : closed ? line[0] - line[^1] : before;
            // Neighbouring points must differ, as a vector without length cannot be normalized.
            var left = Left(Vector2.Normalize(before));
            var right = Left(Vector2.Normalize(after));
            var middle = left + right;
            // Moves the corner so that both adjacent sides shift by the distance: a right angle
            // moves by 1.41 times the distance. The lower limit of 0.3 keeps the spike of a sharp
            // turn below about 2.6 times.
            moved[i] = line[i] + middle * (distance / MathF.Max(0.3f, 1 + Vector2.Dot(left, right)));
        }

        return moved;
    }

    /// <summary>Whether two convex shapes overlap by more than a tolerance.</summary>
    public static bool Overlap(ReadOnlySpan<Vector2> first, ReadOnlySpan<Vector2> second, float slack = 0.05f) =>
        !HasGap(first, second, slack) && !HasGap(second, first, slack);

    /// <summary>
    /// Looks for a side that has the whole other shape on its outer side, or at most slack deep
    /// inside. This needs counter-clockwise sides. Overlap asks in both directions because the
    /// separating side may belong to either shape.
    /// </summary>
    private static bool HasGap(ReadOnlySpan<Vector2> sides, ReadOnlySpan<Vector2> other, float slack)
    {
        for (var i = 0; i < sides.Length; i++)
        {
            var side = sides[(i + 1) % sides.Length] - sides[i];
            var length = side.Length();
            if (length == 0)
                continue;
            var depth = float.MinValue;
            foreach (var point in other)
                depth = MathF.Max(depth, Cross(side, point - sides[i]) / length);
            if (depth <= slack)
                return true;
        }

        return false;
    }
}
