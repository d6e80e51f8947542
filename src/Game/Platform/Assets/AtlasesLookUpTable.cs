/*
 * Maps a sprite's name to the address of the atlas that holds it, by trying a table of prefixes in
 * order. AddressablesAtlasedSpriteLink puts the result before the sprite's name in brackets to
 * form the address it loads. A new kind of sprite needs a row in the table unless it belongs in
 * the static atlas.
 */
namespace MorvaneWorld.Platform;

/// <summary>Finds the atlas of a sprite by the prefix of its name.</summary>
public static class AtlasesLookUpTable
{
    public const string Skills = "assets/_bundledassets/ui/skills_atlas.spriteatlas";
    public const string Alchemy = "assets/_bundledassets/ui/alchemy_atlas.spriteatlas";
    public const string Map = "assets/_bundledassets/ui/panels/map/map.spriteatlas";
    public const string Footprints = "assets/_bundledassets/characters/footprints/footprints_atlas.spriteatlas";
    public const string Static = "assets/_bundledassets/ui/static_atlas.spriteatlas";
    public const string Miscellaneous = "assets/_bundledassets/ui/miscellaneous_atlas.spriteatlas";
    public const string Shop = "assets/_bundledassets/ui/shop_atlas.spriteatlas";
    public const string Character = "assets/_bundledassets/ui/character_atlas.spriteatlas";

    /// <summary>
    /// The first match wins, but no prefix here begins with another, so the order of rows does not
    /// matter. The closing underscore helps to keep it so: "icon_station_forge" does not match
    /// "icon_stat_", because its tenth character is "i", and it goes on to the alchemy row.
    /// </summary>
    private static readonly (string Beginning, string Atlas)[] Kinds =
    [
        ("icon_skill_", Skills), ("icon_unlock_", Skills), ("icon_stat_", Skills), ("icon_rank_", Skills),
        ("icon_recipe_", Alchemy), ("icon_pack_", Alchemy), ("icon_consumable_", Alchemy), ("icon_ingredient_", Alchemy),
        ("icon_scroll_", Alchemy), ("icon_oil_", Alchemy), ("icon_lure_", Alchemy), ("icon_potion_", Alchemy),
        ("icon_bomb_", Alchemy), ("icon_senses_", Alchemy), ("icon_station_", Alchemy),
        ("icon_quest_", Static),
        ("icon_trophy_", Miscellaneous), ("icon_head_", Miscellaneous), ("icon_damage_", Miscellaneous), ("icon_herb_", Miscellaneous),
        ("icon_bundle_", Shop), ("icon_currency_", Shop),
        ("icon_sword_", Character), ("icon_armor_", Character),
        ("footprint_", Footprints),
        ("modifier_", Map), ("menu_", Map), ("buff_", Map), ("objective_", Map), ("compass_", Map), ("curse_", Map),
    ];

    /// <summary>The address of the atlas. Sprites with an unknown prefix are in the default atlas.</summary>
    public static string GetAtlasAssetAddress(string spriteName)
    {
        foreach (var (beginning, atlas) in Kinds)
        {
            // The comparison is exact, so a name in another case falls through to the default.
            if (spriteName.StartsWith(beginning, StringComparison.Ordinal))
                return atlas;
        }

        return Static;
    }
}
