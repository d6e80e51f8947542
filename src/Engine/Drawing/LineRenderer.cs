/*
 * Keeps world points and turns them into a ribbon mesh only when drawn. Changes to points, widths
 * or colours just set isStale, so several of them cost one rebuild, in the next Draw with at least
 * two points. The shader adds the width, so a moving camera needs no rebuild.
 */
using System.Numerics;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>Draws a ribbon through points in the world that always shows its broad side.</summary>
public sealed class LineRenderer : Renderer
{
    private readonly List<Vector3> points = [];
    private readonly Mesh mesh = new() { Name = "Line" };
    private bool isStale;

    public LineRenderer()
    {
        SharedMaterial = new("Line") { Blending = Blending.Alpha, DoubleSided = true };
        CastsShadow = false;
    }

    public IReadOnlyList<Vector3> Points => points;

    /// <summary>In metres, at the first and at the last point.</summary>
    public (float Start, float End) Width { get; set => (field, isStale) = (value, true); } = (0.1f, 0.1f);
    public (Color Start, Color End) Colors { get; set => (field, isStale) = (value, true); } = (Color.White, Color.White);

    /// <summary>
    /// Both corners of a pair lie on the line itself, so the mesh's bounds lack the width.
    /// </summary>
    public override Bounds Bounds => mesh.Bounds.Grow(Math.Max(Width.Start, Width.End));

    public void SetPoints(IEnumerable<Vector3> line)
    {
        points.Clear();
        points.AddRange(line);
        isStale = true;
    }

    public void AddPoint(Vector3 point)
    {
        points.Add(point);
        isStale = true;
    }

    public void Clear()
    {
        points.Clear();
        isStale = true;
    }

    protected internal override void Draw(DrawList list)
    {
        // Build divides by the point count less one, so a single point must not reach it.
        if (points.Count < 2)
            return;
        if (isStale)
            Build();
        list.Draw(mesh, SharedMaterial, Matrix4x4.Identity, Object.Layer, castsShadow: false);
    }

    protected internal override void OnDestroyed() => mesh.Destroy();

    /// <summary>Two corners a point; the shader moves them apart, across the way to the eye. The normal holds the line's direction and half its width.</summary>
    private void Build()
    {
        isStale = false;
        var corners = new Vertex[points.Count * 2];
        var triangles = new int[(points.Count - 1) * 6];
        for (var i = 0; i < points.Count; i++)
        {
            var along = (float)i / (points.Count - 1);
            // From the previous to the next point, which averages the bend; an end has only one
            // neighbour.
            var direction = points[Math.Min(i + 1, points.Count - 1)] - points[Math.Max(i - 1, 0)];
            var width = float.Lerp(Width.Start, Width.End, along) / 2;
            // Coinciding neighbours give nothing to normalize, so up is used, still half the width
            // long.
            direction = direction.LengthSquared() > 1e-10f ? Vector3.Normalize(direction) * width : new(0, width, 0);
            var color = Color.Lerp(Colors.Start, Colors.End, along).ToBytes();
            corners[i * 2] = new(points[i], direction, new(0, along), color);
            corners[i * 2 + 1] = new(points[i], direction, new(1, along), color);
            if (i == 0)
                continue;
            // Joins this pair to the one before: i = 2 writes (2, 4, 5) and (2, 5, 3) from index 6
            // on.
            int at = (i - 1) * 6, first = (i - 1) * 2;
            (triangles[at], triangles[at + 1], triangles[at + 2]) = (first, first + 2, first + 3);
            (triangles[at + 3], triangles[at + 4], triangles[at + 5]) = (first, first + 3, first + 1);
        }

        // The mesh keeps both arrays, so they must be new in each build.
        mesh.Set(corners, triangles);
    }
}
