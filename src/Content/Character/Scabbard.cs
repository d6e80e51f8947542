/*
 * Generates a scabbard mesh that follows the shape of a given blade. Make cuts the blade into
 * levels from the mouth to just beyond the tip, gets a rectangle around it at each level from
 * Corners, and joins neighbouring rectangles with four sides. Since each level is measured on its
 * own, a curved blade gets a curved scabbard. PutOn hangs the result on the sword as a child.
 */
namespace MorvaneWorld.Content.Character;

/// <summary>A scabbard generated from the outline of its sword.</summary>
internal static class Scabbard
{
    private const int Levels = 10;
    private const float Mouth = 0.135f;
    private const float Thickness = 0.02f;

    /// <summary>Height at which the blade begins, above the guard.</summary>
    private const float BladeBegins = 0.2f;
    /// <summary>
    /// Added on the left and right only; the depth is fixed by Thickness.
    /// </summary>
    private const float Room = 0.008f;

    private static readonly Color Leather = Color.FromHex("3A2418");
    private static readonly Color Metal = Color.FromHex("A88A54").WithAlpha(0.35f);
    private static readonly Material Material = new("Creature");

    public static void PutOn(SceneObject sword, Mesh blade) =>
        new SceneObject("Scabbard", sword).Add(new MeshRenderer { Mesh = Make(blade), SharedMaterial = Material });

    public static Mesh Make(Mesh blade)
    {
        var end = blade.Vertices.Max(vertex => vertex.Position.Y) + 0.02f;
        // Ten levels make nine sections. A tip at 1.0 gives an end of 1.02 and steps of about
        // 0.098.
        var step = (end - Mouth) / (Levels - 1);
        var builder = new MeshBuilder();
        var below = Corners(blade, Mouth, step);
        builder.Color = Metal;
        // Wound the other way round from the cap at the tip, because it faces down.
        builder.Quad(below[1], below[0], below[3], below[2]);
        for (var level = 1; level < Levels; level++)
        {
            var above = Corners(blade, Mouth + level * step, step);
            // Narrows the last level to 0.3 of its size around its middle. The corners are all
            // computed before the assignment, so the middle comes from the full rectangle.
            if (level == Levels - 1)
                above = [.. above.Select(corner => Vector3.Lerp(corner, new((above[0].X + above[1].X) / 2, corner.Y, 0), 0.7f))];
            // Metal for section 1 at the mouth and 8 and 9 at the tip, leather between.
            builder.Color = level == 1 || level >= Levels - 2 ? Metal : Leather;
            for (var side = 0; side < 4; side++)
                builder.Quad(below[side], above[side], above[(side + 1) % 4], below[(side + 1) % 4]);
            below = above;
        }

        builder.Quad(below[0], below[1], below[2], below[3]);
        return builder.Build("Scabbard");
    }

    /// <summary>Returns the corners around the blade at one height, clockwise as seen from above.</summary>
    private static Vector3[] Corners(Mesh blade, float height, float step)
    {
        var left = float.MaxValue;
        var right = float.MinValue;
        // The blade has few vertices, so edges are measured where they cross this range of heights.
        for (var i = 0; i < blade.Indices.Length; i++)
        {
            // The next corner of the same triangle: index 4 leads to 5, and 5 back to 3.
            Vector3 from = blade.Vertices[blade.Indices[i]].Position, to = blade.Vertices[blade.Indices[i - i % 3 + (i + 1) % 3]].Position;
            // Cut off below BladeBegins, so that the wide guard does not count at the mouth.
            float low = MathF.Max(MathF.Max(height - step, BladeBegins), MathF.Min(from.Y, to.Y)),
                high = MathF.Min(height + step, MathF.Max(from.Y, to.Y));
            // Also skips level edges, which would divide by zero below.
            if (low >= high)
                continue;
            foreach (var y in (ReadOnlySpan<float>)[low, high])
            {
                var x = float.Lerp(from.X, to.X, (y - from.Y) / (to.Y - from.Y));
                left = MathF.Min(left, x);
                right = MathF.Max(right, x);
            }
        }

        // Still at their starting values: no edge crosses this range, so only Room gives the level
        // a width.
        if (left > right)
            left = right = 0;
        left -= Room;
        right += Room;
        return [new(left, height, -Thickness), new(right, height, -Thickness), new(right, height, Thickness), new(left, height, Thickness)];
    }
}
