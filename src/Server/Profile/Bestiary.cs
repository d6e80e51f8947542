namespace MorvaneWorld.Server.Profile;

internal sealed class Bestiary
{
    /// <summary>By monster kind.</summary>
    public Dictionary<int, int> Kills { get; set; } = [];

    /// <summary>The last tier of knowledge that was paid, by monster kind.</summary>
    public Dictionary<int, int> ClaimedTiers { get; set; } = [];

    /// <summary>Trophy to the time at which it was obtained.</summary>
    public Dictionary<int, int> Trophies { get; set; } = [];
}
