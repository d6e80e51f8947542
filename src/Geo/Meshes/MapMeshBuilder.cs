namespace MorvaneWorld.Geo;

/// <summary>Collects triangles. A builder can be reused and keeps its memory.</summary>
public sealed class MapMeshBuilder
{
    private readonly List<MapVertex> vertices = [];
    private readonly List<int> indices = [];
    private readonly List<Vector4> lots = [];

    /// <summary>Colour of all following vertices, red in the lowest byte.</summary>
    public uint Color { get; set; } = 0xFFFFFFFF;

    /// <summary>
    /// The house that the following vertices belong to, see <see cref="HouseLot.Packed"/>. It allows a shader to move the whole house. Set
    /// it for all vertices of a mesh or for none.
    /// </summary>
    public Vector4? Lot { get; set; }

    public int VertexCount => vertices.Count;

    public int Add(Vector3 position, Vector3 normal, Vector2 uv)
    {
        vertices.Add(new(position, normal, uv, Color));
        if (Lot is { } lot)
            lots.Add(lot);
        return vertices.Count - 1;
    }

    public void Triangle(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <summary>A flat quad, clockwise from its front.</summary>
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

    /// <summary>A flat triangle, clockwise from its front.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector2 uvA, Vector2 uvB, Vector2 uvC)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var first = Add(a, normal, uvA);
        Add(b, normal, uvB);
        Add(c, normal, uvC);
        Triangle(first, first + 1, first + 2);
    }

    /// <summary>A block with a top and without a bottom. The top may be narrower than the base.</summary>
    public void Block(Vector2 middle, Vector2 along, Vector2 halfSize, float low, float high, float taper = 1)
    {
        var x = along * halfSize.X;
        var y = PlaneGeometry.Left(along) * halfSize.Y;
        ReadOnlySpan<Vector2> corners = [-x - y, x - y, x + y, -x + y];
        for (var i = 0; i < 4; i++)
        {
            var a = corners[i];
            var b = corners[(i + 1) % 4];
            Quad(Foot(a), Top(a), Top(b), Foot(b), default, default);
        }

        if (taper > 0)
            Quad(Top(corners[3]), Top(corners[2]), Top(corners[1]), Top(corners[0]), default, default);

        Vector3 Foot(Vector2 corner) => new(middle.X + corner.X, low, middle.Y + corner.Y);

        Vector3 Top(Vector2 corner) => new(middle.X + corner.X * taper, high, middle.Y + corner.Y * taper);
    }

    /// <summary>Returns the collected mesh and resets the builder.</summary>
    public MapMesh Take()
    {
        var mesh = new MapMesh([.. vertices], [.. indices]) { Lots = [.. lots] };
        lots.Clear();
        Lot = null;
        vertices.Clear();
        indices.Clear();
        return mesh;
    }
}
