namespace MorvaneWorld.Combat;

public static class Lob
{
    public const float Gravity = 9.81f;

    /// <summary>
    /// The launch speed at which a body passes through the target. Null when the target lies higher than it is far away,
    /// or above the line of the launch.
    /// </summary>
    /// <param name="elevation">Degrees above the horizon.</param>
    /// <param name="gravity">Metres a second squared, downwards.</param>
    public static float? Speed(Vector3 from, Vector3 target, float elevation, float gravity)
    {
        var (distance, height) = ((target - from).Flat().Length(), target.Y - from.Y);
        var (sin, cos) = MathF.SinCos(elevation * Rotation.Radians);
        var clearance = 2 * (distance * sin - height * cos);
        return distance < height || clearance <= 0 ? null : distance * MathF.Sqrt(gravity / cos / clearance);
    }
}
