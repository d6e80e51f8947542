namespace MorvaneWorld.World;

/// <summary>Describes a failure to load a part of the map.</summary>
/// <param name="Attempts">Number of attempts so far.</param>
public readonly record struct LoadError(int ErrorCode, int Attempts)
{
    /// <summary>The map data need a newer version of the program.</summary>
    public const int UnsupportedClientVersion = 1;

    public const int Unreadable = 2;
}
