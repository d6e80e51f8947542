/*
 * Hands its family and multiplied power to the caster's SwordModule each time it is applied; a
 * caster without that module is left unchanged.
 */
namespace MorvaneWorld.Combat;

/// <summary>Increases sword damage against one monster family.</summary>
public sealed class TryToImproveAttacksAgainstFamily(Family family, float power, ApplyTime time)
    : OilCombatEffect(family, power, time), IFightEffect
{
    public override Multiplier Multiplier => Multiplier.Percent;

    public void Apply(ICharacter caster, params IEffectData[] data) =>
        caster.GetModule<SwordModule>()?.TryToImproveAttacksAgainstFamily(Family, GetMultipliedPower());
}
