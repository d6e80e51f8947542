namespace MorvaneWorld.World;

/// <summary>A part of the map could not be loaded.</summary>
/// <param name="Attempts">How often it has been tried.</param>
public readonly record struct LoadError(int ErrorCode, int Attempts)
{
    /// <summary>The map is newer than this program can read.</summary>
    public const int UnsupportedClientVersion = 1;

    public const int Unreadable = 2;
}
