/*
 * Defines weapons and the swords derived from them, which share one item type but differ in
 * effects and preview model.
 */
namespace MorvaneWorld.Data;

public class Weapon(ItemIcons? icons = null) : Appearance(icons)
{
    public override ItemTypeIds GetItemType() => ItemTypeIds.Swords;
}

public sealed class Sword(ItemIcons? icons = null) : Weapon(icons)
{
    public IReadOnlyList<CombatEffect> Effects { get; init; } = [];

    public IReadOnlyList<UtilityEffect> UtilityEffects { get; init; } = [];

    public SwordType SwordType { get; init; }

    /// <summary>Priority for automatic selection.</summary>
    public int AutoEquipPriority { get; init; }

    /// <summary>
    /// Inserts the suffix before the file ending, so "a/b.prefab" becomes "a/b_hq.prefab". A path
    /// without that ending is returned unchanged.
    /// </summary>
    public override string GetPreviewPath() =>
        PrefabPath.IndexOf(".prefab", StringComparison.Ordinal) is >= 0 and var ending ? PrefabPath.Insert(ending, "_hq") : PrefabPath;
}
