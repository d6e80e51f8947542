using MorvaneWorld.Ui;

namespace MorvaneWorld.Combat;

/// <summary>Writes the powers of effects into the value tags of a description.</summary>
public static class EffectDescriptions
{
    /// <summary>Fills in what the effects of a record are worth: first those for fights, then the others.</summary>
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
