/*
 * Fills an AssetTable with the pictures and settings that records look up by address. AddTo is the
 * entry point: it registers icon atlases, then rarities, difficulties, player modifiers and
 * monster settings, mostly as functions that supply the asset. The slugs in the static arrays
 * determine names, icons and colours, so a changed slug affects all of these.
 */
using MorvaneWorld.Content.Hud;
using MorvaneWorld.Content.World;
using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Data;

/// <summary>Assets that catalogue records refer to by address: pictures, and settings of monsters and fights.</summary>
public static class CatalogueAssets
{
    private static readonly string[] Atlases =
    [
        AtlasesLookUpTable.Skills, AtlasesLookUpTable.Alchemy, AtlasesLookUpTable.Map, AtlasesLookUpTable.Footprints,
        AtlasesLookUpTable.Static, AtlasesLookUpTable.Miscellaneous, AtlasesLookUpTable.Shop, AtlasesLookUpTable.Character,
    ];

    private static readonly (string Address, string Slug)[] Rarities =
    [
        (MonsterRaritySettings.COMMON, "common"), (MonsterRaritySettings.RARE, "rare"),
        (MonsterRaritySettings.LEGENDARY, "legendary"), (MonsterRaritySettings.UNCOMMON, "uncommon"),
    ];

    /// <summary>
    /// The order matters: the last entry is the one that AddTo marks as epic.
    /// </summary>
    private static readonly string[] Difficulties = ["easy", "normal", "hard", "expert", "master"];

    /// <summary>
    /// Builds a new object on each call. Slugs other than rare and legendary, so also common and
    /// uncommon, get the moss colour.
    /// </summary>
    public static RaritySettings Rarity(string slug) => new()
    {
        Slug = slug,
        Name = "MONSTERS/RARITY/" + slug.ToUpperInvariant(),
        Color = slug switch { "rare" => Palette.Frost, "legendary" => Palette.Gold, _ => Palette.Moss },
        BestiaryTierIcon = IconBook.Find(slug),
        TierIcon = IconBook.Find(slug),
        NestIcon = IconBook.Find(slug),
        NoThrophyIcon = IconBook.Find("trophy_none"),
    };

    public static void AddTo(AssetTable table)
    {
        foreach (var atlas in Atlases)
            table.AddParts(atlas, IconBook.Find);
        foreach (var (address, slug) in Rarities)
            table.Add(address, () => Rarity(slug));
        foreach (var slug in Difficulties)
        {
            // The slug gives the address, name, icon and gradient: "hard" becomes
            // MONSTERS/DIFFICULTY/HARD and icon_difficulty_hard.
            table.Add(AssetsPaths.GetPathForDifficulty(slug), () => new DifficultySettings
            {
                Name = "MONSTERS/DIFFICULTY/" + slug.ToUpperInvariant(),
                IconPath = "icon_difficulty_" + slug,
                GradientName = slug,
                IsEpic = slug == Difficulties[^1],
            });
        }

        table.Add(PlayerModifiersSettings.Address, PlayerModifiersLook.Settings);
        table.Explain("_settings.asset", "MonsterBook lacks a monster");
        // Unlike rarities and difficulties, these functions return the object that MonsterBook
        // already holds, so changes to it are seen by all its users.
        foreach (var (slug, settings) in MonsterBook.Settings)
            table.Add(AssetsPaths.GetMonsterSettingsPath(slug), () => settings);
    }
}
