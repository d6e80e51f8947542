using MorvaneWorld.Content.Creatures.Shaping;

namespace MorvaneWorld.Content.Scenery;

/// <summary>Lifeless things that make a place: stones, graves, fences, posts.</summary>
public static class Props
{
    private static readonly Lazy<Mesh[]> Rocks = new(() => [Rock(1), Rock(2), Rock(3)]);
    private static readonly Lazy<Mesh[]> Graves = new(() => [Headstone(false), Headstone(true), Cross()]);

    public static IReadOnlyList<Mesh> Stones => Rocks.Value;
    public static IReadOnlyList<Mesh> Gravestones => Graves.Value;

    public static Material Stone { get; } = new("Stone");

    private static Mesh Rock(int seed)
    {
        var builder = new MeshBuilder { Color = Color.FromHex("8A857A") };
        builder.Sphere(Vector3.Zero, 1, 18);
        var mesh = builder.Build("Rock");
        foreach (ref var vertex in mesh.Vertices.AsSpan())
        {
            var direction = Vector3.Normalize(vertex.Position);
            // Broken off in a few flat faces, then weathered.
            float size = 1;
            for (var cut = 0; cut < 9; cut++)
            {
                var (sin, cos) = MathF.SinCos(cut * 2.4f + seed);
                var up = MathF.Sin(cut * 1.7f + seed * 2);
                var facing = Vector3.Dot(direction, Vector3.Normalize(new(sin, up, cos)));
                if (facing > 0.05f)
                    size = Math.Min(size, (0.62f + 0.22f * Noise.At(cut, seed, 4)) / facing);
            }

            size *= 0.93f + 0.14f * Noise.Smooth(direction * 3 + new Vector3(seed));
            vertex.Position = direction * size * new Vector3(0.6f, 0.42f, 0.5f) + new Vector3(0, 0.22f, 0);
        }

        mesh.RecalculateNormals();
        mesh.Set(mesh.Vertices, mesh.Indices);
        return mesh;
    }

    private static Mesh Headstone(bool isRound)
    {
        var builder = new MeshBuilder { Color = Color.FromHex("9A958A"), Transform = Matrix4x4.CreateRotationZ(isRound ? 0.06f : -0.09f) };
        builder.Slab([(-0.1f, 0.34f), (0.06f, 0.34f), (0.08f, 0.29f), (0.62f, 0.28f), (0.74f, isRound ? 0.24f : 0.30f), (0.86f, isRound ? 0.14f : 0.26f), (0.90f, isRound ? 0.03f : 0.02f)], 1, 0.3f);
        builder.Color = Color.FromHex("6A665C");
        for (var line = 0; line < 3; line++)
            builder.Box(new(0, 0.6f - line * 0.09f, -0.088f), new(0.3f - line * 0.05f, 0.016f, 0.01f));
        return builder.Build("Headstone");
    }

    private static Mesh Cross()
    {
        var builder = new MeshBuilder { Color = Color.FromHex("8C887E"), Transform = Matrix4x4.CreateRotationX(0.08f) };
        builder.Slab([(-0.1f, 0.2f), (0.16f, 0.2f), (0.18f, 0.09f), (1.15f, 0.08f)], 1, 0.8f);
        builder.Box(new(0, 0.84f, 0), new(0.56f, 0.15f, 0.13f));
        return builder.Build("Cross");
    }

    /// <summary>Iron bars with points, two metres of them.</summary>
    public static Mesh Railing { get; } = Build("Railing", builder =>
    {
        builder.Color = Color.FromHex("2C2C30");
        for (var i = 0; i < 11; i++)
        {
            builder.Transform = Matrix4x4.CreateTranslation(-1 + i * 0.2f, 0, 0);
            builder.Slab([(0, 0.012f), (1.1f, 0.012f), (1.12f, 0.03f), (1.24f, 0.001f)], 1, 1);
        }

        builder.Transform = Matrix4x4.Identity;
        builder.Box(new(0, 0.18f, 0), new(2, 0.035f, 0.03f));
        builder.Box(new(0, 0.98f, 0), new(2, 0.035f, 0.03f));
    });

    /// <summary>A field fence of split wood, two metres of it.</summary>
    public static Mesh Fence { get; } = Build("Fence", builder =>
    {
        builder.Color = Color.FromHex("7A6248");
        for (var i = 0; i < 2; i++)
        {
            builder.Transform = Matrix4x4.CreateRotationZ(0.05f * (i - 0.5f)) * Matrix4x4.CreateTranslation(-1 + i * 1, 0, 0);
            builder.Slab([(-0.1f, 0.07f), (1.05f, 0.06f), (1.12f, 0.03f)], 1, 0.9f);
        }

        for (var i = 0; i < 3; i++)
        {
            builder.Transform = Matrix4x4.CreateRotationZ(0.03f * (i - 1)) * Matrix4x4.CreateTranslation(0, 0.34f + i * 0.28f, 0.05f);
            builder.Box(Vector3.Zero, new(2.1f, 0.09f, 0.035f));
        }
    });

    /// <summary>Reaches 3 metres; its lamp is at 2.7.</summary>
    public static Mesh Lantern { get; } = Build("Lantern", builder =>
    {
        builder.Color = Color.FromHex("2E2E32");
        builder.Lathe([new(0.13f, 0), new(0.13f, 0), new(0.12f, 0.2f), new(0.06f, 0.28f), new(0.045f, 0.4f), new(0.035f, 2.45f), new(0.09f, 2.5f), new(0.09f, 2.5f), new(0.12f, 2.52f)], 10);
        builder.Lathe([new(0.2f, 2.9f), new(0.2f, 2.9f), new(0.06f, 3.04f), new(0, 3.14f)], 6);
        builder.Color = Color.FromHex("FFC468").WithAlpha(0);
        builder.Lathe([new(0.11f, 2.53f), new(0.17f, 2.88f)], 6);
    });

    /// <summary>Hills around the place, for the eye to rest on.</summary>
    public static Mesh Hills(float away, float height, int seed, string color) => Build("Hills", builder =>
    {
        builder.Color = Color.FromHex(color);
        const int Sides = 96;
        for (var i = 0; i <= Sides; i++)
        {
            var turn = i % Sides * MathF.Tau / Sides;
            var (sin, cos) = MathF.SinCos(turn);
            var high = height * (0.25f + Noise.Smooth(new Vector3(sin * 3 + seed, cos * 3, 0)) + 0.35f * Noise.Smooth(new Vector3(sin * 11, cos * 11, seed)));
            var at = builder.Add(new(sin * away, 0, cos * away), new(-sin * 0.5f, 0.8f, -cos * 0.5f));
            builder.Add(new(sin * away * 1.25f, high, cos * away * 1.25f), new(-sin * 0.4f, 0.9f, -cos * 0.4f));
            if (i == 0)
                continue;
            // Seen from inside.
            builder.Triangle(at - 2, at - 1, at + 1);
            builder.Triangle(at - 2, at + 1, at);
        }
    });

    private static Mesh Build(string name, Action<MeshBuilder> fill)
    {
        var builder = new MeshBuilder();
        fill(builder);
        return builder.Build(name);
    }
}
