using System.Numerics;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// Makes a version of a skinned mesh for small figures, by merging neighbouring vertices. They are only merged if they have the same colour
/// and nearly the same normal, so that thin parts and patterns stay.
/// </summary>
internal static class MeshSimplifier
{
    /// <summary>Distance up to which vertices are merged, as a part of the mesh's diagonal.</summary>
    private const float Reach = 1 / 48f;

    /// <summary>Smallest cosine of the angle between the normals of merged vertices.</summary>
    private const float LeastLikeness = 0.5f;

    public static Mesh Simplify(Mesh mesh)
    {
        var vertices = mesh.Vertices;
        var kept = new List<int>();
        var places = new int[vertices.Length];
        var reach = mesh.Bounds.Size.Length() * Reach;
        for (var i = 0; i < vertices.Length; i++)
        {
            places[i] = Nearest(vertices, kept, vertices[i], reach);
            if (places[i] == kept.Count)
                kept.Add(i);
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

    /// <summary>Returns the place in the list of the nearest vertex that can replace this one, or the list's length.</summary>
    private static int Nearest(Vertex[] vertices, List<int> kept, in Vertex vertex, float reach)
    {
        var found = kept.Count;
        var nearest = reach * reach;
        for (var place = 0; place < kept.Count; place++)
        {
            ref readonly var other = ref vertices[kept[place]];
            var distance = Vector3.DistanceSquared(vertex.Position, other.Position);
            if (distance >= nearest || vertex.Color != other.Color || Vector3.Dot(vertex.Normal, other.Normal) < LeastLikeness)
                continue;
            nearest = distance;
            found = place;
        }

        return found;
    }
}
