namespace MorvaneWorld.Geo;

/// <summary>
/// Builds a square piece of a wood as one mesh, in metres. Texture coordinates contain the place of each tree, so that a shader can lower
/// single trees.
/// </summary>
public static class GroveMesher
{
    /// <summary>Width of a grove in metres.</summary>
    public const float Width = 22;

    private static readonly uint Floor = HousePaint.Paint(0x4C5A30, alpha: 0);

    /// <summary>Number of random places of which the loneliest is used for a tree. More would look like an orchard.</summary>
    private const int Tries = 10;

    public static MapMesh Make(TreeKind kind, TreeDetail detail = TreeDetail.Crown)
    {
        var count = kind == TreeKind.Conifer ? 16 : 9;
        var heights = kind == TreeKind.Conifer ? (10.5f, 18f) : (9.5f, 14f);
        var tree = TreeMesher.Make(kind, detail);
        var mesh = new MapMeshBuilder();
        var dice = new Dice((ulong)kind + 7);
        AddFloor(mesh);
        var feet = new List<Vector2>();
        for (var i = 0; i < count; i++)
        {
            var places = Enumerable.Range(0, Tries).Select(_ => new Vector2(dice.Unit() - 0.5f, dice.Unit() - 0.5f) * Width).ToList();
            feet.Add(places.MaxBy(place => feet.Select(foot => DistanceOnGrid(place, foot)).DefaultIfEmpty().Min()));
            Add(mesh, tree, feet[^1], dice.Between(heights), dice.Between(0, MathF.Tau), dice.Between(0.82f, 1.1f));
        }

        return mesh.Take();
    }

    /// <summary>
    /// The ground below the trees. It is slightly larger than the grove, because the ground of the map, which would show through a gap, is
    /// expensive to draw.
    /// </summary>
    private static void AddFloor(MapMeshBuilder mesh)
    {
        const float half = Width * 0.53f, height = 0.12f;
        mesh.Color = Floor;
        mesh.Quad(new(-half, height, -half), new(-half, height, half), new(half, height, half), new(half, height, -half), default, default);
    }

    /// <summary>Includes the groves on all sides, so that trees at an edge keep away from those beyond it.</summary>
    private static float DistanceOnGrid(Vector2 a, Vector2 b)
    {
        var way = Vector2.Abs(a - b);
        return Vector2.Min(way, new Vector2(Width) - way).Length();
    }

    private static void Add(MapMeshBuilder mesh, MapMesh tree, Vector2 foot, float height, float turn, float shade)
    {
        var rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn);
        var first = mesh.VertexCount;
        foreach (var vertex in tree.Vertices)
        {
            mesh.Color = HousePaint.Shade(vertex.Color, shade);
            mesh.Add(Vector3.Transform(vertex.Position * height, rotation) + new Vector3(foot.X, 0, foot.Y),
                Vector3.Transform(vertex.Normal, rotation), foot);
        }

        for (var i = 0; i < tree.Indices.Length; i += 3)
            mesh.Triangle(first + tree.Indices[i], first + tree.Indices[i + 1], first + tree.Indices[i + 2]);
    }
}
