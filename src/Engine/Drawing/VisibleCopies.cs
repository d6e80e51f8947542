using System.Runtime.InteropServices;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>Culls the instances of instanced commands for one view, and sorts those of each command from near to far.</summary>
public sealed class VisibleCopies
{
    /// <summary>Enlarges the bounds, because vertex shaders move vertices a little beyond those of the mesh.</summary>
    private const float Margin = 1.2f;

    private readonly List<Matrix4x4> places = [];
    private readonly List<float> depths = [];
    private readonly List<(int First, int Count)> ranges = [];

    /// <summary>The visible instances of all commands.</summary>
    public ReadOnlySpan<Matrix4x4> Places => CollectionsMarshal.AsSpan(places);

    /// <summary>The range in <see cref="Places"/> of the command at this index of the draw order.</summary>
    public (int First, int Count) this[int place] => ranges[place];

    public void Fill(DrawList list, DrawOrder order, in Matrix4x4 viewProjection)
    {
        places.Clear();
        ranges.Clear();
        for (var place = 0; place < order.Count; place++)
        {
            var first = places.Count;
            ref readonly var command = ref list.Commands[order[place]];
            if (command.Kind == DrawKind.Instanced)
                Add(list.Matrices.Slice(command.First, command.Count), command.Mesh.Bounds, command.World * viewProjection);
            ranges.Add((first, places.Count - first));
        }
    }

    private void Add(ReadOnlySpan<Matrix4x4> copies, Bounds bounds, in Matrix4x4 toClip)
    {
        var columns = Matrix4x4.Transpose(toClip);
        var x = columns.X;
        var y = columns.Y;
        var z = columns.Z;
        var w = columns.W;
        ReadOnlySpan<Plane> sides = [Side(w + x), Side(w - x), Side(w + y), Side(w - y), Side(z), Side(w - z)];
        var middle = bounds.Center;
        var radius = bounds.Size.Length() / 2 * Margin;
        depths.Clear();
        foreach (ref readonly var copy in copies)
        {
            var center = Vector3.Transform(middle, copy);
            var scale = MathF.Sqrt(MathF.Max(copy.X.LengthSquared(), MathF.Max(copy.Y.LengthSquared(), copy.Z.LengthSquared())));
            if (!Touches(sides, center, radius * scale))
                continue;
            places.Add(copy);
            depths.Add(Plane.DotCoordinate(sides[4], center));
        }

        CollectionsMarshal.AsSpan(depths).Sort(CollectionsMarshal.AsSpan(places)[^depths.Count..]);
    }

    private static Plane Side(Vector4 coefficients) => Plane.Normalize(new Plane(coefficients));

    private static bool Touches(ReadOnlySpan<Plane> sides, Vector3 center, float radius)
    {
        foreach (var side in sides)
        {
            if (Plane.DotCoordinate(side, center) < -radius)
                return false;
        }

        return true;
    }
}
