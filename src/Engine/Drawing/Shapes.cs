using System.Numerics;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>Plain bodies of size 1 around their middle, shared by everyone.</summary>
public static class Shapes
{
    private static readonly Lazy<Mesh> s_quad = Make("Quad", b => b.Quad(new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)));
    private static readonly Lazy<Mesh> s_box = Make("Box", b => b.Box(Vector3.Zero, Vector3.One));
    private static readonly Lazy<Mesh> s_sphere = Make("Sphere", b => b.Sphere(Vector3.Zero, 0.5f, 28));
    private static readonly Lazy<Mesh> s_disc = Make("Disc", b => b.Lathe([new(0.5f, 0), new(0, 0)], 32));

    /// <summary>Stands upright and faces −z; turned +90° about x it lies flat, face up.</summary>
    public static Mesh Quad => s_quad.Value;
    public static Mesh Box => s_box.Value;
    public static Mesh Sphere => s_sphere.Value;
    /// <summary>Lies flat, face up.</summary>
    public static Mesh Disc => s_disc.Value;

    private static Lazy<Mesh> Make(string name, Action<MeshBuilder> fill) => new(() =>
    {
        var builder = new MeshBuilder();
        fill(builder);
        return builder.Build(name);
    });
}
