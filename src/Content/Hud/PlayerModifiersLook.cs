/*
 * Supplies the settings that tell the modifier display which icon belongs to which modifier id.
 * Settings expands the table into one preset per id, adds two story modifiers with icons of their
 * own, and names a fallback and the slot factory.
 */
using MorvaneWorld.Content.Story;
using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Hud;

/// <summary>Maps the player's active modifiers to icons: those of the items that caused them, or of the person who is waited for.</summary>
public static class PlayerModifiersLook
{
    /// <summary>
    /// A slug's id is its group's first id plus its position, so 103 is potion_short_temper and
    /// -1898 is scroll_dinner_bell. Inserting or reordering slugs shifts the ids after them; add
    /// new ones at the end of a group.
    /// </summary>
    private static readonly (int FirstId, string[] Slugs)[] Things =
    [
        (101,
        [
            "potion_second_wind", "potion_ox_gruel", "potion_short_temper", "potion_owl_tea",
            "potion_gutterwater", "potion_clockwork_nerves", "potion_stonebark_draught", "potion_scholars_ruin",
        ]),
        (201, ["oil_undertakers_grease", "oil_scale_rot", "oil_bridge_toll", "oil_salted_regret", "oil_cellar_bane", "oil_leash_oil"]),
        (301, ["consumable_long_spoon", "consumable_gardeners_gloves", "consumable_night_schoolbook", "consumable_impatient_spoon"]),
        (-1899, ["scroll_first_invitation", "scroll_dinner_bell", "scroll_old_grudge", "scroll_black_letter"]),
    ];

    public static PlayerModifiersSettings Settings() => new()
    {
        ModifierGUIPresets =
        [
            .. Things.SelectMany(group => group.Slugs.Select((slug, i) => Preset(group.FirstId + i, slug))),
            new(Hill.Practising, StoryIcons.Flautist, Frame: null),
            new(Hill.StonebarkLoaf, StoryIcons.Loaf, Frame: null),
        ],
        DefaultGUIPreset = Preset(-1, "timer"),
        PlayerModifierGUISlotPrefab = ModifierTemplates.Slot,
    };

    private static ModifierGUIPreset Preset(int id, string slug) => new(id, IconBook.Get("icon_" + slug), Frame: null);
}
