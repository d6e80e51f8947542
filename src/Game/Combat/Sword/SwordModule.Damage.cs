/*
 * Works out the damage of sword hits from the player's attack, the combat config and
 * SwordModifiers, and passes it to the player. The oil methods only raise a modifier, which later
 * calculations read.
 */
namespace MorvaneWorld.Combat;

public sealed partial class SwordModule
{
    /// <summary>
    /// The multiplier scales the value, while bonuses are summed and handed over separately. Attack
    /// 50, multiplier 1.5, StrongAttackModifier 0.2 and AttackModifier 0.1 give a strong hit a
    /// value of 75 and, without oil, a bonus of 0.3.
    /// </summary>
    public Damage CalculateSwordDamage(HitType hitType)
    {
        var modifiers = SwordModifiers;
        var finisher = 1 + modifiers.FinisherModifier.Value;
        var (multiplier, bonus) = hitType switch
        {
            HitType.Fast => (combatConfig.GoodDamageMultiplier, modifiers.FastAttackModifier.Value),
            HitType.Strong => (combatConfig.PerfectDamageMultiplier, modifiers.StrongAttackModifier.Value),
            HitType.First => (combatConfig.PerfectDamageMultiplier, modifiers.FirstAttackModifier.Value + modifiers.StrongAttackModifier.Value),
            HitType.ImproperFinisher => (combatConfig.PoorComboDamageMultiplier * finisher, modifiers.OilFinisherBonus.Value),
            HitType.ProperFinisher => (combatConfig.PerfectComboDamageMultiplier * finisher, modifiers.OilFinisherBonus.Value),
            _ => (1, 0),
        };
        return new(multiplier * player.Attack.GetTrueValue(), DamageType, bonus + modifiers.AttackModifier.Value + modifiers.OilModifier.Value);
    }

    /// <summary>Additional damage reduction by a parry or deflect.</summary>
    public float CalculateDefenseValue() => SwordModifiers.DefenseModifier.Value + SwordModifiers.OilArmorBonus.Value;

    public void DealSwordDamage(SwipeDirection direction, HitType hitType)
    {
        // Comes before the damage is calculated, so modifiers changed by these effects count for
        // this hit.
        player.EffectModule.Apply(ApplyTime.OnAttack);
        player.Enemy?.MonoExtension.PlaySwordHit(direction, hitType);
        // Finishers are not reported as fast or strong attacks.
        if (hitType is HitType.Fast or HitType.Strong or HitType.First)
            player.OnSwordAttack(hitType == HitType.Fast ? Vulnerability.Type.Fast : Vulnerability.Type.Strong);
        player.DealDamage(CalculateSwordDamage(hitType), hitType, direction);
    }

    public void DealDeflectDamage(Damage damage) =>
        player.DealDamage(damage * SwordModifiers.DeflectModifier.Value, HitType.Deflect, SwipeDirection.None);

    public void TryToImproveOilModifier(float power) => SwordModifiers.OilModifier.Increase(power);

    public void TryToImproveAttacksAgainstFamily(Family family, float power)
    {
        // Checked only at the time of the call; the increase stays in OilModifier.
        if (player.Enemy?.GetFamily().Id == family.Id)
            TryToImproveOilModifier(power);
    }
}
