/*
 * Lists the known keys in one place and builds keys from layers. All is filled once, when the
 * class is initialized: Group puts a quest name in front of each of its steps, and CreateEventId
 * joins the layers with KEY_SEPARATOR. AddDynamicLayer extends a finished key through the same
 * join, so listed and extended keys share one format. Nothing here checks a built key against All.
 */
namespace MorvaneWorld.Analytics;

/// <summary>The keys of "story_step" events: a quest and a step, joined by ':'. Odd spellings are data and must stay.</summary>
public static class ProgressionEventKey
{
    /// <summary>
    /// Layers are not escaped, so one that contains this character adds a level: the group
    /// "DUMMY:COMBAT" with "STEP_1" gives "DUMMY:COMBAT:STEP_1", which splits into three parts, not
    /// two.
    /// </summary>
    public const char KEY_SEPARATOR = ':';
    public const string START = "START";

    /// <summary>
    /// The groups are expanded while the list is built, so later reads do no joining. The order is
    /// as written, not sorted, and a duplicate would be kept. START is the one entry without a
    /// separator.
    /// </summary>
    public static IReadOnlyList<string> All { get; } =
    [
        START,
        .. Group("INITIAL", "COMBAT", "DIALOG"),
        .. Group("EXAM", "COMBAT"),
        .. Group("DUMMY:COMBAT", "STEP_1", "STEP_2", "STEP_3"),
        .. Group(
            "QUEST",
            "prolog_01_dead_horse", "prolog_01_griffin", "prolog_01_orvik", "prolog_02_crown", "prolog_02_gargoyle", "prolog_02_heart",
            "prolog_02_obelisk", "prolog_02_sword", "prolog_02_qi_map_button"),
        .. Group("S01MQ01", "s01mq01_cocoon_01", "s01mq01_cocoon_02", "s01mq01_scholar_01", "s01mq01_scholar_02", "s01mq01_tracks"),
        .. Group(
            "S01MQ02",
            "s01mq02_silthand", "s01mq02_silthand_short", "s01mq02_medic_01", "s01mq02_medic_02", "s01mq02_medic_03",
            "s01mq02_medic_timer", "s01mq02_plant", "s01mq02_potion", "s01mq02_tracks", "s01mq02_morvane", "qi_potion_button"),
        .. Group(
            "S01MQ04",
            "s01mq04_spiderkin", "s01mq04_cursedone_01", "s01mq04_cursedone_02", "s01mq04_cursedone_03", "s01mq04_herb_01",
            "s01mq04_brakeling_hound_01", "s01mq04_brakeling_hound_01_short", "s01mq04_hexling_01", "s01mq04_hexling_02", "s01mq04_nest",
            "s01mq04_tracks_01", "s01mq04_tracks_02", "s01mq04_tracks_03", "qi_amulet_button", "qi_amulet_button_1", "qi_amulet_button_2",
            "qi_journal_button", "qi_journal"),
        .. Group(
            "S01HQ03",
            "s01hq03_blacksmith", "s01hq03_blacksmith_active", "s01hq03_blacksmith_after", "s01hq03_blacksmith_alarmed",
            "s01hq03_blacksmith_final", "s01hq03_empty", "s01hq03_fake_fullmoon", "s01hq03_map_payment", "s01hq03_new_smith",
            "s01hq03_new_smith_after", "s01hq03_timer", "s01hq03_timer_02", "s01hq03_timer_03", "s01hq03_tracks", "s01hq03_werewolf"),
        .. Group("S01HQ05", "s01hq05_bandit", "s01hq05_bandit_again", "s01hq05_timer", "s01hq05_treasure", "s01hq05_wife"),
        .. Group(
            "S01HQ06",
            "s01hq06_conversation", "s01hq06_gloomflit", "s01hq06_investigation", "s01hq06_tracks", "s01hq06_troll_attack",
            "s01hq06_attack_ig", "s01hq06_troll_ig"),
        .. Group(
            "S01MQ03",
            "s01mq03_armor", "s01mq03_candle", "s01mq03_hermit", "so1mq03_instruction", "s01mq03_lure", "s01mq03_no_nighthag",
            "s01mq03_nighthag", "s01mq03_orvik", "s01mq03_timer", "s01mq03_tracks", "s01mq03_corvath", "s01mq03_poolwight",
            "s01mq03_poolwight_short"),
        .. Group(
            "S01MQ05",
            "s01mq05_champion", "s01mq05_corpse", "s01mq05_ismere", "s01mq05_ismere_mushrooms", "s01mq05_enough", "s01mq05_final",
            "s01mq05_brakeling", "s01mq05_madman", "s01mq05_monster_corpse", "s01mq05_nest", "s01mq05_timer", "s01mq05__tracks_01",
            "s01mq05_tracks_02", "s01mq05_treasure", "s01mq05_vogt"),
        .. Group(
            "S01MQ06",
            "s01mq06_vinemaw", "s01mq06_vinemaw_short", "s01mq06_ismere", "s01mq06_horror_01", "s01mq06_horror_02", "s01mq06_lair",
            "s01mq06_massacre_01", "s01mq06_massacre_02", "s01mq06_mushroom_start", "s01mq06_start", "s01mq06_orvik", "s01mq06__timer",
            "s01mq06_tracks_01", "s01mq06_tracks_02", "s01mq06_tracks_03", "s01mq06_tracks_04", "s01mq06_corvath", "s01mq06_vogt_01",
            "s01mq06_vogt_02", "s01mq06_solvent", "s01mq06_poison", "s01mq06_poison_01"),
        .. Group("S01HQ01", "s01hq01_map", "s01hq01_sword_in_stone"),
        .. Group("S01HQ02", "s01hq02_nest", "s01hq02_scholar", "s01hq02_three_days"),
        .. Group(
            "S01HQ04",
            "s01hq04_catch", "s01hq04_firefly", "s01hq04_stump", "s01hq04_too_late", "s01hq04_tracks", "s01hq04_tracks_02",
            "s01hq04_treasure"),
    ];

    /// <summary>
    /// Each layer becomes text through ToString and null becomes an empty layer, so "QUEST", null
    /// and 2 give "QUEST::2". No layers at all give an empty string.
    /// </summary>
    public static string CreateEventId(params object?[] layers) => string.Join(KEY_SEPARATOR, layers);

    /// <summary>
    /// The current key counts as one layer, so its own separators stay: "EXAM:COMBAT" and 3 give
    /// "EXAM:COMBAT:3". A null next layer leaves a separator at the end.
    /// </summary>
    public static string AddDynamicLayer(string current, object? nextLayer) => CreateEventId(current, nextLayer);

    /// <summary>
    /// The prefix keeps equal step names apart: "COMBAT" is in two groups, as "INITIAL:COMBAT" and
    /// "EXAM:COMBAT".
    /// </summary>
    private static IEnumerable<string> Group(string name, params string[] steps) => steps.Select(step => CreateEventId(name, step));
}
