using static MorvaneWorld.Combat.EffectBehaviourType;

namespace MorvaneWorld.Combat;

/// <summary>Strengthens the player against one family of monsters.</summary>
public sealed class TryToImproveAttacksAgainstFamily(Data.Family family, float power, ApplyTime time)
    : OilCombatEffect(family, power, time)
{
    public override Multiplier Multiplier => Multiplier.Percent;
}

/// <summary>
/// The effects that change how a fight goes, with the unit of each. Until fights are there they know their power and
/// moment, so that descriptions are right, and do nothing.
/// </summary>
internal static class CombatEffectCatalogue
{
    private static readonly Dictionary<EffectBehaviourType, Multiplier> Units = new()
    {
        [ImproveFastAttack] = Multiplier.Percent,
        [ImproveStrongAttack] = Multiplier.Percent,
        [ImproveDefense] = Multiplier.Percent,
        [GenerateAdrenaline] = Multiplier.Point,
        [ImproveNextAttackAfterDeflect] = Multiplier.Percent,
        [ImproveFinisher] = Multiplier.Percent,
        [ImproveFinisherSlowMo] = Multiplier.Percent,
        [AddEnemyCooldown] = Multiplier.Millisecond,
        [ImproveArmor] = Multiplier.Percent,
        [ImproveFinalBlowSurvival] = Multiplier.Percent,
        [ImproveVorth] = Multiplier.Percent,
        [ImproveTessel] = Multiplier.Percent,
        [ImproveSignsSlowMo] = Multiplier.Percent,
        [ImproveInstantSignRecoveryChance] = Multiplier.Percent,
        [ImproveOilFinisher] = Multiplier.Percent,
        [ImproveBombSpeed] = Multiplier.Percent,
        [ImproveSignsCooldownReduction] = Multiplier.Percent,
        [ImproveDamageDuringNight] = Multiplier.Percent,
        [ImproveDamageWhenRaining] = Multiplier.Percent,
        [ImproveDamageOnLowHP] = Multiplier.Percent,
        [LowerLowHPProc] = Multiplier.Percent,
        [ImproveOil] = Multiplier.Percent,
        [ImproveOilArmor] = Multiplier.Percent,
        [ImproveBomb] = Multiplier.Percent,
        [ImprovePyrraAdditionalDamageChange] = Multiplier.Percent,
        [ImproveSigns] = Multiplier.Percent,
        [ImproveFastAttackAdrenalineGeneration] = Multiplier.Point,
        [ImproveStrongAttackAdrenalineGeneration] = Multiplier.Point,
        [ImproveHealth] = Multiplier.Percent,
        [ImproveAttackPower] = Multiplier.Percent,
        [ImproveAdrenalineGeneration] = Multiplier.Point,
        [DealPercentageDamage] = Multiplier.Percent,
        [TryDealFireDamage] = Multiplier.Percent,
        [ImproveMinimumAdrenaline] = Multiplier.Percent,
        [ImprovePotionEffects] = Multiplier.Percent,
        [IncreaseSignDrawTime] = Multiplier.Point,
        [ImproveTesselAbsorb] = Multiplier.Percent,
        [DecreaseBombThrowAngle] = Multiplier.Point,
        [ImpairAdrenalineLoss] = Multiplier.Percent,
        [ImproveDeflect] = Multiplier.Percent,
    };

    public static CombatEffect? Make(EffectBehaviourType kind, float power, ApplyTime time) =>
        Units.TryGetValue(kind, out var unit) ? new Waiting(kind, unit, power, time) : null;

    private sealed class Waiting(EffectBehaviourType kind, Multiplier unit, float power, ApplyTime time) : CombatEffect(power, time)
    {
        public override Multiplier Multiplier => unit;

        public override EffectBehaviourType Kind => kind;

        public override void Apply(ICharacter caster, params IEffectData[] data)
        {
        }

        public override string ToString() => kind.ToString();
    }
}
