using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>
/// Builds a square piece of a wood as one mesh, in metres. Texture coordinates contain the place of each tree, so that a shader can lower
/// single trees.
/// </summary>
public static class GroveMesher
{
    /// <summary>Width of a grove in metres.</summary>
    public const float Width = 22;

    /// <summary>How far trees are moved out of their rows, as a fraction of the spacing. Otherwise a wood looks like an orchard.</summary>
    private const float Disorder = 0.36f;

    /// <param name="isNear">False for a mesh with fewer triangles.</param>
    public static MapMesh Make(TreeKind kind, bool isNear = true)
    {
        var (perSide, heights) = kind == TreeKind.Conifer ? (4, (10.5f, 18f)) : (3, (9.5f, 14f));
        var spacing = Width / perSide;
        var tree = TreeMesher.Make(kind, isNear ? TreeDetail.Crown : TreeDetail.Distant);
        var mesh = new MapMeshBuilder();
        var dice = new Dice((ulong)kind + 7);
        for (var x = 0; x < perSide; x++)
        {
            for (var y = 0; y < perSide; y++)
            {
                var middle = new Vector2(x + 0.5f, y + 0.5f) * spacing - new Vector2(Width / 2);
                var foot = middle + dice.Heading() * (MathF.Sqrt(dice.Unit()) * spacing * Disorder);
                Add(mesh, tree, foot, dice.Between(heights), dice.Between(0, MathF.Tau), dice.Between(0.82f, 1.1f));
            }
        }

        return mesh.Take();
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
