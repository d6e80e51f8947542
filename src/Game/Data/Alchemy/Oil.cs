using MorvaneWorld.Combat;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>Put on the blade before a fight. Each of its effects is for one family of monsters.</summary>
public sealed class Oil(ItemIcons? icons = null) : TimedItem(icons)
{
    /// <summary>Whether using it on the right family brings experience of its own.</summary>
    public bool XPMatching { get; init; }

    public override ItemTypeIds GetItemType() => ItemTypeIds.Oils;

    /// <summary>Whether this is the proper oil for a family: one of its strongest effects is meant for it.</summary>
    public bool IsForFamily(Family family)
    {
        var effects = PlayerModifier.Effects.Cast<OilCombatEffect>().ToArray();
        if (effects.Length == 0)
            return false;
        var strongest = effects.Max(effect => effect.GetMultipliedPower());
        return effects.Any(effect => effect.GetMultipliedPower() == strongest && effect.Family == family);
    }
}

/// <summary>Sorts oils by what they do against one family, the best first.</summary>
public sealed class OilByBonusDamageComparer(Family targetFamily) : IComparer<Oil>
{
    public int Compare(Oil? x, Oil? y) => (x, y) switch
    {
        (null, null) => 0,
        (null, _) => 1,
        (_, null) => -1,
        _ => (GetOilBonusForFamily(y, targetFamily) ?? 0).CompareTo(GetOilBonusForFamily(x, targetFamily) ?? 0),
    };

    /// <summary>Nothing when the oil does nothing against the family.</summary>
    public static float? GetOilBonusForFamily(Oil oil, Family family) =>
        oil.PlayerModifier.Effects.Cast<OilCombatEffect>().FirstOrDefault(effect => effect.Family == family)?.GetMultipliedPower();
}
