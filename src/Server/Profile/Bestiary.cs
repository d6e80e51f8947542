namespace MorvaneWorld.Server.Profile;

internal sealed class Bestiary
{
    /// <summary>Kills by monster kind. A kind that the player has met but never killed has 0.</summary>
    public Dictionary<int, int> Kills { get; set; } = [];

    /// <summary>The last tier of knowledge whose reward was claimed, by monster kind.</summary>
    public Dictionary<int, int> ClaimedTiers { get; set; } = [];

    /// <summary>Time at which each trophy was won.</summary>
    public Dictionary<int, int> Trophies { get; set; } = [];

    /// <summary>Adds kills of a monster kind.</summary>
    /// <param name="kills">0 for a monster that was only encountered, as in a lost fight.</param>
    public void Add(int monster, int kills) => Kills[monster] = Kills.GetValueOrDefault(monster) + kills;
}
