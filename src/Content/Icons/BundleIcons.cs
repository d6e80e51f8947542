/*
 * Draws a shop bundle as a heap of other icons, each fitted into its own square of the field.
 * TryDraw looks the offer up in a fixed table and paints the entries in the listed order, so a
 * later one covers an earlier one. The caller passes in painterOf, which turns an icon name into
 * its drawing, so nothing here knows how names are resolved.
 */
namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of the shop's bundles, composed of other icons from back to front.</summary>
internal static class BundleIcons
{
    private const string Gem = "currency_hard", Coin = "currency_soft", Chest = "pack_hunters_crate_open";

    /// <summary>By offer id; position and size within the icon's field of 100.</summary>
    private static readonly Dictionary<string, (string Icon, float X, float Y, float Size)[]> Heaps = new()
    {
        ["1"] = [("sword_butchers_bill", 14, -2, 86), ("potion_second_wind", -2, 40, 56), ("coins", 48, 52, 50)],
        ["2"] = [(Gem, 14, 30, 46), (Gem, 42, 42, 46)],
        ["6"] = [(Coin, 12, 26, 50), (Coin, 40, 40, 50)],
        ["7"] = [("coins", 4, 4, 92)],
        ["8"] = [(Chest, 8, 0, 84), (Coin, 32, 14, 36), ("coins", -4, 52, 48), ("coins", 54, 52, 48)],
        ["21"] = Trio("oil_undertakers_grease", "oil_scale_rot", "oil_bridge_toll"),
        ["50"] = Trio("ingredient_frostbell", "ingredient_emberroot", "potion_second_wind"),
        ["51"] = Trio("scroll_dinner_bell", "lure_crying_doll", "bomb_saints_sneeze"),
        ["52"] = [("sword_tax_season", 14, -2, 86), ("oil_undertakers_grease", -2, 40, 56), ("oil_scale_rot", 48, 46, 52)],
        ["55"] = Trio("potion_stonebark_draught", "potion_stonebark_draught", "bomb_saints_sneeze"),
        ["56"] = Trio("bomb_doorstopper", "bomb_doorstopper", "potion_short_temper"),
        ["57"] = Trio("potion_owl_tea", "oil_leash_oil", "potion_gutterwater"),
        ["58"] = Trio("potion_owl_tea", "oil_salted_regret", "lure_honeyed_lie"),
        ["59"] = [("bomb_tar_pot", -2, 10, 66), ("potion_second_wind", 36, 30, 66)],
        ["60"] = Trio("potion_scholars_ruin", "potion_clockwork_nerves", "potion_ox_gruel"),
        ["61"] = Trio("bomb_saints_sneeze", "bomb_saints_sneeze", "potion_second_wind"),
        ["62"] = Trio("scroll_black_letter", "consumable_night_schoolbook", "bomb_nothing_in_particular"),
        ["63"] = [(Gem, 8, 8, 30), (Gem, 44, 2, 30), (Gem, 26, 34, 34), (Gem, 2, 62, 30), (Gem, 56, 52, 32)],
        ["76"] = [("bag", 2, 2, 90), ("plus", 58, 56, 40)],
    };

    /// <summary>Returns false for a bundle that is not listed.</summary>
    public static bool TryDraw(IconPen pen, string offerId, Func<string, Action<IconPen>?> painterOf)
    {
        if (!Heaps.TryGetValue(offerId, out var heap))
            return false;
        // A name for which painterOf returns null leaves its place empty, and the result is still
        // true.
        foreach (var (icon, x, y, size) in heap)
            pen.Within(x, y, size, () => painterOf(icon)?.Invoke(pen));
        return true;
    }

    /// <summary>
    /// Left spans -4 to 58 and right 42 to 104, so they overlap by 16, and the front icon covers
    /// the lower part of both from 15 to 85. The edges outside 0 to 100 still fit the sprite,
    /// because IconBook scales by 0.9 and shifts by 5: -4 lands at 1.4 and 104 at 98.6.
    /// </summary>
    private static (string, float, float, float)[] Trio(string left, string right, string front) =>
        [(left, -4, 8, 62), (right, 42, 8, 62), (front, 15, 30, 70)];
}
