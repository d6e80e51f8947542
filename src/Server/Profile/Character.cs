using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Profile;

internal sealed class Character
{
    public string Name { get; set; } = "";
    public Gender Gender { get; set; }
    public int Head { get; set; }
    public Dictionary<PlayerStatType, int> Stats { get; set; } = [];

    /// <summary>Metres walked in all.</summary>
    public int Distance { get; set; }
}
