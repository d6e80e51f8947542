namespace MorvaneWorld.Data;

/// <summary>Replaces value tags in descriptions by the powers of effects.</summary>
public static class EffectDescriptions
{
    /// <summary>Replaces the value tags of a record's description: combat effects first, then utility effects.</summary>
    public static string ReplaceEffects(
        string description, IReadOnlyList<CombatEffect> combatEffects, IReadOnlyList<UtilityEffect> utilityEffects)
    {
        var index = 0;
        foreach (var effect in combatEffects.Concat<Effect>(utilityEffects))
        {
            description = string.IsNullOrEmpty(effect.OverrideTag)
                ? LocalizationHelper.ReplaceTag(description, index, effect.GetPower())
                : LocalizationHelper.ReplaceTag(description, index, effect.OverrideTag);
            index++;
        }

        return description;
    }

    public static string ReplaceEffects<T>(string description, IEnumerable<T> effects)
        where T : Effect
    {
        var index = 0;
        foreach (var effect in effects)
            description = LocalizationHelper.ReplaceTag(description, index++, effect.GetPower());
        return description;
    }
}
