namespace MorvaneWorld.Server.Profile;

internal sealed class Character
{
    public string Name { get; set; } = "";
    public Gender Gender { get; set; }
    public int Head { get; set; }
    public Dictionary<PlayerStatType, int> Stats { get; set; } = [];

    /// <summary>Total distance walked, in metres.</summary>
    public int Distance { get; set; }

    /// <summary>Time up to which the speed limit for reported distances is used up. See <see cref="Map.WalkLimit"/>.</summary>
    public int WalkedUntil { get; set; }

    /// <summary>Names are sent to other players, so the server checks them by the rules of character creation.</summary>
    public static bool IsValidName(string name) => name.Length is >= 3 and <= 13 && name.All(char.IsAsciiLetterOrDigit);
}
