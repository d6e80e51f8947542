namespace MorvaneWorld.Content.Scenery;

/// <summary>Builds things that consist of many leaves: each a small triangle, lit like the round form they make together.</summary>
internal static class LeafMesh
{
    /// <summary>A cloud of leaves on an ellipsoid; lighter above, darker inside and below.</summary>
    public static void AddCrown(MeshBuilder builder, Random chance, Vector3 middle, Vector3 size, int leaves, float leaf, Color low, Color high)
    {
        for (var i = 0; i < leaves; i++)
        {
            // Evenly over the ball, as seeds sit in a sunflower.
            var up = 1 - 2 * (i + 0.5f) / leaves;
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var ring = MathF.Sqrt(1 - up * up);
            var outward = new Vector3(cos * ring, up, sin * ring);
            var depth = 0.78f + 0.3f * chance.NextSingle();
            var at = middle + outward * size * depth;
            var normal = Vector3.Normalize(outward / size);
            var side = Vector3.Normalize(Vector3.Cross(normal, new Vector3(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f)));
            var down = Vector3.Normalize(Vector3.Cross(side, normal) + normal * (0.5f * chance.NextSingle()) - Vector3.UnitY * 0.4f);
            var length = leaf * (0.7f + 0.6f * chance.NextSingle());
            builder.Color = Color.Lerp(low, high, up * 0.4f + 0.35f + 0.45f * chance.NextSingle()) * (0.7f + 0.3f * depth);
            AddLeaf(builder, at, side, down, normal, length);
        }
    }

    /// <summary>A pointed leaf, seen from both sides.</summary>
    public static void AddLeaf(MeshBuilder builder, Vector3 root, Vector3 side, Vector3 along, Vector3 normal, float length, float width = 0.42f)
    {
        var a = builder.Add(root - side * length * 0.08f, normal);
        var b = builder.Add(root + along * length * 0.45f - side * length * width, normal);
        var c = builder.Add(root + along * length, normal);
        var d = builder.Add(root + along * length * 0.45f + side * length * width, normal);
        builder.Triangle(a, b, c);
        builder.Triangle(a, c, d);
    }
}
