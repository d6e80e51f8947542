using System.Collections.Concurrent;

namespace MorvaneWorld.Content.Icons;

/// <summary>
/// All icons by name. They are generated: the start of a name selects the family of icons, and the rest determines colour, shape and
/// emblem. Each icon is drawn once per size.
/// </summary>
public static class IconBook
{
    private const string Prefix = "icon_";
    private static readonly ConcurrentDictionary<string, Sprite?> Known = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The player's ranks in ascending order.</summary>
    private static readonly string[] Ranks = ["zero", "novice", "seasoned", "expert", "master", "legend"];

    /// <summary>Icon families by the start of their names.</summary>
    private static readonly (string Start, Action<IconPen, Character, string> Draw)[] Families =
    [
        ("potion_", (pen, character, _) => Flasks.Potion(pen, character)),
        ("oil_", (pen, character, _) => Flasks.Oil(pen, character)),
        ("senses_", (pen, character, _) => Flasks.Senses(pen, character)),
        ("bomb_", (pen, _, name) => Weapons.Bomb(pen, name)),
        ("sword_", (pen, _, name) => Weapons.Sword(pen, name)),
        ("armor_", (pen, _, name) => ArmorIcons.Draw(pen, name)),
        ("head_", (pen, _, name) => Faces.Draw(pen, name)),
        ("herb_", (pen, character, _) => Nature.Herb(pen, character)),
        ("ingredient_", Nature.Ingredient),
        ("scroll_", (pen, character, _) => Belongings.Scroll(pen, character)),
        ("daily_", (pen, character, _) => Belongings.Scroll(pen, character)),
        ("consumable_", Belongings.Tool),
        ("lure_", (pen, character, _) => Belongings.Lure(pen, character)),
        ("pack_", Belongings.Pack),
        ("bundle_", Bundle),
        ("skill_", (pen, character, _) => Belongings.Medallion(pen, character)),
        ("damage_", (pen, character, name) => Belongings.Medallion(pen, Damage(name) ?? character)),
        ("trophy_", Trophy),
        ("footprint_", (pen, _, name) => Footprints.Draw(pen, name)),
        ("difficulty_", (pen, _, name) => Markers.Difficulty(pen, name)),
        ("marker_", (pen, _, name) => Markers.Draw(pen, name)),
        ("monster_", Monsters.Face),
        ("station_", Stations.Draw),
        ("stat_", (pen, character, name) => Belongings.Medallion(pen, Statistic(name) ?? character)),
        ("rank_", (pen, _, name) => Belongings.Rank(pen, Array.IndexOf(Ranks, name))),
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
        ["currency_soft"] = pen => Belongings.Coin(pen, Palette.Gold, "crown"),
        ["currency_hard"] = pen => Belongings.Gem(pen, Color.FromHex("4FA8C8")),
        ["trophy_none"] = pen =>
        {
            pen.Solid(IconPen.Path("M50 3 L90 15 C92 52 82 80 50 97 C18 80 8 52 10 15 Z"), Color.FromHex("6A4830"), contour: 5.5f, depth: 3);
            pen.Within(27, 22, 46, () => Signs.All["question"](pen));
        },
        ["coins"] = pen => Belongings.Coins(pen, Palette.Gold, "crown", 5),
        ["common"] = pen => Rank(pen, Palette.Moss, 1),
        ["rare"] = pen => Rank(pen, Palette.Frost, 2),
        ["legendary"] = pen => Rank(pen, Palette.Gold, 3),
        ["weight_red"] = pen => pen.Solid(IconPen.Path("M26 34 L40 34 A14 14 0 1 1 60 34 L74 34 L90 92 L10 92 Z"), Palette.Blood.Lighter(0.1f), contour: 5.5f),
        ["check_light"] = pen => pen.Solid(Emblems.Get("check"), Palette.Bone, contour: 5),
        ["upgrade_grey"] = pen => pen.Solid(Emblems.Get("arrow"), Palette.Steel.Lighter(0.2f), contour: 5),
        ["upgrade_new"] = pen => pen.Solid(Emblems.Get("arrow"), Palette.EmberLit, contour: 5),
        ["lock_light"] = pen => Signs.All["lock"](pen),
    };

    /// <summary>The names of all interface icons.</summary>
    public static IEnumerable<string> SignNames => Signs.All.Keys.Concat(Variants.Keys).Order(StringComparer.Ordinal);

    /// <summary>Returns the icon with this name, with or without the prefix "icon_", or null for an unknown name.</summary>
    public static Sprite? Find(string name) => Known.GetOrAdd(name, Make);

    /// <summary>Returns the icon with this name, or a question mark.</summary>
    public static Sprite Get(string name) => Find(name) ?? Find("question")!;

    private static Sprite? Make(string name)
    {
        var key = name.ToLowerInvariant();
        if (key.StartsWith(Prefix, StringComparison.Ordinal))
            key = key[Prefix.Length..];
        key = OtherNames.GetValueOrDefault(key, key);
        return Painter(key) is { } draw ? new VectorSprite(name, new Vector2(IconPen.Field), canvas => Draw(canvas, draw)) : null;
    }

    private static void Draw(SkiaSharp.SKCanvas canvas, Action<IconPen> draw)
    {
        // Margin for contours and shadows.
        canvas.Translate(5, 4);
        canvas.Scale(0.9f);
        draw(new IconPen(canvas));
    }

    private static Action<IconPen>? Painter(string key)
    {
        if (Variants.TryGetValue(key, out var variant) || Signs.All.TryGetValue(key, out variant) || Skies.All.TryGetValue(key, out variant))
            return variant;
        if (key.StartsWith("recipe_", StringComparison.Ordinal) && Painter(key["recipe_".Length..]) is { } product)
            return pen => Belongings.Recipe(pen, () => product(pen));
        foreach (var (start, draw) in Families)
        {
            if (!key.StartsWith(start, StringComparison.Ordinal))
                continue;
            var rest = key[start.Length..];
            return pen => draw(pen, Character.Of(rest), rest);
        }

        return Monsters.Knows(key) ? pen => Monsters.Face(pen, Character.Of(key), key) : null;
    }

    private static void Bundle(IconPen pen, Character character, string offerId)
    {
        if (!ShopBundles.TryDraw(pen, offerId, Painter))
            Belongings.Pack(pen, character, offerId);
    }

    private static void Trophy(IconPen pen, Character character, string name)
    {
        if (World.MonsterBook.Settings.ContainsKey(name))
            Trophies.Mount(pen, character, name);
        else
            Belongings.Trophy(pen, character);
    }

    private static Character? Statistic(string name) => name switch
    {
        "attack" => new Character(Palette.Ember, default, "sword", 0),
        "defense" => new Character(Palette.Frost, default, "shield", 0),
        "health" => new Character(Palette.Blood.Lighter(0.1f), default, "heart", 0),
        "power" => new Character(Palette.Violet, default, "spiral", 0),
        "stamina" => new Character(Palette.Moss, default, "wind", 0),
        "adrenaline" => new Character(Palette.Gold, default, "bolt", 0),
        _ => null,
    };

    private static Character? Damage(string name) => name switch
    {
        "fire" => new Character(Palette.Ember, default, "flame", 0),
        "silver" => new Character(Color.FromHex("D5DEE8"), default, "sword", 0),
        "steel" => new Character(Color.FromHex("8F99A8"), default, "sword", 0),
        "kinetic" => new Character(Palette.Frost, default, "wind", 0),
        "fast" => new Character(Palette.Gold, default, "bolt", 0),
        "strong" => new Character(Palette.Blood.Lighter(0.1f), default, "hand", 0),
        "nullsteel" => new Character(Palette.Violet, default, "spiral", 0),
        _ => null,
    };

    private static void Rank(IconPen pen, Color color, int stars)
    {
        pen.Solid(IconPen.Polygon(new(50, 3), new(97, 50), new(50, 97), new(3, 50)), color, contour: 5.5f, depth: 3.4f);
        var size = stars == 1 ? 36 : stars == 2 ? 30 : 26;
        for (var i = 0; i < stars; i++)
            pen.Emblem("star", 50 - stars * size / 2f + i * size, 50 - size / 2f + (stars == 3 && i != 1 ? 5 : -1), size, color.Darker(0.35f));
    }
}
