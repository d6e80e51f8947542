using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>Collects triangles. One builder serves many features in turn; it keeps its room.</summary>
public sealed class MapMeshBuilder
{
    private readonly List<MapVertex> vertices = [];
    private readonly List<int> indices = [];

    /// <summary>Colour of all that follows, red in the lowest byte.</summary>
    public uint Color { get; set; } = 0xFFFFFFFF;

    public int VertexCount => vertices.Count;

    public int Add(Vector3 position, Vector3 normal, Vector2 uv)
    {
        vertices.Add(new(position, normal, uv, Color));
        return vertices.Count - 1;
    }

    public void Triangle(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <summary>A flat face with four corners, clockwise from its front.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector2 uvA, Vector2 uvC)
    {
        var normal = Vector3.Normalize(Vector3.Cross(c - a, d - b));
        var first = Add(a, normal, uvA);
        Add(b, normal, new(uvA.X, uvC.Y));
        Add(c, normal, uvC);
        Add(d, normal, new(uvC.X, uvA.Y));
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
    }

    /// <summary>A flat face with three corners, clockwise from its front.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector2 uvA, Vector2 uvB, Vector2 uvC)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var first = Add(a, normal, uvA);
        Add(b, normal, uvB);
        Add(c, normal, uvC);
        Triangle(first, first + 1, first + 2);
    }

    /// <summary>Takes what was collected, and starts anew.</summary>
    public MapMesh Take()
    {
        var mesh = new MapMesh([.. vertices], [.. indices]);
        vertices.Clear();
        indices.Clear();
        return mesh;
    }
}
