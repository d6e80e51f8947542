using System.Numerics;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Content.Map;

/// <summary>Plants woods and parks: a few kinds of trees, scattered over the ground that the map says is green.</summary>
public static class Trees
{
    private static readonly Lazy<Mesh[]> Grown = new(() => [Broad(1), Broad(2), Tall()]);

    public static IReadOnlyList<Mesh> Kinds => Grown.Value;

    public static Material Material { get; } = new("Tree");

    /// <summary>Square metres for one tree; 0 = none grow there.</summary>
    public static float RoomOf(AreaKind ground) => ground switch
    {
        AreaKind.Wood => 70,
        AreaKind.Park => 260,
        AreaKind.Meadow => 1500,
        _ => 0,
    };

    /// <summary>Places for each kind of tree on a piece of ground; the same at every load.</summary>
    public static Matrix4x4[][] Plant(MapPiece piece, int seed)
    {
        var places = new List<Matrix4x4>[Kinds.Count];
        for (int kind = 0; kind < places.Length; kind++)
            places[kind] = [];
        float room = RoomOf(piece.Ground);
        if (piece.Surface != Surface.Area || room <= 0)
            return [.. places.Select(list => list.ToArray())];
        var chance = new Random(seed);
        var (vertices, indices) = (piece.Mesh.Vertices, piece.Mesh.Indices);
        float owed = 0;
        for (int i = 0; i < indices.Length; i += 3)
        {
            var (a, b, c) = (vertices[indices[i]].Position, vertices[indices[i + 1]].Position, vertices[indices[i + 2]].Position);
            owed += Vector3.Cross(b - a, c - a).Length() / 2 / room;
            for (; owed > 1; owed--)
            {
                float u = MathF.Sqrt(chance.NextSingle()), v = chance.NextSingle();
                var at = a * (1 - u) + b * (u * (1 - v)) + c * (u * v);
                float size = 5.5f + chance.NextSingle() * 5;
                var scale = new Vector3(size * (0.85f + chance.NextSingle() * 0.3f), size, size * (0.85f + chance.NextSingle() * 0.3f));
                places[chance.Next(places.Length)].Add(Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationY(chance.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(at));
            }
        }
        return [.. places.Select(list => list.ToArray())];
    }

    private static Mesh Broad(int seed)
    {
        var chance = new Random(seed);
        var builder = new MeshBuilder();
        Trunk(builder, 0.55f);
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + chance.NextSingle());
            float away = i == 5 ? 0 : 0.22f + chance.NextSingle() * 0.08f;
            Crown(builder, new(sin * away, i == 5 ? 0.86f : 0.56f + chance.NextSingle() * 0.16f, cos * away), 0.24f + chance.NextSingle() * 0.07f, i % 2 == 0 ? "6C7A34" : "7C8238");
        }
        return builder.Build("Tree");
    }

    private static Mesh Tall()
    {
        var builder = new MeshBuilder();
        Trunk(builder, 0.3f);
        builder.Color = Color.FromHex("46583A");
        builder.Lathe([new(0.02f, 0.16f), new(0.26f, 0.2f), new(0.15f, 0.5f), new(0.20f, 0.5f), new(0.10f, 0.8f), new(0.14f, 0.8f), new(0, 1.22f)], 9);
        return builder.Build("Fir");
    }

    private static void Trunk(MeshBuilder builder, float height)
    {
        builder.Color = Color.FromHex("5A4634").WithAlpha(0);
        builder.Lathe([new(0.07f, 0), new(0.04f, 0.12f), new(0.03f, height)], 6);
    }

    private static void Crown(MeshBuilder builder, Vector3 middle, float radius, string color)
    {
        builder.Color = Color.FromHex(color);
        builder.Sphere(middle, radius, 9);
    }
}
