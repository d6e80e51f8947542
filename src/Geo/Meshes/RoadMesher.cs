using System.Numerics;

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
        var half = width / 2;
        var along = 0f;
        var (left, right) = (-1, -1);
        var last = -1;
        for (var i = 0; i < line.Length; i++)
        {
            // Skip duplicate points, which have no direction.
            var next = i + 1;
            while (next < line.Length && Vector2.DistanceSquared(line[next], line[i]) < 1e-4f)
                next++;
            var before = last >= 0 ? Vector2.Normalize(line[i] - line[last]) : default;
            var after = next < line.Length ? Vector2.Normalize(line[next] - line[i]) : before;
            if (last < 0)
            {
                if (next >= line.Length)
                    return;
                before = after;
            }
            else
                along += Vector2.Distance(line[last], line[i]) / width;

            var turn = Vector2.Dot(before, after);
            var side = Flat.Left(before);
            var isJoint = last >= 0 && next < line.Length && turn < GentleTurn;
            var reach = isJoint ? side * half : (side + Flat.Left(after)) * (half / (1 + turn));
            var (l, r) = (Corner(line[i] + reach, 0, along), Corner(line[i] - reach, 1, along));
            if (last >= 0)
                Strip(left, right, l, r);
            else if (roundEnds)
                HalfDisc(line[i], -reach, -before, 1, along);
            if (isJoint)
            {
                // The new section starts at a right angle. A fan fills the gap on the outside of the bend.
                var isLeftTurn = Flat.Cross(before, after) > 0;
                reach = Flat.Left(after) * half;
                var (newL, newR) = (Corner(line[i] + reach, 0, along), Corner(line[i] - reach, 1, along));
                var middle = Corner(line[i], 0.5f, along);
                var outward = Vector2.Normalize(before - after) * half;
                var tip = Corner(line[i] + outward, isLeftTurn ? 1 : 0, along);
                if (isLeftTurn)
                    Fan(middle, newR, tip, r);
                else
                    Fan(middle, l, tip, newL);
                (l, r) = (newL, newR);
            }

            if (next >= line.Length)
            {
                if (roundEnds)
                    HalfDisc(line[i], Flat.Left(before) * half, before, 0, along);
                return;
            }

            (left, right, last, i) = (l, r, i, next - 1);
        }

        int Corner(Vector2 p, float across, float y) => mesh.Add(new(p.X, height, p.Y), Vector3.UnitY, new(across, y));

        void Strip(int fromLeft, int fromRight, int toLeft, int toRight)
        {
            mesh.Triangle(fromLeft, toLeft, toRight);
            mesh.Triangle(fromLeft, toRight, fromRight);
        }

        void Fan(int middle, int a, int tip, int b)
        {
            mesh.Triangle(middle, a, tip);
            mesh.Triangle(middle, tip, b);
        }

        // Adds a half disc at an end, clockwise from one edge to the other.
        void HalfDisc(Vector2 middle, Vector2 toKerb, Vector2 outwards, float kerb, float y)
        {
            var centre = Corner(middle, 0.5f, y);
            var previous = Corner(middle + toKerb, kerb, y);
            for (var k = 1; k <= EndPieces; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.PI / EndPieces);
                var next = Corner(middle + toKerb * cos + outwards * (half * sin), kerb, y);
                mesh.Triangle(centre, previous, next);
                previous = next;
            }
        }
    }
}
