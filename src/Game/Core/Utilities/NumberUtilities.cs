namespace MorvaneWorld.Core;

public static class NumberUtilities
{
    /// <summary>The non-negative remainder, also for negative numbers.</summary>
    public static int Modulo(this int x, int m) => m == 0 ? x : ((x % m) + m) % m;

    public static float Modulo(this float x, float m) => ((x % m) + m) % m;

    public static bool GetRandomBool(Chance chance) => chance.Happens(0.5f);

    /// <summary>The time until a moment. Negative if it has passed.</summary>
    public static TimeSpan FromUnix(long unixTime, DateTimeOffset now) => DateTimeOffset.FromUnixTimeSeconds(unixTime) - now;
}

/// <summary>Operations on bit masks.</summary>
public static class BitwiseUtilities
{
    public static bool Contains(int one, int two) => (two & ~one) == 0;

    public static bool Overlaps(int one, int two) => (one & two) != 0;
}
