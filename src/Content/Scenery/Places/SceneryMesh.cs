namespace MorvaneWorld.Content.Scenery;

/// <summary>Collects solids and camera-facing fans for the shaders "PlaceProp" and "PlaceLight", and merges them into sectors.</summary>
internal sealed class SceneryMesh
{
    private const int Sectors = 24;

    private readonly List<Vertex> vertices = [];
    private readonly List<Vector4> extras = [];
    private readonly List<(int A, int B, int C)> triangles = [];

    /// <summary>Adds the builder's mesh, lit by its normals.</summary>
    /// <param name="glow">Brightness while the lamps are lit.</param>
    public void Solid(MeshBuilder builder, float glow = 0)
    {
        var mesh = builder.Build("");
        var first = vertices.Count;
        builder.Clear();
        foreach (var vertex in mesh.Vertices)
        {
            vertices.Add(vertex with { Uv = default });
            extras.Add(new(0, -1, glow, 0));
        }

        for (var i = 0; i < mesh.Indices.Length; i += 3)
            triangles.Add((first + mesh.Indices[i], first + mesh.Indices[i + 1], first + mesh.Indices[i + 2]));
    }

    /// <summary>Adds a vertex of a flat shape that rotates around its centre to face the camera.</summary>
    /// <param name="sway">Movement by the wind, in metres.</param>
    /// <param name="nearer">Distance in metres by which it is drawn in front of its centre.</param>
    public int Corner(Vector3 middle, Vector2 offset, Color color, float light, float sway = 0, float nearer = 0, float glow = 0)
    {
        vertices.Add(new(middle, Vector3.UnitY, offset, color.ToBytes()));
        extras.Add(new(sway, light, glow, nearer));
        return vertices.Count - 1;
    }

    /// <summary>Adds a triangle of flat vertices in any order. Its front faces the camera.</summary>
    public void Triangle(int a, int b, int c)
    {
        Vector2 first = vertices[b].Uv - vertices[a].Uv, second = vertices[c].Uv - vertices[a].Uv;
        triangles.Add(first.X * second.Y < first.Y * second.X ? (a, b, c) : (a, c, b));
    }

    /// <summary>
    /// Adds a triangle of flat vertices that is the tip of a thin, swaying plant. Where a pixel has one sample, a point would flicker. There, the
    /// shader makes it wider if it has the keyword TIPS: it moves two vertices apart that are otherwise at the same place.
    /// </summary>
    /// <param name="cut">The part of the plant's height that is cut off there.</param>
    public void Tip(int left, int top, int right, float cut = 0)
    {
        vertices[top] = vertices[top] with { Normal = new(-1, cut, 0) };
        vertices.Add(vertices[top] with { Normal = new(1, cut, 0) });
        extras.Add(extras[top]);
        triangles.Add((left, top, right));
        triangles.Add((top, vertices.Count - 1, right));
    }

    /// <summary>Connects the last vertices, starting with the given one, to a closed fan around it.</summary>
    public void CloseFan(int hub)
    {
        for (var i = hub + 1; i < vertices.Count; i++)
            Triangle(hub, i, i + 1 < vertices.Count ? i + 1 : hub + 1);
    }

    /// <summary>Near triangles come first in each sector, so that pixels behind them are not shaded.</summary>
    public Mesh[] Build() => [.. triangles.GroupBy(triangle => SectorOf(vertices[triangle.A].Position)).Select(Merge)];

    private static int SectorOf(Vector3 at) => (int)((MathF.Atan2(at.X, at.Z) / MathF.Tau + 0.5f) * Sectors) % Sectors;

    /// <summary>Uses the farthest vertex, so that a wall follows the beams and windows on it.</summary>
    private int Depth((int A, int B, int C) triangle)
    {
        float Of(int corner) => vertices[corner].Position.Length() - extras[corner].W;
        return (int)(Math.Max(Of(triangle.A), Math.Max(Of(triangle.B), Of(triangle.C))) * 8);
    }

    private Mesh Merge(IEnumerable<(int A, int B, int C)> sector)
    {
        var places = new Dictionary<int, int>();
        var kept = new List<int>();
        var indices = new List<int>();
        foreach (var (a, b, c) in sector.OrderBy(Depth))
            foreach (var index in (ReadOnlySpan<int>)[a, b, c])
            {
                if (places.TryAdd(index, kept.Count))
                    kept.Add(index);
                indices.Add(places[index]);
            }

        var mesh = new Mesh("Sector", [.. kept.Select(index => vertices[index])],
            [.. indices])
        { Extras = [.. kept.Select(index => extras[index])] };
        foreach (var vertex in mesh.Vertices)
        {
            var reach = new Vector3(MathF.Abs(vertex.Uv.X), 0, MathF.Abs(vertex.Uv.X));
            var at = vertex.Position + Vector3.UnitY * vertex.Uv.Y;
            mesh.Bounds = mesh.Bounds.Join(at + reach).Join(at - reach);
        }

        return mesh;
    }
}
