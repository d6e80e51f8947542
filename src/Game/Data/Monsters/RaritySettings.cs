namespace MorvaneWorld.Data;

/// <summary>Name and display settings of a rarity.</summary>
public sealed record RaritySettings
{
    public required string Slug { get; init; }

    /// <summary>Text key of the name.</summary>
    public required string Name { get; init; }

    /// <summary>Colour of the ring around plates in senses mode.</summary>
    public Color Color { get; init; } = Color.White;

    public Sprite? BestiaryTierIcon { get; init; }

    public Sprite? TierIcon { get; init; }

    public Sprite? NestIcon { get; init; }

    public Sprite? TierFillSprite { get; init; }

    public Sprite? NoThrophyIcon { get; init; }
}

/// <summary>The rarity of a monster in the catalogue, minus 1.</summary>
public enum MonsterRarityIndex
{
    Common = 0,
    Rare = 1,
    Legendary = 2,
}

/// <summary>Addresses of the monsters' rarity settings.</summary>
public static class MonsterRaritySettings
{
    public const string COMMON = "assets/_bundledassets/characters/rarities/common.asset";
    public const string RARE = "assets/_bundledassets/characters/rarities/rare.asset";
    public const string LEGENDARY = "assets/_bundledassets/characters/rarities/legendary.asset";

    /// <summary>Defined in the catalogue, but not used by any monster.</summary>
    public const string UNCOMMON = "assets/_bundledassets/characters/rarities/uncommon.asset";

    /// <param name="rarityLevel">From 1 to 3.</param>
    public static string GetAddress(int rarityLevel) => new[] { COMMON, RARE, LEGENDARY }[rarityLevel - 1];
}
