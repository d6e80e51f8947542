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

    /// <summary>The time up to which reported distances have used up the speed limit.</summary>
    public int WalkedUntil { get; set; }

    /// <summary>Other players receive the name, so it is held to what character creation allows.</summary>
    public static bool IsValidName(string name) => name.Length is >= 3 and <= 13 && name.All(char.IsAsciiLetterOrDigit);
}
