using MorvaneWorld.Data;

namespace MorvaneWorld.Combat;

/// <summary>Context data of the event that triggers an effect, such as the damage dealt.</summary>
public interface IEffectData;

/// <summary>The behaviour of a <see cref="CombatEffect"/>. Effects without it are markers.</summary>
public interface IFightEffect
{
    void Apply(ICharacter caster, params IEffectData[] data);
}

public static class CombatEffectExtensions
{
    /// <summary>Applies the effect, if it has behaviour.</summary>
    public static void Apply(this CombatEffect effect, ICharacter caster, params IEffectData[] data) =>
        (effect as IFightEffect)?.Apply(caster, data);
}

/// <summary>Increases sword damage against one monster family.</summary>
public sealed class TryToImproveAttacksAgainstFamily(Family family, float power, ApplyTime time)
    : OilCombatEffect(family, power, time), IFightEffect
{
    public override Multiplier Multiplier => Multiplier.Percent;

    public void Apply(ICharacter caster, params IEffectData[] data) =>
        caster.GetModule<SwordModule>()?.TryToImproveAttacksAgainstFamily(Family, GetMultipliedPower());
}
