/*
 * Cuts polygons down to the part inside a convex frame. Clip returns a polygon that is already
 * inside as it is, cuts a convex one without holes in one go, and splits others into triangles
 * that ClipConvex cuts one by one. Inside means to the left of every side, so the frame must run
 * counter-clockwise.
 */
namespace MorvaneWorld.Geo;

/// <summary>Clips shapes to a convex frame (counter-clockwise).</summary>
internal static class Clipping
{
    /// <summary>
    /// The parts of a polygon inside the frame. A polygon that lies completely inside is returned unchanged; others are returned in pieces
    /// without holes.
    /// </summary>
    public static List<Polygon> Clip(Polygon polygon, Vector2[] frame)
    {
        if (polygon.Outline.All(p => IsInside(p, frame)))
            return [polygon];

        var parts = new List<Polygon>();
        if (polygon.Holes.Length == 0 && IsConvex(polygon.Outline))
        {
            if (ClipConvex(polygon.Outline, frame) is { Length: >= 3 } piece)
                parts.Add(new(piece));
            return parts;
        }

        var triangles = new List<int>();
        Triangulation.Triangulate(polygon, triangles);
        // The indices of the triangles count the outline first and then the holes in order, so the
        // points must be joined in the same order.
        Vector2[] points = [.. polygon.Outline, .. polygon.Holes.SelectMany(h => h)];
        for (var i = 0; i < triangles.Count; i += 3)
            if (ClipConvex([points[triangles[i]], points[triangles[i + 1]], points[triangles[i + 2]]], frame) is { Length: >= 3 } piece)
                parts.Add(new(piece));
        return parts;
    }

    /// <summary>
    /// A point on the border counts as inside, because only a negative cross product is rejected.
    /// </summary>
    public static bool IsInside(Vector2 point, Vector2[] frame)
    {
        for (var i = 0; i < frame.Length; i++)
            if (PlaneGeometry.Cross(frame[(i + 1) % frame.Length] - frame[i], point - frame[i]) < 0)
                return false;
        return true;
    }

    private static Vector2[] ClipConvex(Vector2[] shape, Vector2[] frame)
    {
        var points = new List<Vector2>(shape);
        // Each side cuts off what lies to its right, and the next side works on the remainder. An
        // empty remainder ends the loop early.
        for (var side = 0; side < frame.Length && points.Count > 0; side++)
        {
            var a = frame[side];
            var b = frame[(side + 1) % frame.Length];
            var kept = new List<Vector2>(points.Count + 1);
            for (var i = 0; i < points.Count; i++)
            {
                var from = points[i];
                var to = points[(i + 1) % points.Count];
                var start = PlaneGeometry.Cross(b - a, from - a);
                var end = PlaneGeometry.Cross(b - a, to - a);
                if (start >= 0)
                    kept.Add(from);
                // One end is inside and the other is not, so the divisor cannot be 0. With start 3
                // and end -1 the cut is at 3/4 of the way.
                if (start >= 0 != end >= 0)
                    kept.Add(Vector2.Lerp(from, to, start / (start - end)));
            }

            points = kept;
        }

        return [.. points];
    }

    /// <summary>
    /// Straight corners are allowed. Clockwise and flat rings fail, so Clip triangulates them
    /// instead.
    /// </summary>
    private static bool IsConvex(Vector2[] ring)
    {
        for (var i = 0; i < ring.Length; i++)
            if (PlaneGeometry.Cross(ring[(i + 1) % ring.Length] - ring[i], ring[(i + 2) % ring.Length] - ring[(i + 1) % ring.Length]) < 0)
                return false;
        return PlaneGeometry.SignedArea(ring) > 0;
    }
}
