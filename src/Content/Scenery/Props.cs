/*
 * Makes three rock meshes the first time they are requested and then shares them, together with
 * one material. Each rock is a sphere whose vertices are pulled in to nine planes chosen by the
 * seed, then roughened with noise and flattened.
 */
using MorvaneWorld.Content.Creatures.Shaping;

namespace MorvaneWorld.Content.Scenery;

/// <summary>Loose rocks, lit by the scene.</summary>
public static class Props
{
    private static readonly Lazy<Mesh[]> Rocks = new(() => [Rock(1), Rock(2), Rock(3)]);

    public static IReadOnlyList<Mesh> Stones => Rocks.Value;

    public static Material Stone { get; } = new("Stone");

    private static Mesh Rock(int seed)
    {
        var builder = new MeshBuilder { Color = Color.FromHex("8A857A") };
        builder.Sphere(Vector3.Zero, 1, 18);
        var mesh = builder.Build("Rock");
        foreach (ref var vertex in mesh.Vertices.AsSpan())
        {
            var direction = Vector3.Normalize(vertex.Position);
            // Broken into a few flat faces, then roughened.
            float size = 1;
            for (var cut = 0; cut < 9; cut++)
            {
                var (sin, cos) = MathF.SinCos(cut * 2.4f + seed);
                var up = MathF.Sin(cut * 1.7f + seed * 2);
                var facing = Vector3.Dot(direction, Vector3.Normalize(new(sin, up, cos)));
                // The nearest plane along this direction wins. A plane at 0.7 with facing 0.8
                // gives 0.875, but with facing 0.5 it gives 1.4 and the size stays 1. Planes that
                // face away or sideways are skipped, as dividing would give negative or huge
                // sizes.
                if (facing > 0.05f)
                    size = Math.Min(size, (0.62f + 0.22f * Noise.At(cut, seed, 4)) / facing);
            }

            size *= 0.93f + 0.14f * Noise.Smooth(direction * 3 + new Vector3(seed));
            vertex.Position = direction * size * new Vector3(0.6f, 0.42f, 0.5f) + new Vector3(0, 0.22f, 0);
        }

        // Has to follow the loop, since the normals still belong to the sphere until then.
        mesh.RecalculateNormals();
        mesh.Set(mesh.Vertices, mesh.Indices);
        return mesh;
    }
}
