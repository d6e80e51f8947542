namespace MorvaneWorld.Combat;

public static class Ballistics
{
    public const float Gravity = 9.81f;

    /// <summary>
    /// Returns the launch speed of a ballistic trajectory through the target, or null when the target cannot be reached at this elevation.
    /// </summary>
    /// <param name="elevation">Degrees above the horizon.</param>
    /// <param name="gravity">Downward acceleration in metres per second squared.</param>
    public static float? LaunchSpeed(Vector3 from, Vector3 target, float elevation, float gravity)
    {
        var distance = (target - from).Flat().Length();
        var height = target.Y - from.Y;
        var (sin, cos) = MathF.SinCos(elevation * Rotation.Radians);
        var clearance = 2 * (distance * sin - height * cos);
        return distance < height || clearance <= 0 ? null : distance * MathF.Sqrt(gravity / cos / clearance);
    }
}
