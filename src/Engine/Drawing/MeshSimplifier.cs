namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// Makes a version of a skinned mesh for small figures, by merging neighbouring vertices. They are only merged if they have similar normals
/// and, the first time, the same colour, so that thin parts and patterns stay.
/// </summary>
internal static class MeshSimplifier
{
    /// <summary>Distance up to which vertices are merged, as a part of the mesh's diagonal, in the first simplification.</summary>
    private const float MaxDistance = 1 / 48f;

    /// <summary>Largest difference of a colour channel of merged vertices after the first simplification, from 0 to 255.</summary>
    private const int MaxColorDifference = 40;

    /// <summary>Smallest cosine of the angle between the normals of merged vertices.</summary>
    private const float MinNormalCosine = 0.5f;

    /// <param name="times">How often the mesh was simplified before.</param>
    public static Mesh Simplify(Mesh mesh, int times)
    {
        var vertices = mesh.Vertices;
        var kept = new List<int>();
        var places = new int[vertices.Length];
        var reach = mesh.Bounds.Size.Length() * MaxDistance * MathF.Pow(Mesh.Coarsening, times);
        var difference = times == 0 ? 0 : MaxColorDifference;
        // The kept vertices by height, so that each vertex is only compared with those near it.
        var layers = new Dictionary<int, List<int>>();
        for (var i = 0; i < vertices.Length; i++)
        {
            var layer = (int)MathF.Floor(vertices[i].Position.Y / reach);
            if (Nearest(vertices, vertices[i], layers, layer, reach, difference) is { } other)
            {
                places[i] = places[other];
                continue;
            }

            places[i] = kept.Count;
            kept.Add(i);
            if (!layers.TryGetValue(layer, out var sameHeight))
                layers[layer] = sameHeight = [];
            sameHeight.Add(i);
        }

        var indices = new List<int>();
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            int a = places[mesh.Indices[i]], b = places[mesh.Indices[i + 1]], c = places[mesh.Indices[i + 2]];
            if (a != b && b != c && c != a)
                indices.AddRange([a, b, c]);
        }

        var simple = new Mesh(mesh.Name, [.. kept.Select(i => vertices[i])], [.. indices])
        {
            Extras = mesh.Extras.Length > 0 ? [.. kept.Select(i => mesh.Extras[i])] : [],
        };
        simple.SetBones([.. kept.Select(i => mesh.Weights[i])], mesh.Bones);
        return simple;
    }

    /// <summary>Returns the nearest vertex in the same layer or the next ones that can replace this one.</summary>
    private static int? Nearest(
        Vertex[] vertices, in Vertex vertex, Dictionary<int, List<int>> layers, int layer, float reach, int difference)
    {
        int? found = null;
        var nearest = reach * reach;
        for (var near = layer - 1; near <= layer + 1; near++)
        {
            if (!layers.TryGetValue(near, out var candidates))
                continue;
            foreach (var candidate in candidates)
            {
                ref readonly var other = ref vertices[candidate];
                var distance = Vector3.DistanceSquared(vertex.Position, other.Position);
                if (distance >= nearest || Vector3.Dot(vertex.Normal, other.Normal) < MinNormalCosine
                    || !IsSimilar(vertex.Color, other.Color, difference))
                    continue;
                nearest = distance;
                found = candidate;
            }
        }

        return found;
    }

    /// <summary>The last channel says what the surface is made of, so it must be the same.</summary>
    private static bool IsSimilar(uint one, uint other, int difference)
    {
        if (one == other)
            return true;
        if (one >> 24 != other >> 24)
            return false;
        for (var shift = 0; shift < 24; shift += 8)
        {
            if (Math.Abs((int)(one >> shift & 255) - (int)(other >> shift & 255)) > difference)
                return false;
        }

        return true;
    }
}
