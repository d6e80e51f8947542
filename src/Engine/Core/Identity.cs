namespace MorvaneWorld.Engine;

/// <summary>
/// Unique numbers for objects compared by identity. Also used as hash codes, so two live objects never collide: owners of assets, sounds
/// and effects are keyed by them.
/// </summary>
public static class Identity
{
    private static int last;

    public static int Next() => Interlocked.Increment(ref last);
}
