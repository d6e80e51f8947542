namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>Smooth random values in 3D space, identical on all systems.</summary>
internal static class Noise
{
    /// <summary>Returns a value from 0 to 1, interpolated between integer coordinates.</summary>
    public static float Smooth(Vector3 point)
    {
        int x = (int)MathF.Floor(point.X), y = (int)MathF.Floor(point.Y), z = (int)MathF.Floor(point.Z);
        var f = point - new Vector3(x, y, z);
        f = f * f * (new Vector3(3) - 2 * f);
        float Row(int dy, int dz) => Lerp(At(x, y + dy, z + dz), At(x + 1, y + dy, z + dz), f.X);
        return Lerp(Lerp(Row(0, 0), Row(1, 0), f.Y), Lerp(Row(0, 1), Row(1, 1), f.Y), f.Z);
    }

    public static float At(int x, int y, int z)
    {
        var bits = (uint)(x * 374761393 + y * 668265263 + z * 2147483647);
        bits = (bits ^ bits >> 13) * 1274126177;
        return (bits ^ bits >> 16) * (1f / uint.MaxValue);
    }

    private static float Lerp(float a, float b, float t) => a + (b - a) * t;
}
