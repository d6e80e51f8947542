namespace MorvaneWorld.Engine.Cameras;

/// <summary>Rotational noise that makes a camera look hand-held.</summary>
/// <param name="Degrees">Maximum rotation about each axis.</param>
/// <param name="Frequency">Frequency of the noise in hertz. A finer noise is added on top.</param>
public sealed record NoiseProfile(Vector3 Degrees, float Frequency)
{
    public Quaternion At(double time) => Rotation.Euler(
        Degrees * new Vector3(Wave(time, 0.11), Wave(time, 7.3), Wave(time, 31.7)));

    private float Wave(double time, double offset)
    {
        var t = time * Frequency + offset;
        return Drift(t) * 0.7f + Drift(t * 2.7 + 100.0) * 0.3f;
    }

    /// <summary>One-dimensional value noise.</summary>
    private static float Drift(double t)
    {
        var whole = Math.Floor(t);
        var part = (float)(t - whole);
        return float.Lerp(Height((long)whole), Height((long)whole + 1), part * part * (3f - 2f * part));
    }

    private static float Height(long at)
    {
        var bits = (ulong)at * 0x9E3779B97F4A7C15UL;
        bits = (bits ^ bits >> 32) * 0xD6E8FEB86659FD93UL;
        return (bits >> 40) / (float)(1 << 23) - 1f;
    }
}
