namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>
/// Sorts a mesh for drawing: the parts nearest to the viewer first, so that the depth test rejects what they hide before it is shaded, and
/// neighbouring triangles together, so that their vertices are transformed once.
/// </summary>
internal static class TriangleOrder
{
    /// <summary>Triangles that are sorted as one: about as many as a software driver transforms at a time.</summary>
    private const int PatchSize = 340;

    /// <returns>The old indices of the vertices in their new order, and the triangles with the new indices.</returns>
    public static (int[] Vertices, int[] Indices) FrontFirst(ReadOnlySpan<Vector3> positions, ReadOnlySpan<int> indices)
    {
        var triangles = GroupedFromTheFront(positions, indices);
        var newIndices = new int[positions.Length];
        var vertices = new List<int>(positions.Length);
        var ordered = new int[indices.Length];
        Array.Fill(newIndices, -1);
        for (var i = 0; i < ordered.Length; i++)
        {
            var vertex = indices[triangles[i / 3] * 3 + i % 3];
            if (newIndices[vertex] < 0)
            {
                newIndices[vertex] = vertices.Count;
                vertices.Add(vertex);
            }

            ordered[i] = newIndices[vertex];
        }

        return ([.. vertices], ordered);
    }

    /// <summary>Each group grows from the frontmost triangle that is left.</summary>
    private static List<int> GroupedFromTheFront(ReadOnlySpan<Vector3> positions, ReadOnlySpan<int> indices)
    {
        var around = new List<int>[positions.Length];
        var seeds = new int[indices.Length / 3];
        var depths = new float[indices.Length / 3];
        for (var i = 0; i < indices.Length; i++)
        {
            (around[indices[i]] ??= new(6)).Add(i / 3);
            seeds[i / 3] = i / 3;
            depths[i / 3] -= positions[indices[i]].Z;
        }

        Array.Sort(depths, seeds);
        var order = new List<int>(seeds.Length);
        var isTaken = new bool[seeds.Length];
        foreach (var seed in seeds)
        {
            if (isTaken[seed])
                continue;
            var next = order.Count;
            var end = order.Count + PatchSize;
            Take(seed);
            for (; next < order.Count; next++)
                foreach (var vertex in indices.Slice(order[next] * 3, 3))
                    foreach (var neighbour in around[vertex])
                        if (!isTaken[neighbour] && order.Count < end)
                            Take(neighbour);
        }

        return order;

        void Take(int triangle)
        {
            isTaken[triangle] = true;
            order.Add(triangle);
        }
    }
}
