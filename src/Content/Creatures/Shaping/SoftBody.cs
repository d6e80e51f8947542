namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>
/// The soft parts of a body as a signed distance field: negative inside, positive outside. Parts are blended by a smooth minimum.
/// </summary>
internal sealed class SoftBody
{
    /// <summary>A part with precalculated values for fast evaluation.</summary>
    public struct SoftPart
    {
        public Vector3 Start, Along, Squash, Stretch, Color;
        public float PerLength2, From, To, Blend, Roughness, Hair, Scale;
        public int Bone;
        public bool IsHollow;

        public readonly float Distance(Vector3 point)
        {
            var way = (point - Start) * Stretch;
            var at = Math.Clamp(Vector3.Dot(way, Along) * PerLength2, 0, 1);
            return ((way - Along * at).Length() - (From + (To - From) * at)) * Scale;
        }
    }

    public SoftPart[] Parts { get; }

    /// <summary>Depth of the skin's wrinkles, in metres.</summary>
    public float Roughness { get; init; }

    public SoftBody(IEnumerable<(Part Part, int Bone)> parts) => Parts =
    [
        .. parts.Select(entry =>
        {
            var part = entry.Part;
            var along = (part.Tail - part.Head) / part.Squash;
            return new SoftPart
            {
                Start = part.Head,
                Along = along,
                PerLength2 = along.LengthSquared() < 1e-9f ? 0 : 1 / along.LengthSquared(),
                Squash = part.Squash,
                Stretch = Vector3.One / part.Squash,
                // Corrects the distance for flattened parts, which would be too large near their thin side.
                Scale = 0.5f + 0.5f * Math.Min(1, Math.Min(part.Squash.X, Math.Min(part.Squash.Y, part.Squash.Z))),
                From = part.From,
                To = part.To,
                Blend = part.Blend,
                Color = new(part.Color.R, part.Color.G, part.Color.B),
                Roughness = part.Roughness,
                Hair = part.Hair,
                Bone = entry.Bone,
                IsHollow = part.Kind == PartKind.Hollow,
            };
        }),
    ];

    public float Distance(Vector3 point, ReadOnlySpan<SoftPart> parts)
    {
        var body = 1e3f;
        foreach (ref readonly var part in parts)
        {
            var distance = part.Distance(point);
            body = part.IsHollow ? -SmoothMin(-body, distance, part.Blend) : SmoothMin(body, distance, part.Blend);
        }

        if (Roughness > 0 && body < 0.1f)
            body += Roughness * (Noise.Smooth(point * 13) + 0.5f * Noise.Smooth(point * 29) - 0.75f);
        return body;
    }

    /// <summary>Returns the parts near a point of the skin. Others do not affect the result.</summary>
    public ReadOnlySpan<SoftPart> Near(Vector3 point, float reach, SoftPart[] room)
    {
        var count = 0;
        foreach (ref readonly var part in Parts.AsSpan())
            if (part.Distance(point) < reach + part.Blend)
                room[count++] = part;
        return room.AsSpan(0, count);
    }

    /// <summary>Returns the direction away from the body.</summary>
    public Vector3 Outward(Vector3 point, float step, ReadOnlySpan<SoftPart> parts)
    {
        var way = new Vector3(
            Distance(point + new Vector3(step, 0, 0), parts) - Distance(point - new Vector3(step, 0, 0), parts),
            Distance(point + new Vector3(0, step, 0), parts) - Distance(point - new Vector3(0, step, 0), parts),
            Distance(point + new Vector3(0, 0, step), parts) - Distance(point - new Vector3(0, 0, step), parts));
        return way.LengthSquared() < 1e-14f ? Vector3.UnitY : Vector3.Normalize(way);
    }

    /// <summary>Returns the nearest point on the skin.</summary>
    public Vector3 Onto(Vector3 point, float step)
    {
        for (var round = 0; round < 5; round++)
            point -= Outward(point, step * 0.5f, Parts) * Distance(point, Parts) * 0.8f;
        return point;
    }

    public (Vector3 Min, Vector3 Max) Bounds()
    {
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (ref readonly var part in Parts.AsSpan())
        {
            if (part.IsHollow)
                continue;
            var radius = Math.Max(part.From, part.To) * part.Squash + new Vector3(part.Blend * 0.3f + Roughness);
            var end = part.Start + part.Along * part.Squash;
            min = Vector3.Min(min, Vector3.Min(part.Start, end) - radius);
            max = Vector3.Max(max, Vector3.Max(part.Start, end) + radius);
        }

        return (min, max);
    }

    /// <summary>Returns the smaller of two distances, with a smooth transition where they are similar.</summary>
    private static float SmoothMin(float a, float b, float width)
    {
        var near = Math.Max(width - MathF.Abs(a - b), 0) / width;
        return Math.Min(a, b) - near * near * width * 0.25f;
    }
}
