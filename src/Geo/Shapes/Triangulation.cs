/*
 * Copies the outline and the holes into circular linked lists held in shared arrays, merges the
 * holes into the outline, and then cuts off corners until two points are left. The order matters:
 * joining takes its extra points from the slots behind the rings, and cutting follows only the one
 * merged ring. Each point remembers its index in the caller's numbering, so reversed rings and
 * duplicated points still yield valid indices.
 */
namespace MorvaneWorld.Geo;

/// <summary>
/// Triangulates a polygon with holes by ear clipping. Invalid polygons, such as self-intersecting ones, give an approximate result; the
/// algorithm always terminates.
/// </summary>
public static class Triangulation
{
    /// <summary>Indices refer to the points of the outline, followed by those of each hole. Triangles are counter-clockwise.</summary>
    public static void Triangulate(Polygon polygon, List<int> triangles)
    {
        var count = polygon.Outline.Length + polygon.Holes.Sum(h => h.Length);
        if (polygon.Outline.Length < 3)
            return;
        var work = new Work(count, polygon.Holes.Length);
        var start = work.AddRing(polygon.Outline, counterClockwise: true);
        var first = polygon.Outline.Length;
        var holes = new List<int>();
        foreach (var hole in polygon.Holes)
        {
            if (hole.Length >= 3)
                holes.Add(work.AddRing(hole, counterClockwise: false, first));
            // Advances for skipped holes too, because the caller's numbering counts their points.
            first += hole.Length;
        }

        work.JoinHoles(start, holes);
        work.CutEars(start, triangles);
    }

    private sealed class Work(int points, int holes)
    {
        // Joining a hole adds two points, one for each direction of the connection.
        private readonly Vector2[] spots = new Vector2[points + 2 * holes];
        /// <summary>
        /// Index of each point in the caller's numbering. A copied point shares it with its
        /// original.
        /// </summary>
        private readonly int[] sources = new int[points + 2 * holes];
        private readonly int[] next = new int[points + 2 * holes];
        private readonly int[] previous = new int[points + 2 * holes];
        /// <summary>
        /// The next free slot in all four arrays.
        /// </summary>
        private int used;

        public int AddRing(Vector2[] ring, bool counterClockwise, int firstSource = 0)
        {
            var start = used;
            // Reads the ring backwards if its winding is not the wanted one. A counter-clockwise
            // hole of four points with firstSource 10 is stored with the sources 13, 12, 11, 10.
            var forward = PlaneGeometry.SignedArea(ring) >= 0 == counterClockwise;
            for (var i = 0; i < ring.Length; i++)
            {
                var source = forward ? i : ring.Length - 1 - i;
                spots[used] = ring[source];
                sources[used] = firstSource + source;
                previous[used] = used - 1;
                next[used] = used + 1;
                used++;
            }

            previous[start] = used - 1;
            next[used - 1] = start;
            return start;
        }

        /// <summary>Connects each hole to a visible corner of the ring, starting with the easternmost hole.</summary>
        public void JoinHoles(int ring, List<int> holes)
        {
            // Sorting runs EasternmostOf on every hole before the first join. Later it would be
            // wrong, as a joined hole no longer forms a ring of its own. Going from east to west
            // means that a hole looking east meets the outline or holes handled before it.
            foreach (var hole in holes.Select(EasternmostOf).OrderByDescending(h => spots[h].X))
                if (VisibleFrom(spots[hole], ring) is >= 0 and var corner)
                {
                    // The merged ring runs corner, hole, round to beforeHole, way, back,
                    // afterCorner. Both old neighbours have to be read before the first Link
                    // overwrites them.
                    var back = Copy(corner);
                    var way = Copy(hole);
                    var afterCorner = next[corner];
                    var beforeHole = previous[hole];
                    Link(corner, hole);
                    Link(beforeHole, way);
                    Link(way, back);
                    Link(back, afterCorner);
                }
        }

        public void CutEars(int start, List<int> triangles)
        {
            // Counted by walking the ring, since each joined hole has added its own points and two
            // copies.
            var left = 1;
            for (var i = next[start]; i != start; i = next[i])
                left++;

            var at = start;
            var refused = 0;
            var strict = true;
            while (left > 2)
            {
                var before = previous[at];
                var after = next[at];
                var turn = PlaneGeometry.Cross(spots[at] - spots[before], spots[after] - spots[at]);
                // A strict ear turns left and has no other corner in its triangle. Once refusals
                // exceed the corners left, the next corner is removed whatever its turn: with 5
                // left, the sixth refusal ends strictness and the seventh corner visited goes.
                // This guarantees progress.
                var isEar = strict ? turn > 0 && IsFree(before, at, after) : turn >= 0 || refused > left;
                if (!isEar && !(turn == 0 && refused > 0))
                {
                    at = after;

                    // No ear was found in a whole round, so the outline intersects itself. Take any convex corner.
                    if (++refused > left)
                        strict = false;
                    if (refused <= 2 * left + 2)
                        continue;
                }

                // Straight and reflex corners leave the ring without a triangle, so the output has
                // no empty or clockwise ones.
                if (turn > 0)
                {
                    triangles.Add(sources[before]);
                    triangles.Add(sources[at]);
                    triangles.Add(sources[after]);
                }

                Link(before, after);
                left--;

                // Advancing by two corners gives better triangles than a fan.
                at = next[after];
                refused = 0;
                strict = true;
            }
        }

        /// <summary>
        /// Expects a counter-clockwise triangle, which CutEars ensures by testing the turn first.
        /// Walks the remaining ring from behind the triangle round to its start.
        /// </summary>
        private bool IsFree(int before, int at, int after)
        {
            var a = spots[before];
            var b = spots[at];
            var c = spots[after];
            var low = Vector2.Min(a, Vector2.Min(b, c));
            var high = Vector2.Max(a, Vector2.Max(b, c));
            for (var i = next[after]; i != before; i = next[i])
            {
                var p = spots[i];
                // The box test spares most of the cross products. Points at the same spot as a
                // triangle corner are ignored, because the copies made for a hole would otherwise
                // block the ears beside its connection.
                if (p.X < low.X || p.X > high.X || p.Y < low.Y || p.Y > high.Y || p == a || p == b || p == c)
                    continue;
                if (PlaneGeometry.Cross(b - a, p - a) >= 0 && PlaneGeometry.Cross(c - b, p - b) >= 0 && PlaneGeometry.Cross(a - c, p - c) >= 0)
                    return false;
            }

            return true;
        }

        private int EasternmostOf(int hole)
        {
            var best = hole;
            for (var i = next[hole]; i != hole; i = next[i])
                if (spots[i].X > spots[best].X)
                    best = i;
            return best;
        }

        /// <summary>Finds the nearest side to the east, then the corner nearest to that line of sight.</summary>
        private int VisibleFrom(Vector2 eye, int ring)
        {
            var side = -1;
            var nearest = float.MaxValue;
            var i = ring;
            do
            {
                var a = spots[i];
                var b = spots[next[i]];
                // Accepts only sides that run upwards, which on a counter-clockwise ring have the
                // interior to their west. From the eye (2, 1), the side from (10, 0) to (10, 4) is
                // hit at x = 10. Level sides are excluded, as they would divide by zero.
                if (a.Y <= eye.Y && b.Y >= eye.Y && a.Y != b.Y
                    && a.X + (eye.Y - a.Y) / (b.Y - a.Y) * (b.X - a.X) is var x && x >= eye.X && x < nearest)
                {
                    // The eastern end of the side is the first candidate for the connection.
                    side = a.X > b.X ? i : next[i];
                    nearest = x;
                }

                i = next[i];
            }
            while (i != ring);

            if (side < 0)
                return -1;

            var hit = new Vector2(nearest, eye.Y);
            var corner = spots[side];
            var best = side;
            var slope = float.MaxValue;
            i = ring;
            do
            {
                var p = spots[i];
                // A reflex corner inside the triangle of eye, hit and candidate may block the
                // view. The one with the flattest line from the eye wins: 1 up and 4 across gives
                // 0.25 and beats 2 up and 4 across with 0.5. The lower bound avoids dividing by
                // zero for a corner straight above or below the eye.
                if (i != side && p.X >= eye.X && p.X <= MathF.Max(corner.X, nearest) && p != corner && InTriangle(p, eye, hit, corner)
                    && PlaneGeometry.Cross(p - spots[previous[i]], spots[next[i]] - p) <= 0
                    && MathF.Abs(p.Y - eye.Y) / MathF.Max(p.X - eye.X, 1e-9f) is var steep && steep < slope)
                {
                    best = i;
                    slope = steep;
                }

                i = next[i];
            }
            while (i != ring);
            return best;
        }

        private static bool InTriangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c)
        {
            var ab = PlaneGeometry.Cross(b - a, p - a);
            var bc = PlaneGeometry.Cross(c - b, p - b);
            var ca = PlaneGeometry.Cross(a - c, p - c);
            // Both windings count, since the candidate may lie above or below the line of sight.
            return ab >= 0 && bc >= 0 && ca >= 0 || ab <= 0 && bc <= 0 && ca <= 0;
        }

        /// <summary>
        /// The new point has no neighbours yet; the caller has to link it on both sides.
        /// </summary>
        private int Copy(int point)
        {
            spots[used] = spots[point];
            sources[used] = sources[point];
            return used++;
        }

        private void Link(int before, int after)
        {
            next[before] = after;
            previous[after] = before;
        }
    }
}
