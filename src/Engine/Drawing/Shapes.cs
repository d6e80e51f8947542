namespace MorvaneWorld.Engine.Drawing;

/// <summary>Shared primitive meshes of size 1, centred at the origin.</summary>
public static class Shapes
{
    private static readonly Lazy<Mesh> QuadMesh =
        Make("Quad", b => b.Quad(new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)));
    private static readonly Lazy<Mesh> BoxMesh = Make("Box", b => b.Box(Vector3.Zero, Vector3.One));
    private static readonly Lazy<Mesh> SphereMesh = Make("Sphere", b => b.Sphere(Vector3.Zero, 0.5f, 28));
    private static readonly Lazy<Mesh> DiscMesh = Make("Disc", b => b.Lathe([new(0.5f, 0), new(0, 0)], 32));

    /// <summary>Vertical, facing −z. Rotated by +90° about x it lies flat, facing up.</summary>
    public static Mesh Quad => QuadMesh.Value;
    public static Mesh Box => BoxMesh.Value;
    public static Mesh Sphere => SphereMesh.Value;
    /// <summary>Horizontal, facing up.</summary>
    public static Mesh Disc => DiscMesh.Value;

    private static Lazy<Mesh> Make(string name, Action<MeshBuilder> fill) => new(() =>
    {
        var builder = new MeshBuilder();
        fill(builder);
        return builder.Build(name);
    });
}
