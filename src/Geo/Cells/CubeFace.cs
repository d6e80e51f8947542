namespace MorvaneWorld.Geo;

/// <summary>
/// The projection of the sphere onto the six faces of a cube, each with coordinates from 0 to 1. A quadratic transformation makes cells in
/// the middle and at the corners of a face about equally large.
/// </summary>
internal static class CubeFace
{
    public static int Of(Direction d)
    {
        var x = Math.Abs(d.X);
        var y = Math.Abs(d.Y);
        var z = Math.Abs(d.Z);
        if (x > y)
            return x >= z ? (d.X < 0 ? 3 : 0) : (d.Z < 0 ? 5 : 2);
        return y > z ? (d.Y < 0 ? 4 : 1) : (d.Z < 0 ? 5 : 2);
    }

    /// <summary>The intersection of the direction with the plane of its face; both coordinates are from −1 to 1.</summary>
    public static (double U, double V) Project(int face, Direction d) => face switch
    {
        0 => (d.Y / d.X, d.Z / d.X),
        1 => (-d.X / d.Y, d.Z / d.Y),
        2 => (-d.X / d.Z, -d.Y / d.Z),
        3 => (d.Z / d.X, d.Y / d.X),
        4 => (d.Z / d.Y, -d.X / d.Y),
        _ => (-d.Y / d.Z, -d.X / d.Z),
    };

    /// <summary>The direction to a point of the face's plane. Coordinates beyond ±1 lead to the neighbouring face.</summary>
    public static Direction Unproject(int face, double u, double v) => face switch
    {
        0 => new(1, u, v),
        1 => new(-u, 1, v),
        2 => new(-u, -v, 1),
        3 => new(-1, -v, -u),
        4 => new(v, -1, -u),
        _ => new(v, u, -1),
    };

    public static double Stretch(double u) => u >= 0 ? 0.5 * Math.Sqrt(1 + 3 * u) : 1 - 0.5 * Math.Sqrt(1 - 3 * u);

    public static double Unstretch(double s) => s >= 0.5 ? (4 * s * s - 1) / 3 : (1 - 4 * (1 - s) * (1 - s)) / 3;
}
