namespace MorvaneWorld.Engine;

/// <summary>
/// The game's one source of chance. Nobody seeds it anew while it runs; what must come out the same each time has a
/// generator of its own. A test puts one with a seed, or with numbers of its choice, into <see cref="Host.Chance"/>.
/// </summary>
public class Chance(int? seed = null)
{
    private readonly Random random = seed is { } known ? new Random(known) : new Random();

    /// <summary>0 to 1.</summary>
    public virtual float Next() => random.NextSingle();

    /// <summary>Both ends included.</summary>
    public float Range(float from, float to) => float.Lerp(from, to, Next());

    /// <summary>The upper end left out; the lower one when there is nothing between.</summary>
    public int Range(int from, int to) => to <= from ? from : (int)Math.Min(from + (long)((to - (long)from) * (double)Next()), to - 1L);

    /// <summary>True in this part of all cases, 0 to 1.</summary>
    public bool Happens(float chance) => Next() < chance;

    public T Pick<T>(IReadOnlyList<T> from) => from[Range(0, from.Count)];
}
