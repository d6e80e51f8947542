namespace MorvaneWorld.Protocol;

/// <summary>
/// Game and server connect only if they have the same version. docs/backend.md says when to raise it.
/// </summary>
public static class GameVersion
{
    /// <summary>Those up to 40 may have been released. All changes until the next release share one number.</summary>
    public const int Current = 41;

    /// <summary>The first version whose requests are laid out as today. A game that was updated still sends those it has saved since then.</summary>
    public const int OldestReadable = 37;
}
