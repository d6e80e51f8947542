namespace MorvaneWorld.Engine.Drawing;

/// <summary>Collects the triangles of a mesh. Front faces are clockwise, in a left-handed coordinate system.</summary>
public sealed class MeshBuilder
{
    private readonly List<Vertex> vertices = [];
    private readonly List<int> indices = [];

    /// <summary>Vertex colour of everything added from now on.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Transformation applied to everything added from now on.</summary>
    public Matrix4x4 Transform { get; set; } = Matrix4x4.Identity;

    public int VertexCount => vertices.Count;

    public int Add(Vector3 position, Vector3 normal, Vector2 uv = default)
    {
        vertices.Add(
            new(Vector3.Transform(position, Transform), Vector3.Normalize(Vector3.TransformNormal(normal, Transform)), uv, Color.ToBytes()));
        return vertices.Count - 1;
    }

    public void Triangle(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <summary>Adds a triangle with its own flat normal.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c)
    {
        var normal = Vector3.Cross(b - a, c - a);
        Triangle(Add(a, normal), Add(b, normal), Add(c, normal));
    }

    /// <summary>A flat four-sided face; uv runs from a (0, 0) over b (0, 1) and c (1, 1) to d (1, 0).</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var normal = Vector3.Cross(b - a, c - a);
        var first = Add(a, normal, new(0, 0));
        Add(b, normal, new(0, 1));
        Add(c, normal, new(1, 1));
        Add(d, normal, new(1, 0));
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
    }

    public void Box(Vector3 center, Vector3 size)
    {
        var x = size.X / 2;
        var y = size.Y / 2;
        var z = size.Z / 2;
        Vector3 At(float sx, float sy, float sz) => center + new Vector3(sx * x, sy * y, sz * z);
        Quad(At(-1, -1, -1), At(-1, 1, -1), At(1, 1, -1), At(1, -1, -1));
        Quad(At(1, -1, 1), At(1, 1, 1), At(-1, 1, 1), At(-1, -1, 1));
        Quad(At(-1, -1, 1), At(-1, 1, 1), At(-1, 1, -1), At(-1, -1, -1));
        Quad(At(1, -1, -1), At(1, 1, -1), At(1, 1, 1), At(1, -1, 1));
        Quad(At(-1, 1, -1), At(-1, 1, 1), At(1, 1, 1), At(1, 1, -1));
        Quad(At(-1, -1, 1), At(-1, -1, -1), At(1, -1, -1), At(1, -1, 1));
    }

    /// <summary>
    /// Adds a surface of revolution with a profile of (radius, height) from bottom to top. It is smooth except where a point is repeated.
    /// </summary>
    public void Lathe(ReadOnlySpan<Vector2> profile, int sides = 16)
    {
        var first = vertices.Count;
        for (var i = 0; i < profile.Length; i++)
        {
            // A repeated point makes a hard edge: the first copy gets the normal of the segment below, the second that of the segment
            // above.
            bool endsBelow = i + 1 < profile.Length && profile[i + 1] == profile[i], beginsAbove = i > 0 && profile[i - 1] == profile[i];
            var along = profile[endsBelow ? i : Math.Min(i + 1, profile.Length - 1)] - profile[beginsAbove ? i : Math.Max(i - 1, 0)];
            var slope = along.LengthSquared() > 1e-12f ? Vector2.Normalize(new(along.Y, -along.X)) : Vector2.UnitX;
            for (var side = 0; side <= sides; side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
                Add(new(sin * profile[i].X, profile[i].Y, cos * profile[i].X), new(sin * slope.X, slope.Y, cos * slope.X),
                    new((float)side / sides, (float)i / (profile.Length - 1)));
            }
        }

        var ring = sides + 1;
        for (var i = 0; i + 1 < profile.Length; i++)
            for (var side = 0; side < sides; side++)
            {
                var a = first + i * ring + side;
                Triangle(a, a + 1, a + ring + 1);
                Triangle(a, a + ring + 1, a + ring);
            }
    }

    /// <summary>
    /// Adds a body with rectangular cross-sections along y. Each level gives a height and a half width, which is multiplied by
    /// <paramref name="wide"/> in x and <paramref name="deep"/> in z.
    /// </summary>
    public void Slab(ReadOnlySpan<(float Height, float Half)> levels, float wide, float deep)
    {
        Span<Vector3> below = stackalloc Vector3[4];
        Span<Vector3> above = stackalloc Vector3[4];
        for (var i = 0; i < levels.Length; i++)
        {
            var (height, half) = levels[i];
            above[0] = new(-half * wide, height, -half * deep);
            above[1] = new(half * wide, height, -half * deep);
            above[2] = new(half * wide, height, half * deep);
            above[3] = new(-half * wide, height, half * deep);
            if (i == 0)
                Quad(above[3], above[0], above[1], above[2]);
            else
                for (var side = 0; side < 4; side++)
                    Quad(below[side], above[side], above[(side + 1) % 4], below[(side + 1) % 4]);
            above.CopyTo(below);
        }

        Quad(below[0], below[3], below[2], below[1]);
    }

    public void Sphere(Vector3 center, float radius, int sides = 20)
    {
        var before = Transform;
        Transform = Matrix4x4.CreateTranslation(center) * before;
        var rings = Math.Max(4, sides / 2);
        Span<Vector2> profile = stackalloc Vector2[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / rings);
            profile[i] = new(sin * radius, -cos * radius);
        }

        Lathe(profile, sides);
        Transform = before;
    }

    public Mesh Build(string name) => new(name, [.. vertices], [.. indices]);

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
    }
}
