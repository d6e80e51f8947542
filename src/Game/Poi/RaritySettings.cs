namespace MorvaneWorld.Poi;

/// <summary>How a rarity is called and shown.</summary>
public sealed record RaritySettings
{
    public required string Slug { get; init; }

    /// <summary>Key of its name.</summary>
    public required string Name { get; init; }

    /// <summary>Of the ring around its plates in senses mode.</summary>
    public Color Color { get; init; } = Color.White;

    public Sprite? BestiaryTierIcon { get; init; }

    public Sprite? TierIcon { get; init; }

    public Sprite? NestIcon { get; init; }

    public Sprite? TierFillSprite { get; init; }

    public Sprite? NoThrophyIcon { get; init; }
}

/// <summary>Where the rarities of monsters are found.</summary>
public static class MonsterRaritySettings
{
    public const string COMMON = "assets/_bundledassets/characters/rarities/common.asset";
    public const string RARE = "assets/_bundledassets/characters/rarities/rare.asset";
    public const string LEGENDARY = "assets/_bundledassets/characters/rarities/legendary.asset";

    /// <summary>Known to the catalogue; no monster has it.</summary>
    public const string UNCOMMON = "assets/_bundledassets/characters/rarities/uncommon.asset";

    /// <param name="rarityLevel">From 1 to 3.</param>
    public static string GetAddress(int rarityLevel) => new[] { COMMON, RARE, LEGENDARY }[rarityLevel - 1];
}
