namespace MorvaneWorld.Engine;

/// <summary>
/// Running numbers for everything that is told apart by identity. They serve as hash codes too, so two living
/// objects never share one: owners of assets, sounds and effects are keyed by it.
/// </summary>
public static class Identity
{
    private static int last;

    public static int Next() => Interlocked.Increment(ref last);
}
