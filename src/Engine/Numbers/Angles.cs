using System.Numerics;

namespace MorvaneWorld.Engine;

/// <summary>Angles in degrees, and rotations that <see cref="Rotation"/> lacks.</summary>
public static class Angles
{
    /// <summary>0 to 360, 360 itself left out.</summary>
    public static float Wrap(float degrees)
    {
        var rest = degrees % 360f;
        if (rest < 0f)
            rest += 360f;
        return rest >= 360f ? 0f : rest;
    }

    /// <summary>The shortest way from one angle to another, -180 to 180.</summary>
    public static float Difference(float from, float to)
    {
        var way = Wrap(to - from);
        return way > 180f ? way - 360f : way;
    }

    /// <summary>Between two directions, 0 to 180.</summary>
    public static float Between(Vector3 a, Vector3 b) =>
        MathF.Atan2(Vector3.Cross(a, b).Length(), Vector3.Dot(a, b)) / Rotation.Radians;

    /// <summary>The turn about an axis that brings one direction to another, -180 to 180.</summary>
    public static float Signed(Vector3 from, Vector3 to, Vector3 axis) =>
        Between(from, to) * (Vector3.Dot(Vector3.Cross(from, to), axis) < 0f ? -1f : 1f);

    /// <summary>Counter-clockwise turn on the screen.</summary>
    public static float Signed(Vector2 from, Vector2 to) =>
        MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)) / Rotation.Radians;

    /// <summary>Compass direction in which a rotation looks.</summary>
    public static float Yaw(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        return Wrap(MathF.Atan2(forward.X, forward.Z) / Rotation.Radians);
    }

    /// <summary>The level direction of a compass angle.</summary>
    public static Vector3 Direction(float yaw)
    {
        var (sin, cos) = MathF.SinCos(yaw * Rotation.Radians);
        return new Vector3(sin, 0f, cos);
    }

    /// <summary>The shortest turn that brings one direction to another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        (from, to) = (Vector3.Normalize(from), Vector3.Normalize(to));
        var cosine = Vector3.Dot(from, to);
        if (cosine > -0.99999f)
            return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1f + cosine));
        // Straight back: any axis across will do.
        var across = Vector3.Cross(from, MathF.Abs(from.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY);
        return new Quaternion(Vector3.Normalize(across), 0f);
    }
}
