namespace MorvaneWorld.Data;

/// <summary>An oil that is applied to the sword before a fight. Each of its effects is against one monster family.</summary>
public sealed class Oil(ItemIcons? icons = null) : TimedItem(icons)
{
    /// <summary>Whether using it against the right family grants additional experience.</summary>
    public bool XPMatching { get; init; }

    public override ItemTypeIds GetItemType() => ItemTypeIds.Oils;

    /// <summary>Whether one of the oil's strongest effects is against this family.</summary>
    public bool IsForFamily(Family family)
    {
        var effects = PlayerModifier.Effects.Cast<OilCombatEffect>().ToArray();
        if (effects.Length == 0)
            return false;
        var strongest = effects.Max(effect => effect.GetMultipliedPower());
        return effects.Any(effect => effect.GetMultipliedPower() == strongest && effect.Family == family);
    }
}

/// <summary>Sorts oils by their bonus against a monster family, highest first.</summary>
public sealed class OilByBonusDamageComparer(Family targetFamily) : IComparer<Oil>
{
    public int Compare(Oil? x, Oil? y) => (x, y) switch
    {
        (null, null) => 0,
        (null, _) => 1,
        (_, null) => -1,
        _ => (GetOilBonusForFamily(y, targetFamily) ?? 0).CompareTo(GetOilBonusForFamily(x, targetFamily) ?? 0),
    };

    /// <summary>Returns null when the oil has no effect against the family.</summary>
    public static float? GetOilBonusForFamily(Oil oil, Family family) =>
        oil.PlayerModifier.Effects.Cast<OilCombatEffect>().FirstOrDefault(effect => effect.Family == family)?.GetMultipliedPower();
}
