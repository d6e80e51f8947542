namespace MorvaneWorld.World;

/// <summary>Fits a figure on the map between the heading and the panel of the fight preparation.</summary>
/// <param name="Bottom">Upper edge of the panel, as a fraction of the picture's height.</param>
/// <param name="Top">Lower edge of the heading.</param>
public sealed record PreparationFraming(float Bottom, float Top)
{
    private const float MaximumDistance = 1.5f;

    /// <summary>How close the camera may move to a small figure, as a part of the preferred distance.</summary>
    public float MinimumDistance { get; init; } = 1;

    /// <summary>
    /// Moves the camera away from a figure that is too high, or closer to a small one. Returns the camera's position and a point to look at.
    /// </summary>
    /// <param name="offset">Preferred position of the camera, relative to the figure's centre.</param>
    /// <param name="fieldOfView">Vertical, in degrees.</param>
    public (Vector3 Position, Vector3 LookAt) Frame(Bounds figure, Vector3 offset, float fieldOfView)
    {
        var edge = MathF.Tan(float.DegreesToRadians(fieldOfView) / 2);
        var free = (Low: MathF.Atan((2 * Bottom - 1) * edge), High: MathF.Atan((2 * Top - 1) * edge));
        var seen = Seen(figure, offset);
        offset *= Math.Clamp((seen.High - seen.Low) / (free.High - free.Low), MinimumDistance, MaximumDistance);
        seen = Seen(figure, offset);
        var pitch = (seen.Low + seen.High - free.Low - free.High) / 2;
        var position = figure.Center + offset;
        return (position, figure.Center with { Y = position.Y + MathF.Tan(pitch) * offset.Flat().Length() });
    }

    /// <summary>Angles above the horizon at which the camera sees the figure's feet and top.</summary>
    private static (float Low, float High) Seen(Bounds figure, Vector3 offset)
    {
        var towards = Vector3.Normalize(offset.Flat());
        var front = towards * MathF.Min(figure.Extents.X, figure.Extents.Z);
        return (Angle(front - Vector3.UnitY * figure.Extents.Y), Angle(Vector3.UnitY * figure.Extents.Y));

        float Angle(Vector3 point) => MathF.Atan2(point.Y - offset.Y, (point - offset).Flat().Length());
    }
}
