/*
 * Gallery pages that put the generated icons side by side for checking by eye. Each page gives its
 * name and description, and its Build lays out a panel of images fetched from IconBook by name.
 * Two pages take their names from IconBook and one from WeaponIcons, so they follow the code,
 * while ItemIconsPage shows a list kept by hand. IconBook.Get replaces an unknown name with a
 * question mark, so a wrong name shows as that sign instead of stopping the page.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;

namespace MorvaneWorld.Content.Icons;

public sealed class InterfaceIconsPage : InterfacePage
{
    public override string Name => "icons-signs";

    public override string About => "The signs of the interface, large and at 48 pixels";

    protected override Part Build()
    {
        var grid = Elements.Grid(9, 12);
        // Both images of a column use the same sprite, since IconBook keeps what it made for a
        // name. Only the size differs, which shows whether the drawing stays legible when small.
        foreach (var name in IconBook.InterfaceIconNames)
            grid.Holds(
                Elements.Column(4, Elements.Image(IconBook.Get(name), 92).Across(Align.Center),
                    Elements.Image(IconBook.Get(name), 48).Across(Align.Center)));
        return Panel(Section("Signs"), grid).Stretch(new Edges(24));
    }
}

public sealed class IngredientIconsPage : InterfacePage
{
    public override string Name => "icons-ingredients";

    public override string About => "The icons of all ingredients, large and at 48 pixels";

    protected override Part Build()
    {
        var grid = Elements.Grid(5, 24);
        // The names arrive complete with "ingredient_", so they can go to IconBook as they are.
        foreach (var name in IconBook.IngredientIconNames)
            grid.Holds(
                Elements.Column(12, Slot(IconBook.Get(name)), Elements.Image(IconBook.Get(name), 48).Across(Align.Center)));
        return Panel(Section("Ingredients"), grid).Stretch(new Edges(24));
    }
}

public sealed class ItemIconsPage : InterfacePage
{
    /// <summary>
    /// One entry is one row on the page, and an empty heading continues the group above it. Rows
    /// hold at most seven names; seven slots of 134 already take 938 in width before any gaps, so a
    /// longer family is split over several entries. Names are written as IconBook expects them:
    /// monsters stand without a start such as "monster_", and "head_ash_braid" without a gender
    /// gives the male head.
    /// </summary>
    private static readonly (string Heading, string[] Names)[] Families =
    [
        ("Potions",
            ["potion_second_wind", "potion_ox_gruel", "potion_short_temper", "potion_owl_tea", "potion_gutterwater",
                "potion_clockwork_nerves", "senses_third_eyewash"]),
        ("Oils and bombs",
            ["oil_undertakers_grease", "oil_scale_rot", "bomb_nothing_in_particular", "bomb_tar_pot", "bomb_saints_sneeze",
                "bomb_tinkers_goodbye", "bomb_doorstopper"]),
        ("Blades",
            ["sword_plain_answer", "sword_second_opinion", "sword_butchers_bill", "sword_moth_and_candle", "sword_tax_season",
                "sword_widows_thread", "sword_quiet_hour"]),
        ("Armour",
            ["armor_travellers_wool", "armor_gravediggers_coat", "armor_bell_founders_apron", "armor_toll_collectors_mail",
                "armor_mourners_velvet", "armor_absent_knights_plate", "head_ash_braid"]),
        ("Herbs and finds",
            ["herb_widowwort", "herb_coffin_fern", "herb_liars_mint", "herb_emberroot", "herb_sleepless_poppy", "herb_frostbell",
                "herb_bitter_aunt"]),
        ("",
            ["ingredient_hound_molar", "ingredient_clicker_shell", "ingredient_spectral_lint", "ingredient_lout_marrow",
                "ingredient_black_ichor", "ingredient_heart_amber", "ingredient_church_silver"]),
        ("Belongings",
            ["scroll_dinner_bell", "recipe_potion_owl_tea", "consumable_long_spoon", "consumable_night_schoolbook", "lure_crying_doll",
                "pack_herb_sack", "pack_iron_strongbox"]),
        ("Skills and deeds",
            ["skill_quick_hand", "skill_heavy_hand", "skill_pyrra", "skill_second_kettle", "damage_nullsteel", "trophy_first_blood",
                "footprint_ditch_hound"]),
        ("Workshop and ranks",
            ["station_copper_kettle", "station_iron_cauldron", "station_glass_alembic", "station_black_still", "rank_novice", "rank_expert",
                "rank_legend"]),
        ("Monsters", ["gravegnaw", "sexton_maw", "ditch_hound", "thornback_sow", "cellar_clicker", "loomspinner", "pale_tenant"]),
        ("", ["rain_widow", "toll_keeper", "gutterdrake", "kilnback", "bridge_lout", "mossjaw", "grandfather_hill"]),
        ("", ["bellwretch", "sword_long_goodbye"]),
    ];

    public override string Name => "icons-items";

    public override string About => "Icons of items and monsters, made from their names";

    protected override Part Build()
    {
        var list = Scroll(8).Grow();
        // The rows go into the column that the scroll list already holds, so this relies on Scroll
        // creating its content as a Column.
        var page = list.Content!.Object.Require<Column>();
        foreach (var (heading, names) in Families)
        {
            // Skipping the empty heading keeps a continued group directly below its first row.
            if (heading.Length > 0)
                page.Holds(Section(heading));
            var row = Elements.Row(10).Place(Align.Center);
            foreach (var name in names)
                row.Holds(Slot(IconBook.Get(name), size: 134));
            page.Holds(row);
        }

        return Panel(list).Stretch(new Edges(24));
    }
}

public sealed class SwordIconsPage : InterfacePage
{
    public override string Name => "icons-swords";

    public override string About => "The icon of each sword beside its model";

    protected override Part Build()
    {
        var grid = Elements.Grid(3, 24);
        // The same name selects the icon and the model, so an entry of SwordNames has to be valid
        // for both. The model is passed as a function and is not prepared on this line.
        foreach (var name in WeaponIcons.SwordNames)
            grid.Holds(Elements.Row(8, Elements.Image(IconBook.Get(name), 190).Across(Align.Center), Portrait.Of(() => Model(name), 130, 400)));
        return Panel(Section("Swords"), grid).Stretch(new Edges(24));
    }

    /// <summary>
    /// Shaped is called for its effect alone, as its result is dropped. It runs before the template
    /// is returned, and thus before BuildRigid can run for this name; moving it into the returned
    /// function would delay it until the model is built.
    /// </summary>
    private static Template Model(string name)
    {
        CreatureLibrary.Shaped(name, coarse: false);
        return () => CreatureTemplate.BuildRigid(name);
    }
}
