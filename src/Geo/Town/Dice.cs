namespace MorvaneWorld.Geo;

/// <summary>A deterministic random number generator: the same seed always gives the same sequence.</summary>
public struct Dice(ulong start)
{
    private ulong state = Mix(start);

    public static ulong Mix(ulong value)
    {
        value += 0x9E3779B97F4A7C15;
        value = (value ^ value >> 30) * 0xBF58476D1CE4E5B9;
        value = (value ^ value >> 27) * 0x94D049BB133111EB;
        return value ^ value >> 31;
    }

    public ulong Next() => state = Mix(state);

    /// <summary>A number from 0 up to, but not including, 1.</summary>
    public float Unit() => (Next() >> 40) * (1f / (1 << 24));

    public float Between(float low, float high) => low + (high - low) * Unit();

    public float Between((float Low, float High) range) => Between(range.Low, range.High);

    public int Below(int count) => (int)(Unit() * count);

    public bool Chance(float share) => Unit() < share;

    /// <summary>A random direction in the plane.</summary>
    public Vector2 Heading()
    {
        var (sin, cos) = MathF.SinCos(Between(0, MathF.Tau));
        return new(cos, sin);
    }
}
