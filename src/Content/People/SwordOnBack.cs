namespace MorvaneWorld.Content.People;

/// <summary>The pose of a sheathed sword relative to the chest. The grip is above the right shoulder, the tip at the left hip.</summary>
internal static class SwordOnBack
{
    /// <summary>The position for a person without clothes.</summary>
    public static readonly Vector3 Position = new(0.19f, 0.30f, -0.15f);

    /// <summary>The tip is tilted towards the body, because the back recedes below the shoulder blades.</summary>
    public static readonly Quaternion Turn = Rotation.Euler(-3, 0, 180 - 32);

    /// <summary>Half the thickness of a scabbard and its outline.</summary>
    private const float Clearance = 0.024f;

    private static readonly Vector3 Chest = HumanSkeleton.Body.Bones[HumanSkeleton.Body.IndexOf("chest")].Head;

    /// <summary>Returns the position at which the scabbard touches the clothes. Slow. Can be called on any thread.</summary>
    public static Vector3 Over(Mesh clothes)
    {
        var deepest = float.MaxValue;
        for (var along = 0.15f; along < 0.9f; along += 0.05f)
            foreach (var across in (ReadOnlySpan<float>)[-0.04f, 0, 0.04f])
            {
                var point = Vector3.Transform(new(across, along, 0), Turn);
                if (BackOf(clothes, Chest + Position + point) is { } back)
                    deepest = MathF.Min(deepest, back - Chest.Z - point.Z - Clearance);
            }

        return Position with { Z = deepest < float.MaxValue ? deepest : Position.Z };
    }

    /// <summary>Returns the rearmost z of the mesh at the point's x and y. Null if there is none.</summary>
    private static float? BackOf(Mesh mesh, Vector3 point)
    {
        float? back = null;
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var a = mesh.Vertices[mesh.Indices[i]].Position;
            var b = mesh.Vertices[mesh.Indices[i + 1]].Position - a;
            var c = mesh.Vertices[mesh.Indices[i + 2]].Position - a;
            var p = point - a;
            var area = b.X * c.Y - c.X * b.Y;
            var u = (p.X * c.Y - c.X * p.Y) / area;
            var v = (b.X * p.Y - p.X * b.Y) / area;
            if (u >= 0 && v >= 0 && u + v <= 1)
                back = MathF.Min(back ?? float.MaxValue, a.Z + u * b.Z + v * c.Z);
        }

        return back;
    }
}
