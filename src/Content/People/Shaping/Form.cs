namespace MorvaneWorld.Content.People;

/// <summary>A horizontal cross-section of a form: height, three radii, bone and centre.</summary>
internal readonly record struct Ring(float Y, float Side, float Front, float Back, string Bone, float Z = 0, float X = 0);

/// <summary>A bulge on the front of a form, such as a nose or a belly. Mirrored unless X is 0.</summary>
internal readonly record struct Bulge(float X, float Y, float ReachX, float ReachY, float Push);

/// <summary>Waves around a form. They are deepest at one height, and fade out over a distance.</summary>
internal readonly record struct Folds(int Count, float Depth, float Y, float Reach, float Slant = 0);

/// <summary>A point on a form.</summary>
internal readonly record struct Spot(Vector3 Position, Vector3 Normal, BoneWeight Weight)
{
    public Vector3 Lifted(float lift) => Position + Normal * lift;
}

/// <summary>
/// An invisible body part on which skin, hair and clothes are placed, so that all layers are deformed equally. Lengths are in millimetres;
/// angles are in degrees, 0 in front and 90 at the right.
/// </summary>
internal sealed class Form
{
    private readonly Ring[] rings;
    private readonly BoneWeight[] weights;
    private readonly Spline side, front, back, x, z;

    public Form(params Ring[] slices)
    {
        rings = [.. slices.OrderBy(ring => ring.Y)];
        weights = [.. rings.Select(ring => HumanSkeleton.Weight(ring.Bone))];
        side = Fit(ring => ring.Side * ring.Side);
        front = Fit(ring => ring.Front * ring.Front);
        back = Fit(ring => ring.Back * ring.Back);
        x = Fit(ring => ring.X);
        z = Fit(ring => ring.Z);

        Spline Fit(Func<Ring, float> value) => new([.. rings.Select(ring => ring.Y)], [.. rings.Select(value)]);
    }

    /// <summary>2 creates ellipses. Higher values are closer to rectangles.</summary>
    public float Squareness { get; init; } = 2.3f;

    /// <summary>Whether this is the right arm or leg. Everything placed on it is mirrored to the left.</summary>
    public bool IsPaired { get; init; }

    public Bulge[] Swells { get; init; } = [];

    public Folds[] Folds { get; init; } = [];

    /// <summary>Overrides bone weights that do not only depend on the ring: skirts follow the thighs, chins the jaw.</summary>
    public Func<Vector3, BoneWeight, BoneWeight>? Rebind { get; init; }

    public float Top => rings[^1].Y;

    public float Bottom => rings[0].Y;

    public float RadiusAt(float y) => (Root(side, y) * 2 + Root(front, y) + Root(back, y)) / 4;

    public Vector3 Point(float angle, float y)
    {
        var radians = angle * Rotation.Radians;
        var (sin, cos) = MathF.SinCos(radians);
        var scale = 1 / Norm(sin, cos);
        var offset = new Vector3(Root(side, y) * sin * scale, 0, Root(cos > 0 ? front : back, y) * cos * scale);
        foreach (var folds in Folds)
        {
            var wave = MathF.Sin(radians * folds.Count + 1.3f * MathF.Sin(radians * 2 + 1) + y * folds.Slant);
            offset += new Vector3(sin, 0, cos) * (wave * folds.Depth * Bell((y - folds.Y) / folds.Reach));
        }

        if (cos > 0)
            foreach (var swell in Swells)
            {
                var across = Bell((offset.X - swell.X) / swell.ReachX) + (swell.X == 0 ? 0 : Bell((offset.X + swell.X) / swell.ReachX));
                offset.Z += swell.Push * across * Bell((y - swell.Y) / swell.ReachY) * MathF.Min(1, cos * 2);
            }

        return offset + new Vector3(x.At(y), y, z.At(y));
    }

    public Spot At(float angle, float y)
    {
        y = Math.Clamp(y, Bottom + 0.02f, Top - 0.02f);
        var step = MathF.Min(1, MathF.Min(y - Bottom, Top - y) * 0.8f);
        var around = Point(angle + 0.7f, y) - Point(angle - 0.7f, y);
        var upwards = Point(angle, y + step) - Point(angle, y - step);
        var position = Point(angle, y);
        var above = 1;
        while (rings[above].Y < y)
            above++;
        var weight = HumanSkeleton.Mix(weights[above - 1], weights[above], Smooth.Part(rings[above - 1].Y, rings[above].Y, y));
        return new(position, Vector3.Normalize(Vector3.Cross(around, upwards)), Rebind?.Invoke(position, weight) ?? weight);
    }

    /// <summary>Returns the surface point below a point near the surface. Also works at the top, where angles are discontinuous.</summary>
    public Spot Project(Vector3 point)
    {
        const float dome = 110;
        var originY = Math.Clamp(point.Y, Bottom + 1, MathF.Max(Bottom + 1, Top - dome));
        var origin = new Vector3(x.At(originY), originY, z.At(originY));
        var inside = origin;
        var outside = origin + (point - origin) * 3;
        for (var i = 0; i < 16; i++)
        {
            var middle = (inside + outside) / 2;
            var unit = OnUnitRing(middle);
            if (middle.Y < Top && middle.Y > Bottom && Norm(unit.X, unit.Y) < 1)
                inside = middle;
            else
                outside = middle;
        }

        var found = OnUnitRing(inside);
        return At(MathF.Atan2(found.X, found.Y) / Rotation.Radians, inside.Y);
    }

    private Vector2 OnUnitRing(Vector3 point)
    {
        var forward = point.Z - z.At(point.Y);
        return new((point.X - x.At(point.Y)) / Root(side, point.Y), forward / Root(forward > 0 ? front : back, point.Y));
    }

    private float Norm(float a, float b) =>
        MathF.Pow(MathF.Pow(MathF.Abs(a), Squareness) + MathF.Pow(MathF.Abs(b), Squareness), 1 / Squareness);

    private static float Root(Spline squared, float y) => MathF.Sqrt(MathF.Max(squared.At(y), 1e-4f));

    private static float Bell(float distance) => MathF.Exp(-distance * distance);
}
