namespace MorvaneWorld.Content.People;

/// <summary>A vertex of a grid, in millimetres.</summary>
/// <param name="Uv">For cloth the distances to its edges; for hair the position across and along the strands.</param>
/// <param name="IsCovered">Whether another part hides it. Cells with four hidden vertices are omitted.</param>
internal readonly record struct GridPoint(
    Vector3 Position, Vector3 Normal, BoneWeight Weight, Vector2 Uv, float Shade = 1, bool IsCovered = false)
{
    public static readonly Vector2 FarFromEdges = new(100);
}

/// <summary>Merges grids of vertices into one skinned mesh.</summary>
/// <param name="space">Converts millimetres to metres in the rest pose.</param>
internal sealed class GridMesh(Matrix4x4 space)
{
    private readonly List<Vertex> vertices = [];
    private readonly List<BoneWeight> weights = [];
    private readonly List<int> indices = [];

    /// <param name="isMirrored">Whether to move it to the other side of the body, with that side's bones.</param>
    /// <param name="isReversed">Whether to show the back instead of the front.</param>
    public void Add(GridPoint[,] grid, Paint paint, bool isMirrored, bool isReversed = false)
    {
        int first = vertices.Count, rows = grid.GetLength(1);
        var flip = new Vector3(isMirrored ? -1 : 1, 1, 1);
        foreach (var point in grid)
        {
            vertices.Add(new(Vector3.Transform(point.Position * flip, space), point.Normal * flip, point.Uv, paint.Pack(point.Shade)));
            weights.Add(isMirrored ? HumanSkeleton.Mirror(point.Weight) : point.Weight);
        }

        // The whole grid has the same winding order, which is chosen by its normals.
        var cells = new List<int>();
        float agreement = 0;
        for (var column = 0; column + 1 < grid.GetLength(0); column++)
            for (var row = 0; row + 1 < rows; row++)
            {
                var a = first + column * rows + row;
                var normal = Vector3.Cross(vertices[a + rows + 1].Position - vertices[a].Position,
                    vertices[a + rows].Position - vertices[a + 1].Position);
                agreement += Vector3.Dot(normal, vertices[a].Normal + vertices[a + rows + 1].Normal);
                if (!(grid[column, row].IsCovered && grid[column + 1, row].IsCovered && grid[column,
                    row + 1].IsCovered && grid[column + 1, row + 1].IsCovered))
                    cells.Add(a);
            }

        var (second, fourth) = agreement > 0 != isReversed ? (1, rows) : (rows, 1);
        foreach (var a in cells)
            indices.AddRange([a, a + second, a + rows + 1, a, a + rows + 1, a + fourth]);
    }

    public Mesh Build(string name, bool isPlain)
    {
        var mesh = new Mesh(name, [.. vertices], [.. indices]) { IsPlain = isPlain };
        mesh.SetBones([.. weights], HumanSkeleton.MeshBones);
        return mesh;
    }
}
