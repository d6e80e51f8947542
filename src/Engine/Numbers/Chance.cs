namespace MorvaneWorld.Engine;

/// <summary>
/// The random number generator of a running game. It is never reseeded; code that needs reproducible results uses a generator of its own.
/// Tests set <see cref="Host.Chance"/> to a seeded one or to fixed numbers.
/// </summary>
public class Chance(int? seed = null)
{
    private readonly Random random = seed is { } known ? new Random(known) : new Random();

    /// <summary>0 to 1.</summary>
    public virtual float Next() => random.NextSingle();

    /// <summary>Both bounds are inclusive.</summary>
    public float Range(float from, float to) => float.Lerp(from, to, Next());

    /// <summary>The upper bound is exclusive. Returns the lower bound if the range is empty.</summary>
    public int Range(int from, int to) => to <= from ? from : (int)Math.Min(from + (long)((to - (long)from) * (double)Next()), to - 1L);

    /// <summary>True with this probability, from 0 to 1.</summary>
    public bool Happens(float chance) => Next() < chance;

    public T Pick<T>(IReadOnlyList<T> from) => from[Range(0, from.Count)];
}
