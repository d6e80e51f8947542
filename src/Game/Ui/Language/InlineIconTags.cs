/*
 * Builds the sprite markup that puts icons inside label texts. The ready-made tags are filled
 * once, when the class is initialised, and GetRarityIcon builds its tag on each call; both go
 * through InlineTagWithIcon. Icon names are inserted as they are and not checked here, so a
 * misspelt name still yields a well-formed tag.
 */
namespace MorvaneWorld.Ui;

/// <summary>Icons in texts.</summary>
public static class InlineIconTags
{
    public static readonly string SOFT_CURRENCY_TAG = InlineTagWithIcon("tmp_coin");
    public static readonly string HARD_CURRENCY_TAG = InlineTagWithIcon("tmp_hard_currency");
    /// <summary>
    /// Shares its icon with InventoryTintedTag, but without the tint attribute.
    /// </summary>
    public static readonly string INVENTORY_LIGHT_TAG = InlineTagWithIcon("inventory_light");
    public static readonly string INVENTORY_DARK_TAG = InlineTagWithIcon("tmp_inventory");
    /// <summary>
    /// Not every icon name starts with "tmp_", so the full name has to be given here;
    /// InlineTagWithIcon adds no prefix.
    /// </summary>
    public static readonly string OVERWEIGHT_ICON_TAG = InlineTagWithIcon("weight_red");
    public static readonly string QUEST_GIVER_ICON_TAG = InlineTagWithIcon("tmp_quest_giver");
    public static readonly string QUEST_POI_ICON_TAG = InlineTagWithIcon("tmp_quest_poi");
    public static readonly string BLACKSMITH_ICON_TAG = InlineTagWithIcon("tmp_blacksmith");
    /// <summary>
    /// This tag and the next two equal what GetRarityIcon returns for "common", "rare" and
    /// "legendary", so a renamed icon must change in both places.
    /// </summary>
    public static readonly string MONSTER_COMMON_ICON_TAG = InlineTagWithIcon("tmp_common");
    public static readonly string MONSTER_RARE_ICON_TAG = InlineTagWithIcon("tmp_rare");
    public static readonly string MONSTER_LEGENDARY_ICON_TAG = InlineTagWithIcon("tmp_legendary");
    public static readonly string TIME_ICON_TAG = InlineTagWithIcon("tmp_timer");
    public static readonly string CHECKED_ICON_TAG = InlineTagWithIcon("tmp_checked");
    public static readonly string CHECKED_LIGHT_ICON_TAG = InlineTagWithIcon("tmp_checked_light");
    public static readonly string INFINITY_ICON_TAG = InlineTagWithIcon("tmp_infinity");
    public static readonly string UPGRADE_DISABLED_TAG = InlineTagWithIcon("tmp_upgrade_disabled");
    public static readonly string UPGRADE_NEW_TAG = InlineTagWithIcon("tmp_upgrade_new");
    /// <summary>
    /// The unlocked state uses the plain "tmp_upgrade" icon, while the other upgrade states add a
    /// suffix to that name.
    /// </summary>
    public static readonly string UPGRADE_UNLOCKED_TAG = InlineTagWithIcon("tmp_upgrade");
    public static readonly string UPGRADE_LOCKED_TAG = InlineTagWithIcon("tmp_upgrade_locked");
    public static readonly string UPGRADE_LOCKED_LIGHT_TAG = InlineTagWithIcon("tmp_upgrade_locked_light");
    public static readonly string SKILLUP_GLOW_BIG = InlineTagWithIcon("skillup_light_big");
    public static readonly string PACK_ICON = InlineTagWithIcon("tmp_pack_icon");
    /// <summary>
    /// The tint makes the icon follow the text colour: the attribute tint=1 is added after the name
    /// "inventory_light".
    /// </summary>
    public static readonly string InventoryTintedTag = InlineTagWithIcon("inventory_light", isTinted: true);
    public static readonly string DurabilityIconTag = InlineTagWithIcon("tmp_durability");
    public static readonly string BrokenDurabilityIconTag = InlineTagWithIcon("tmp_broken_durability");
    public static readonly string BulletIconTag = InlineTagWithIcon("tmp_bullet");
    public static readonly string FinishCraftingIconTag = InlineTagWithIcon("tmp_finish");
    public static readonly string RequiredLevelIconTag = InlineTagWithIcon("tmp_required_level");
    public static readonly string AttributeUpTag = InlineTagWithIcon("tmp_attribute_up");

    /// <param name="isTinted">Whether the icon has the colour of the surrounding text.</param>
    public static string InlineTagWithIcon(string iconTag, bool isTinted = false) =>
        $"<sprite name=\"{iconTag}\"{(isTinted ? " tint=1" : "")}>";

    /// <summary>
    /// The slug is appended unchanged, so "rare" gives the icon "tmp_rare". Case matters for the
    /// resulting name, and the slugs in GUIConstants are lower case.
    /// </summary>
    public static string GetRarityIcon(string raritySlug) => InlineTagWithIcon("tmp_" + raritySlug);
}
