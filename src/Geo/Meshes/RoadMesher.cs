namespace MorvaneWorld.Geo;

/// <summary>
/// Builds a flat strip along a line, with round ends and joints, so that streets connect smoothly. Texture coordinates: X from 0 at the
/// left edge to 1 at the right one, Y in road widths along the line.
/// </summary>
public static class RoadMesher
{
    // Cosine of the largest angle at which the edges meet in a corner. Sharper bends get a rounded outer edge.
    private const float GentleTurn = 0.7f;
    private const int EndPieces = 4;

    public static void Add(MapMeshBuilder mesh, ReadOnlySpan<Vector2> line, float width, float height = 0, bool roundEnds = true)
    {
        var points = WithoutDuplicates(line);
        if (points.Count >= 2)
            new Strip(mesh, width, height).Add(points, roundEnds);
    }

    private static List<Vector2> WithoutDuplicates(ReadOnlySpan<Vector2> line)
    {
        var points = new List<Vector2>(line.Length);
        foreach (var point in line)
        {
            if (points.Count == 0 || Vector2.DistanceSquared(point, points[^1]) >= 1e-4f)
                points.Add(point);
        }

        return points;
    }

    private readonly struct Strip(MapMeshBuilder mesh, float width, float height)
    {
        private readonly float half = width / 2;

        public void Add(List<Vector2> points, bool roundEnds)
        {
            var along = 0f;
            var left = 0;
            var right = 0;
            for (var i = 0; i < points.Count; i++)
            {
                var isFirst = i == 0;
                var isLast = i == points.Count - 1;
                var before = Vector2.Normalize(isFirst ? points[1] - points[0] : points[i] - points[i - 1]);
                var after = isLast ? before : Vector2.Normalize(points[i + 1] - points[i]);
                if (!isFirst)
                    along += Vector2.Distance(points[i - 1], points[i]) / width;

                var turn = Vector2.Dot(before, after);
                var toLeft = turn < GentleTurn
                    ? PlaneGeometry.Left(before) * half
                    : (PlaneGeometry.Left(before) + PlaneGeometry.Left(after)) * (half / (1 + turn));
                var (nextLeft, nextRight) = Edges(points[i], toLeft, along);
                if (!isFirst)
                    Section(left, right, nextLeft, nextRight);
                else if (roundEnds)
                    End(points[i], -toLeft, -before, 1, along);

                (left, right) = turn < GentleTurn ? Joint(points[i], before, after, nextLeft, nextRight, along) : (nextLeft, nextRight);
                if (isLast && roundEnds)
                    End(points[i], PlaneGeometry.Left(before) * half, before, 0, along);
            }
        }

        private int Corner(Vector2 p, float across, float along) => mesh.Add(new(p.X, height, p.Y), Vector3.UnitY, new(across, along));

        private (int Left, int Right) Edges(Vector2 middle, Vector2 toLeft, float along) =>
            (Corner(middle + toLeft, 0, along), Corner(middle - toLeft, 1, along));

        private void Section(int fromLeft, int fromRight, int toLeft, int toRight)
        {
            mesh.Triangle(fromLeft, toLeft, toRight);
            mesh.Triangle(fromLeft, toRight, fromRight);
        }

        /// <summary>Starts the section after a sharp bend at a right angle, and fills the gap on the outside of the bend.</summary>
        private (int Left, int Right) Joint(Vector2 at, Vector2 before, Vector2 after, int oldLeft, int oldRight, float along)
        {
            var (left, right) = Edges(at, PlaneGeometry.Left(after) * half, along);
            var middle = Corner(at, 0.5f, along);
            var isLeftTurn = PlaneGeometry.Cross(before, after) > 0;
            var tip = Corner(at + Vector2.Normalize(before - after) * half, isLeftTurn ? 1 : 0, along);
            var (first, last) = isLeftTurn ? (right, oldRight) : (oldLeft, left);
            mesh.Triangle(middle, first, tip);
            mesh.Triangle(middle, tip, last);
            return (left, right);
        }

        /// <summary>Adds a half disc at an end of the road, clockwise from one edge to the other.</summary>
        private void End(Vector2 middle, Vector2 toEdge, Vector2 outwards, float across, float along)
        {
            var centre = Corner(middle, 0.5f, along);
            var previous = Corner(middle + toEdge, across, along);
            for (var k = 1; k <= EndPieces; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.PI / EndPieces);
                var next = Corner(middle + toEdge * cos + outwards * (half * sin), across, along);
                mesh.Triangle(centre, previous, next);
                previous = next;
            }
        }
    }
}
