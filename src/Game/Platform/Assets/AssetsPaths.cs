/*
 * Builds the addresses under which assets are loaded, from constant directories and the slug or
 * name of the thing wanted. The methods only join text, so a wrong slug shows up when the asset is
 * loaded, not here. Many of them lower the case of their argument through Lower, while others
 * insert it as it is and need the exact spelling of the address. GetInvestigationSlug goes the
 * other way, from address to slug, and two methods at the end turn a path into its variant for a
 * gender.
 */
namespace MorvaneWorld.Platform;

/// <summary>Addresses for each type of asset. They are keys of the asset table, not file paths.</summary>
public static class AssetsPaths
{
    public const string ROOT = "assets/_bundledassets";
    public const string MAP_ASSETS_PATH = ROOT + "/map";
    public const string MAP_HERBS_PATH = MAP_ASSETS_PATH + "/collectables/herbs";
    public const string NEST_PREFAB_PATH = MAP_ASSETS_PATH + "/nest/prefab_nest.prefab";
    public const string MONSTER_ASSETS_DIRECTORY_PATH = CHARACTERS_PATH + "/monsters";
    public const string CHARACTERS_PATH = ROOT + "/characters";
    public const string DIFFICULTY_PATH = CHARACTERS_PATH + "/difficulty";
    public const string AI_PATH = CHARACTERS_PATH + "/behaviour";
    public const string INVENTORY_SIGNS_PATH = ROOT + "/signs";
    public const string SKILL_PATH = ROOT + "/game_data/skills";
    public const string BACKGROUND_ASSETS_DIRECTORY_PATH = ROOT + "/backgrounds";
    public const string BEHAVIOUR_GRAPH_DIRECTORY_PATH = ROOT + "/story/bgraphs";
    public const string JOURNAL_LOGS_DIRECTORY_PATH = ROOT + "/story/journal";
    public const string INVESTIGATION_DIRECTORY_PATH = ROOT + "/story/investigations";
    public const string STORY_ITEMS_DIRECTORY_PATH = ROOT + "/story/assets/items";
    public const string ORVIK_IN_SHOP_PATH = ROOT + "/story/npcs/s00/orvik/hq/orvik_shop_hq.prefab";
    /// <summary>
    /// Lies outside ROOT, so a change of ROOT does not move it.
    /// </summary>
    public const string DialogNpcsListingPath = "assets/settings/story/dialog_npcs_listing.asset";

    private const string SceneEnding = ".scene";

    // Customization elements and the map

    public static string GetPathForCustomizationElement(Type type, string slug) =>
        $"{ROOT}/appearance/{type.Name}/{slug}/prefab_{slug}.prefab".ToLowerInvariant();

    /// <summary>
    /// The slug keeps its case and names both the folder and the file: "mint" gives
    /// "assets/_bundledassets/map/collectables/herbs/mint/prefab_mint.prefab".
    /// </summary>
    public static string GetPathForHerbPrefab(string slug) => $"{MAP_HERBS_PATH}/{slug}/prefab_{slug}.prefab";

    // Fights

    public static string GetMonsterSettingsPath(string slug) => $"{Monster(slug)}/{Lower(slug)}_settings.asset";

    /// <summary>
    /// "Wolf" gives "assets/_bundledassets/characters/monsters/s00/wolf/wolf_hq/wolf_hq.prefab".
    /// </summary>
    public static string GetMonsterPrefabPath_HQ(string slug) => $"{Monster(slug)}/{Lower(slug)}_hq/{Lower(slug)}_hq.prefab";

    public static string GetMonsterPrefabPath_LQ(string slug) => $"{Monster(slug)}/{Lower(slug)}_lq/{Lower(slug)}_lq.prefab";

    public static string GetMonsterPresentationPrefabPath_HQ(string slug) =>
        $"{Monster(slug)}/{Lower(slug)}_hq/{Lower(slug)}_hq_presentation.prefab";

    /// <summary>
    /// Shadows have their own "hq_monsters" tree beside the monsters' directory, without the "s00"
    /// level, so Monster cannot be used here.
    /// </summary>
    public static string GetMonsterShadowPrefabPath(string slug) =>
        $"{CHARACTERS_PATH}/hq_monsters/{Lower(slug)}_hq/prefab_shadow_{Lower(slug)}.prefab";

    public static string GetPathForDifficulty(string slug) => $"{DIFFICULTY_PATH}/{slug}.asset";

    public static string GetBehaviourAssetPath(string slug) => $"{AI_PATH}/{Lower(slug)}.asset";

    /// <summary>
    /// Shares its directory with GetBehaviourAssetPath, but keeps the case of the name.
    /// </summary>
    public static string GetPathForBrainPatch(string patchName) => $"{AI_PATH}/{patchName}.asset";

    public static string GetPathForScriptableSign(string slug) => $"{INVENTORY_SIGNS_PATH}/{slug}/sign_{slug}.asset";

    /// <summary>
    /// Takes the name with its prefix, which must be there because the first five characters are
    /// cut off to get the folder. "sign_fire" gives ".../signs/fire/sign_fire.asset", the same as
    /// GetPathForScriptableSign("fire").
    /// </summary>
    public static string GetPathForScriptableSignFullPath(string fullName) =>
        $"{INVENTORY_SIGNS_PATH}/{fullName["sign_".Length..]}/{fullName}.asset";

    public static string GetSkillPath(string slug) => $"{SKILL_PATH}/{slug}.asset";

    public static string GetPathForBackgroundScene(string backgroundName) =>
        $"{BACKGROUND_ASSETS_DIRECTORY_PATH}/{backgroundName}/{backgroundName}{SceneEnding}";

    public static string GetPathForShadowProjector() => $"{BACKGROUND_ASSETS_DIRECTORY_PATH}/_shared_prefabs/shadow_projector.prefab";

    public static string GetPathForShadowGroundPlane() =>
        $"{BACKGROUND_ASSETS_DIRECTORY_PATH}/_shared_prefabs/shadow_ground_plane.prefab";

    // Story

    public static string GetBehaviourGraphPath(string slug) => $"{BEHAVIOUR_GRAPH_DIRECTORY_PATH}/{Lower(slug)}.asset";

    public static string GetJournalLogPath(string slug) => $"{JOURNAL_LOGS_DIRECTORY_PATH}/{Lower(slug)}.asset";

    public static string GetInvestigationPath(string slug) => $"{INVESTIGATION_DIRECTORY_PATH}/{Lower(slug)}.prefab";

    /// <summary>The inverse of the address; empty if it is not that of an investigation.</summary>
    public static string GetInvestigationSlug(string assetPath)
    {
        const string directory = INVESTIGATION_DIRECTORY_PATH + "/";
        // The directory may stand anywhere in the path, so text before it does no harm.
        var start = assetPath.IndexOf(directory, StringComparison.Ordinal);
        var end = assetPath.Length - ".prefab".Length;
        // The directory has 43 characters, so for "lost_ring.prefab" in it, 59 in all, the slice
        // 43..52 is "lost_ring". The second test covers a path with nothing between directory and
        // ending, where the slice would be empty or its bounds reversed.
        return start < 0 || start + directory.Length >= end ? "" : assetPath[(start + directory.Length)..end];
    }

    public static string GetDialogGraphPath(string dialogName) =>
        $"{ROOT}/story/dialogs/{Lower(dialogName)}/{Lower(dialogName)}.asset";

    public static string GetDialogStaticObjectPath(string objectName) =>
        $"{STORY_ITEMS_DIRECTORY_PATH}/{Lower(objectName)}/prefab_{Lower(objectName)}.prefab";

    public static string GetCharacterShadowPrefabPath(string characterName) =>
        $"{ROOT}/story/assets/characters_hq/{Lower(characterName)}/prefab_shadow_{Lower(characterName)}.prefab";

    public static string GetCutsceneSettingsPath(string cutsceneName) => $"{Cutscene(cutsceneName)}/{Lower(cutsceneName)}.asset";

    public static string GetCutsceneGraphicPath(string cutsceneName, string assetSlug) =>
        $"{Cutscene(cutsceneName)}/graphics/graphic_{Lower(assetSlug)}_ppe.jpg";

    public static string GetCutsceneAnimationCurvePath(string cutsceneName, string assetSlug) =>
        $"{Cutscene(cutsceneName)}/curves/curve_{Lower(assetSlug)}.asset";

    public static string GetCutsceneTimelinePath(string cutsceneName, string assetSlug) =>
        $"{Cutscene(cutsceneName)}/timelines/timeline_{Lower(assetSlug)}.playable";

    // Names of sprites

    public static string GetBundleIconName(int bundleId) => $"bundle_{bundleId}";

    /// <summary>
    /// Has the "icon_bundle_" prefix, by which AtlasesLookUpTable finds the shop atlas.
    /// </summary>
    public static string GetBagIconName() => "icon_bundle_76";

    // Variants by gender

    /// <summary>Addresses of both variants: "…_m.ending" and "…_f.ending".</summary>
    public static string ReplaceGenderSuffixInPath(string path, Gender gender)
    {
        // The path must already end in one of the two suffixes, because two characters before the
        // extension are dropped whatever they are. For "hero_m.prefab" the extension has 7
        // characters, so 9 are cut, "hero" remains, and the female result is "hero_f.prefab".
        var ending = Path.GetExtension(path);
        return path[..^(ending.Length + "_m".Length)] + (gender == Gender.Female ? "_f" : "_m") + ending;
    }

    /// <summary>
    /// Here the male path has no suffix: "intro.prefab" stays as it is for a male and becomes
    /// "intro_f.prefab" for a female. A path without ".prefab" comes back unchanged for both.
    /// </summary>
    public static string TransformTimelinePathForGender(string path, Gender gender) =>
        gender == Gender.Male ? path : path.Replace(".prefab", "_f.prefab");

    /// <summary>
    /// Lowers the slug for the folder only, so callers lower it again for the file name.
    /// </summary>
    private static string Monster(string slug) => $"{MONSTER_ASSETS_DIRECTORY_PATH}/s00/{Lower(slug)}";

    private static string Cutscene(string name) => $"{ROOT}/story/cutscenes/{Lower(name)}";

    /// <summary>
    /// The invariant culture keeps addresses the same on every computer. Turkish rules, for
    /// instance, would turn "I" into a dotless letter, and the key would not be found.
    /// </summary>
    private static string Lower(string text) => text.ToLowerInvariant();
}
