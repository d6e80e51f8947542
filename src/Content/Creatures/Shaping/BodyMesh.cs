namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>Collects the triangles of a skinned mesh, in the units of a body's table.</summary>
internal sealed class BodyMesh
{
    /// <param name="Marks">Shading data for the shader: occlusion, fold, pattern and belly.</param>
    public record struct Corner(Vector3 Position, Vector3 Normal, Color Color, BoneWeight Weight, Vector4 Marks = default, Vector2 Uv = default);

    private readonly List<Corner> corners = [];
    private readonly List<int> indices = [];

    public int Count => corners.Count;
    public int IndexCount => indices.Count;

    public Corner this[int index] => corners[index];

    /// <summary>Adds a vertex with noise in its uv.</summary>
    public int Add(Corner corner) => AddAsItIs(WithNoise(corner));

    /// <summary>Sets the uv to two noise values, for brush strokes and spots, so that the shaders need no texture.</summary>
    public static Corner WithNoise(Corner corner)
    {
        var at = corner.Position;
        var strokes = Noise.Smooth(at * new Vector3(30, 9, 22)) - 0.5f;
        return corner with { Uv = new(strokes, 0.7f * Noise.Smooth(at * 8) + 0.3f * Noise.Smooth(at * 21)) };
    }

    public int AddAsItIs(Corner corner)
    {
        corners.Add(corner);
        return corners.Count - 1;
    }

    public void Triangle(int a, int b, int c) => indices.AddRange([a, b, c]);

    /// <summary>Adds a triangle whose front faces the given direction.</summary>
    public void Triangle(int a, int b, int c, Vector3 outward)
    {
        var normal = Vector3.Cross(corners[b].Position - corners[a].Position, corners[c].Position - corners[a].Position);
        if (Vector3.Dot(normal, outward) < 0)
            (b, c) = (c, b);
        Triangle(a, b, c);
    }

    /// <summary>
    /// Adds the outline of a mesh's last triangles. They are reversed, and equal positions are merged so that the outline is closed at hard
    /// edges.
    /// </summary>
    /// <param name="width">Returns the line width at a position, as a fraction of the full width.</param>
    public void AddOutlineOf(BodyMesh source, int firstIndex, Func<Vector3, float> width)
    {
        var welded = new Dictionary<Vector3, int>();
        var first = corners.Count;
        for (var i = firstIndex; i < source.indices.Count; i += 3)
        {
            int a = Weld(source.indices[i]), b = Weld(source.indices[i + 1]), c = Weld(source.indices[i + 2]);
            var normal = Vector3.Cross(corners[b].Position - corners[a].Position, corners[c].Position - corners[a].Position);
            if (normal.LengthSquared() < 1e-18f)
                continue;
            Triangle(a, c, b);
            foreach (var index in (ReadOnlySpan<int>)[a, b, c])
                corners[index] = corners[index] with { Normal = corners[index].Normal + Vector3.Normalize(normal) };
        }

        for (var i = first; i < corners.Count; i++)
            corners[i] = corners[i] with
            {
                Normal = corners[i].Normal.LengthSquared() > 1e-8f ? Vector3.Normalize(corners[i].Normal) : Vector3.UnitY,
            };

        int Weld(int index)
        {
            var corner = source.corners[index];
            var key = Vector3.Round(corner.Position * 4000);
            if (!welded.TryGetValue(key, out var known))
                welded[key] = known = AddAsItIs(corner with { Normal = default, Uv = corner.Uv with { X = width(corner.Position) } });
            return known;
        }
    }

    public Mesh Build(Body body, bool withMarks = true)
    {
        var (order, triangles) = TriangleOrder.FrontFirst([.. corners.Select(corner => corner.Position)], [.. indices]);
        var sorted = Array.ConvertAll(order, index => corners[index]);
        var vertices = Array.ConvertAll(sorted, corner =>
            new Vertex(corner.Position * body.Size, corner.Normal, corner.Uv, corner.Color.ToBytes()));
        var mesh = new Mesh(body.Name, vertices, triangles) { Extras = withMarks ? Array.ConvertAll(sorted, corner => corner.Marks) : [] };
        mesh.SetBones(
            Array.ConvertAll(sorted, corner => corner.Weight),
            [.. body.Bones.Select(bone => new MeshBone(bone.Name, bone.Parent, Matrix4x4.CreateTranslation(-bone.Head)))]);
        return mesh;
    }
}
