/*
 * Turns an icon name into a sprite that draws itself on demand. Find keeps one result per name and
 * lets Make clean the name and ask Painter for a drawing function; Get adds the question mark as a
 * fallback. Painter prefers exact names, then recipes, then the families by start of name, and
 * last the bare names of monsters. Nothing is painted at that point: the sprite calls Draw with a
 * canvas later, and only then do the family classes run.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace MorvaneWorld.Content.Icons;

/// <summary>
/// All icons by name. They are generated: the start of a name selects the family of icons, and the rest determines colour, shape and
/// emblem. Each icon is drawn once per size.
/// </summary>
public static class IconBook
{
    private const string Prefix = "icon_";
    /// <summary>
    /// Null is stored as well, so an unknown name is resolved only once. The key is the name as
    /// given, apart from case: "bag" and "icon_bag" get separate sprites with the same drawing.
    /// Threads that ask for a new name together may each run Make, but all receive the one sprite
    /// that was stored.
    /// </summary>
    private static readonly ConcurrentDictionary<string, Sprite?> Known = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The player's ranks in ascending order.</summary>
    private static readonly string[] Ranks = ["zero", "novice", "seasoned", "expert", "master", "legend"];

    /// <summary>Icon families by the start of their names.</summary>
    private static readonly (string Start, Action<IconPen, IconStyle, string> Draw)[] Families =
    [
        ("potion_", (pen, style, _) => PotionIcons.Potion(pen, style)),
        ("oil_", (pen, style, _) => PotionIcons.Oil(pen, style)),
        ("senses_", (pen, style, _) => PotionIcons.Senses(pen, style)),
        ("bomb_", (pen, _, name) => WeaponIcons.Bomb(pen, name)),
        ("sword_", (pen, _, name) => WeaponIcons.Sword(pen, name)),
        ("armor_", (pen, _, name) => ArmorIcons.Draw(pen, name)),
        ("head_", (pen, _, name) => HeadIcons.Draw(pen, name)),
        ("herb_", IngredientIcons.Draw),
        ("ingredient_", IngredientIcons.Draw),
        ("scroll_", (pen, style, _) => OtherIcons.Scroll(pen, style)),
        ("daily_", (pen, style, _) => OtherIcons.Scroll(pen, style)),
        ("consumable_", OtherIcons.Tool),
        ("lure_", LureIcons.Draw),
        ("pack_", PackIcons.Draw),
        ("bundle_", Bundle),
        ("skill_", (pen, style, _) => OtherIcons.Medallion(pen, style)),
        ("damage_", (pen, style, name) => OtherIcons.Medallion(pen, Damage(name) ?? style)),
        ("trophy_", Trophy),
        ("footprint_", (pen, _, name) => FootprintIcons.Draw(pen, name)),
        ("difficulty_", (pen, _, name) => MarkerIcons.Difficulty(pen, name)),
        ("marker_", (pen, _, name) => MarkerIcons.Draw(pen, name)),
        ("monster_", MonsterIcons.Face),
        ("station_", StationIcons.Draw),
        ("stat_", (pen, style, name) => OtherIcons.Medallion(pen, Statistic(name) ?? style)),
        ("rank_", (pen, _, name) => OtherIcons.Rank(pen, Array.IndexOf(Ranks, name))),
    ];

    /// <summary>Other names used in texts and in the game's code, with the names of their icons.</summary>
    private static readonly Dictionary<string, string> OtherNames = new()
    {
        ["tmp_coin"] = "currency_soft",
        ["tmp_hard_currency"] = "currency_hard",
        ["inventory_light"] = "bag",
        ["tmp_inventory"] = "bag",
        ["weight_red"] = "weight_red",
        ["tmp_quest_giver"] = "exclamation",
        ["tmp_quest_poi"] = "location",
        ["tmp_blacksmith"] = "anvil",
        ["tmp_common"] = "common",
        ["tmp_rare"] = "rare",
        ["tmp_legendary"] = "legendary",
        ["tmp_timer"] = "timer",
        ["tmp_checked"] = "check",
        ["tmp_checked_light"] = "check_light",
        ["tmp_infinity"] = "infinity",
        ["tmp_upgrade_disabled"] = "upgrade_grey",
        ["tmp_upgrade_new"] = "upgrade_new",
        ["tmp_upgrade"] = "upgrade",
        ["tmp_upgrade_locked"] = "lock",
        ["tmp_upgrade_locked_light"] = "lock_light",
        ["skillup_light_big"] = "skillpoint",
        ["tmp_pack_icon"] = "pack_hunters_crate",
        ["tmp_durability"] = "durability",
        ["tmp_broken_durability"] = "broken",
        ["tmp_bullet"] = "bullet",
        ["tmp_finish"] = "finish",
        ["tmp_required_level"] = "level",
        ["tmp_attribute_up"] = "upgrade",
    };

    /// <summary>Interface icons that are derived from other icons.</summary>
    private static readonly Dictionary<string, Action<IconPen>> Variants = new()
    {
        ["currency_soft"] = pen => OtherIcons.Coin(pen, Palette.Gold, "crown"),
        ["currency_hard"] = pen => OtherIcons.Gem(pen, Color.FromHex("4FA8C8")),
        ["trophy_none"] = pen =>
        {
            // This exact entry is found before the family "trophy_", which would otherwise draw a
            // trophy for the name "none".
            pen.Solid(IconPen.Path("M50 3 L90 15 C92 52 82 80 50 97 C18 80 8 52 10 15 Z"), Color.FromHex("6A4830"), contour: 5.5f, depth: 3);
            pen.Within(27, 22, 46, () => InterfaceIcons.All["question"](pen));
        },
        ["coins"] = pen => OtherIcons.Coins(pen, Palette.Gold, "crown", 5),
        ["common"] = pen => Rank(pen, Palette.Moss, 1),
        ["rare"] = pen => Rank(pen, Palette.Frost, 2),
        ["legendary"] = pen => Rank(pen, Palette.Gold, 3),
        ["weight_red"] = pen => pen.Solid(IconPen.Path("M26 34 L40 34 A14 14 0 1 1 60 34 L74 34 L90 92 L10 92 Z"), Palette.Blood.Lighter(0.1f), contour: 5.5f),
        ["check_light"] = pen => pen.Solid(Emblems.Get("check"), Palette.Bone, contour: 5),
        ["check_disc"] = pen =>
        {
            // The disc goes first, as the check mark lies on top of it.
            pen.Solid(IconPen.Circle(50, 50, 44), Palette.Moss.Darker(0.5f), contour: 8);
            pen.Emblem("check", 20, 20, 60, Palette.Bone);
        },
        ["upgrade_grey"] = pen => pen.Solid(Emblems.Get("arrow"), Palette.Steel.Lighter(0.2f), contour: 5),
        ["upgrade_new"] = pen => pen.Solid(Emblems.Get("arrow"), Palette.EmberLit, contour: 5),
        ["lock_light"] = pen => InterfaceIcons.All["lock"](pen),
    };

    /// <summary>The names of all interface icons.</summary>
    public static IEnumerable<string> InterfaceIconNames => InterfaceIcons.All.Keys.Concat(Variants.Keys).Order(StringComparer.Ordinal);

    /// <summary>The names of all ingredients with an icon of their own.</summary>
    public static IEnumerable<string> IngredientIconNames => IngredientIcons.Names.Select(name => "ingredient_" + name);

    /// <summary>Returns the icon with this name, with or without the prefix "icon_", or null for an unknown name.</summary>
    public static Sprite? Find(string name) => Known.GetOrAdd(name, Make);

    /// <summary>Returns the icon with this name, or a question mark.</summary>
    public static Sprite Get(string name) => Find(name) ?? Find("question")!;

    /// <summary>
    /// Lowers the case, removes one "icon_" and replaces an alias, in this order, because the
    /// tables below hold lower-case names without the prefix. "ICON_tmp_coin" becomes "tmp_coin"
    /// and then "currency_soft". Aliases are followed for one step only, so an alias must point to
    /// a real icon name. The sprite keeps the name as it was given.
    /// </summary>
    private static Sprite? Make(string name)
    {
        var key = name.ToLowerInvariant();
        if (key.StartsWith(Prefix, StringComparison.Ordinal))
            key = key[Prefix.Length..];
        key = OtherNames.GetValueOrDefault(key, key);
        return Painter(key) is { } draw ? new VectorSprite(name, new Vector2(IconPen.Field), canvas => Draw(canvas, draw)) : null;
    }

    private static void Draw(SKCanvas canvas, Action<IconPen> draw)
    {
        // Margin for contours and shadows.
        canvas.Translate(5, 4);
        // Scaling after the shift leaves the shift at its full size. The field of 100 then covers
        // 5 to 95 across and 4 to 94 down, with the larger margin of 6 at the bottom.
        canvas.Scale(0.9f);
        draw(new IconPen(canvas));
    }

    /// <summary>
    /// Expects a key as Make leaves it: lower case, without "icon_" and with aliases resolved.
    /// BundleIcons calls this directly through Bundle, so the names in its table have to be in that
    /// form already.
    /// </summary>
    private static Action<IconPen>? Painter(string key)
    {
        // Exact names win over families. A failed lookup sets variant to null and the next one
        // overwrites it, so the order of the three tables decides when a name is in several.
        if (Variants.TryGetValue(key, out var variant) || InterfaceIcons.All.TryGetValue(key, out variant)
            || WeatherIcons.All.TryGetValue(key, out variant))
            return variant;
        // Resolves the product by calling itself: "recipe_potion_owl_tea" looks up
        // "potion_owl_tea" and hands that drawing to Recipe. If the product is unknown, the key
        // goes on to the checks below, where no family starts with "recipe_".
        if (key.StartsWith("recipe_", StringComparison.Ordinal) && Painter(key["recipe_".Length..]) is { } product)
            return pen => OtherIcons.Recipe(pen, () => product(pen));
        // The first matching start wins. The underscore at the end of each start matters: it keeps
        // "stat_" from catching "station_copper_kettle".
        foreach (var (start, draw) in Families)
        {
            if (!key.StartsWith(start, StringComparison.Ordinal))
                continue;
            var rest = key[start.Length..];
            // A matching start always yields a drawing, whatever follows it, so a misspelled
            // "potion_" name still gets some potion and not the question mark. The style is worked
            // out from the rest of the name each time the icon is painted.
            return pen => draw(pen, IconStyle.Of(rest), rest);
        }

        // Lets a monster's plain name serve as an icon name, with the same drawing as the family
        // "monster_".
        return MonsterIcons.Knows(key) ? pen => MonsterIcons.Face(pen, IconStyle.Of(key), key) : null;
    }

    /// <summary>
    /// A bundle without a heap of its own is drawn as a pack, with the offer id in place of the
    /// pack's name.
    /// </summary>
    private static void Bundle(IconPen pen, IconStyle style, string offerId)
    {
        if (!BundleIcons.TryDraw(pen, offerId, Painter))
            PackIcons.Draw(pen, style, offerId);
    }

    /// <summary>
    /// Names found in the monster book get a mounted trophy, and all others a general one styled by
    /// the name.
    /// </summary>
    private static void Trophy(IconPen pen, IconStyle style, string name)
    {
        if (World.MonsterBook.Settings.ContainsKey(name))
            TrophyIcons.Mount(pen, style, name);
        else
            OtherIcons.Trophy(pen, style);
    }

    /// <summary>
    /// Fixed styles for the known statistics. For any other name the null makes the family fall
    /// back to the style derived from that name.
    /// </summary>
    private static IconStyle? Statistic(string name) => name switch
    {
        "attack" => new IconStyle(Palette.Ember, default, "sword", 0),
        "defense" => new IconStyle(Palette.Frost, default, "shield", 0),
        "health" => new IconStyle(Palette.Blood.Lighter(0.1f), default, "heart", 0),
        "power" => new IconStyle(Palette.Violet, default, "spiral", 0),
        "stamina" => new IconStyle(Palette.Moss, default, "wind", 0),
        "adrenaline" => new IconStyle(Palette.Gold, default, "bolt", 0),
        _ => null,
    };

    /// <summary>
    /// Works like Statistic, for kinds of damage; silver and steel share the sword and differ only
    /// in colour.
    /// </summary>
    private static IconStyle? Damage(string name) => name switch
    {
        "fire" => new IconStyle(Palette.Ember, default, "flame", 0),
        "silver" => new IconStyle(Color.FromHex("BFE2FF"), default, "sword", 0),
        "steel" => new IconStyle(Color.FromHex("8E857C"), default, "sword", 0),
        "kinetic" => new IconStyle(Palette.Frost, default, "wind", 0),
        "fast" => new IconStyle(Palette.Gold, default, "bolt", 0),
        "strong" => new IconStyle(Palette.Blood.Lighter(0.1f), default, "hand", 0),
        "nullsteel" => new IconStyle(Palette.Violet, default, "spiral", 0),
        _ => null,
    };

    /// <summary>
    /// Draws a diamond with a centred row of one to three stars, which shrink as their number grows
    /// so that the row fits.
    /// </summary>
    private static void Rank(IconPen pen, Color color, int stars)
    {
        pen.Solid(IconPen.Polygon(new(50, 3), new(97, 50), new(50, 97), new(3, 50)), color, contour: 5.5f, depth: 3.4f);
        var size = stars == 1 ? 36 : stars == 2 ? 30 : 26;
        // Starting half the row's width left of the centre keeps the row in the middle. Three
        // stars of 26 begin at x = 11, 37 and 63; the outer two sit at y = 42 and the middle one
        // at 36, which bends the row into an arch. A single star of 36 is placed at (32, 31).
        for (var i = 0; i < stars; i++)
            pen.Emblem("star", 50 - stars * size / 2f + i * size, 50 - size / 2f + (stars == 3 && i != 1 ? 5 : -1), size, color.Darker(0.35f));
    }
}
