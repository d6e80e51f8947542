namespace MorvaneWorld.Engine;

/// <summary>Angles in degrees, and rotations that <see cref="Rotation"/> lacks.</summary>
public static class Angles
{
    /// <summary>Wraps an angle to the range from 0 up to, but not including, 360.</summary>
    public static float Wrap(float degrees)
    {
        var rest = degrees % 360f;
        if (rest < 0f)
            rest += 360f;
        return rest >= 360f ? 0f : rest;
    }

    /// <summary>The smallest signed difference, from −180 to 180.</summary>
    public static float Difference(float from, float to)
    {
        var way = Wrap(to - from);
        return way > 180f ? way - 360f : way;
    }

    /// <summary>The angle between two directions, from 0 to 180.</summary>
    public static float Between(Vector3 a, Vector3 b) =>
        MathF.Atan2(Vector3.Cross(a, b).Length(), Vector3.Dot(a, b)) / Rotation.Radians;

    /// <summary>The signed angle about an axis between two directions, from −180 to 180.</summary>
    public static float Signed(Vector3 from, Vector3 to, Vector3 axis) =>
        Between(from, to) * (Vector3.Dot(Vector3.Cross(from, to), axis) < 0f ? -1f : 1f);

    /// <summary>The signed angle between two directions on the screen, counter-clockwise.</summary>
    public static float Signed(Vector2 from, Vector2 to) =>
        MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)) / Rotation.Radians;

    /// <summary>The compass direction of a rotation.</summary>
    public static float Yaw(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        return Wrap(MathF.Atan2(forward.X, forward.Z) / Rotation.Radians);
    }

    /// <summary>The horizontal direction for a compass angle.</summary>
    public static Vector3 Direction(float yaw)
    {
        var (sin, cos) = MathF.SinCos(yaw * Rotation.Radians);
        return new Vector3(sin, 0f, cos);
    }

    /// <summary>The smallest rotation from one direction to another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        from = Vector3.Normalize(from);
        to = Vector3.Normalize(to);
        var cosine = Vector3.Dot(from, to);
        if (cosine > -0.99999f)
            return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1f + cosine));
        // For opposite directions, any perpendicular axis works.
        var across = Vector3.Cross(from, MathF.Abs(from.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY);
        return new Quaternion(Vector3.Normalize(across), 0f);
    }
}
