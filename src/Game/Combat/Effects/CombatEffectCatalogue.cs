/*
 * Defines combat effects as entries of one table, each with a unit, a delegate and a flag that
 * says whether potions may improve it. Make looks up the entry and wraps it in a RuleEffect
 * together with a power and an apply time; when EffectModule applies that object, it passes its
 * multiplied power to the delegate. The delegate finds the module to change on the caster, or on
 * the caster's target, at that moment. Entries are static and shared by the effects of a type, so
 * they must keep no state of a caster or a fight.
 */
using MorvaneWorld.Player;
using static MorvaneWorld.Data.EffectBehaviourType;
using static MorvaneWorld.Data.Multiplier;

namespace MorvaneWorld.Combat;

/// <summary>Defines the behaviour and power unit of each combat effect type. Effects whose module is missing are ignored.</summary>
internal static class CombatEffectCatalogue
{
    /// <summary>
    /// Base value of the fire hit. The effect's own power is the chance of that hit, so raising the
    /// power makes it more frequent, not stronger.
    /// </summary>
    private const float FireDamage = 100;

    /// <summary>
    /// The delegates run on each application, not when the table is built, so conditions such as
    /// night, rain or oil are checked anew each time. A type listed twice would not fail: the later
    /// entry silently replaces the earlier one.
    /// </summary>
    private static readonly Dictionary<EffectBehaviourType, Rule> Rules = new()
    {
        [ImproveFastAttack] = Raise(Percent, c => Sword(c)?.FastAttackModifier),
        [ImproveStrongAttack] = Raise(Percent, c => Sword(c)?.StrongAttackModifier),
        [ImproveAttackPower] = Raise(Percent, c => Sword(c)?.AttackModifier),
        [ImproveDefense] = Raise(Percent, c => Sword(c)?.DefenseModifier),
        [ImproveFinisher] = Raise(Percent, c => Sword(c)?.FinisherModifier),
        [ImproveFinisherSlowMo] = Raise(Percent, c => Sword(c)?.FinisherSlowMo),
        [ImproveDeflect] = Raise(Percent, c => Sword(c)?.DeflectModifier),
        [ImproveNextAttackAfterDeflect] = new(Percent, ImproveFirstAttack),

        [ImproveOil] = Raise(Percent, c => OiledSword(c)?.OilModifier),
        [ImproveOilArmor] = Raise(Percent, c => OiledSword(c)?.OilArmorBonus),
        [ImproveOilFinisher] = Raise(Percent, c => OiledSword(c)?.OilFinisherBonus),

        [ImproveArmor] = Raise(Percent, c => Health(c)?.DamageReduction),
        [ImproveFinalBlowSurvival] = Raise(Percent, c => Health(c)?.FinalBlow),
        [LowerLowHPProc] = Raise(Percent, c => Health(c)?.HealthPercentageProc) with { CanBeImproved = false },
        [ImproveHealth] = new(Percent, (c, power, _) => Health(c)?.IncreaseHealth(power)),

        [ImproveAdrenalineGeneration] = Raise(Point, c => Adrenaline(c)?.AdrenalineModifier),
        [ImproveFastAttackAdrenalineGeneration] = Raise(Point, c => Adrenaline(c)?.FastAttackGeneration),
        [ImproveStrongAttackAdrenalineGeneration] = Raise(Point, c => Adrenaline(c)?.StrongAttackGeneration),
        [ImproveMinimumAdrenaline] = Raise(Percent, c => Adrenaline(c)?.MinimumAdrenalineModifier),
        [ImpairAdrenalineLoss] = Raise(Percent, c => Adrenaline(c)?.ImpairAdrenalineLoss),
        [GenerateAdrenaline] = new(Point, (c, power, _) => Adrenaline(c)?.GainAdrenaline(power)),

        [ImproveSigns] = Raise(Percent, c => Signs(c)?.DamageModifier),
        [ImproveVorth] = Raise(Percent, c => Signs(c)?.VorthModifier),
        [ImproveTessel] = Raise(Percent, c => Signs(c)?.TesselDamageModifier),
        [ImprovePyrraAdditionalDamageChange] = Raise(Percent, c => Signs(c)?.PyrraAdditionalDamageChance),
        [ImproveSignsSlowMo] = Raise(Percent, c => Signs(c)?.CastSlowMo),
        [ImproveSignsCooldownReduction] = Raise(Percent, c => Signs(c)?.CooldownModifier),
        [IncreaseSignDrawTime] = Raise(Point, c => Signs(c)?.DrawTimeModifier),
        [ImproveInstantSignRecoveryChance] =
            new(Percent, (c, power, _) => c.GetModule<SignsModule>()?.CooldownController.SetInstantRecoveryChance(power)),

        [ImproveBomb] = Raise(Percent, c => Bombs(c)?.BonusDamage),
        [ImproveBombSpeed] = Raise(Percent, c => Bombs(c)?.BombSpeed),
        [DecreaseBombThrowAngle] = Raise(Point, c => Bombs(c)?.BombAngle),

        [ImproveTesselAbsorb] = Raise(Percent, c => (c as PlayerCharacter)?.ShieldModifier),
        [ImprovePotionEffects] = Raise(Percent, c => (c as PlayerCharacter)?.PotionEffectModifier),
        [ImproveDamageOnLowHP] = Raise(Percent, c => (c as PlayerCharacter)?.OverallDamageMultiplier),
        [ImproveDamageDuringNight] = Raise(Percent, c => c is PlayerCharacter { Weather.IsNight: true } p ? p.OverallDamageMultiplier : null),
        [ImproveDamageWhenRaining] = Raise(Percent, c => c is PlayerCharacter { Weather.IsWet: true } p ? p.OverallDamageMultiplier : null),

        [AddEnemyCooldown] = new(Millisecond, IncreaseEnemyAttackCooldown),
        [DealPercentageDamage] = new(Percent, (c, share, data) =>
        {
            // Needs the triggering blow as the first data element; without it nothing happens. The
            // share is taken of the base value, without the blow's bonus: 200 with a share of 0.1
            // deals 20. The new Damage has no type and leaves the original blow untouched.
            if (data is [Damage blow, ..])
                DamageTarget(c, new Damage(blow.Value * share));
        }),
        [TryDealFireDamage] = new(Percent, DealFireDamage),
    };

    /// <summary>Returns null for types that have no effect in fights or that have their own class.</summary>
    public static CombatEffect? Make(EffectBehaviourType kind, float power, ApplyTime time) =>
        Rules.TryGetValue(kind, out var rule) ? new RuleEffect(kind, rule, power, time) : null;

    /// <summary>
    /// Builds the rule for effects that raise one modifier. The search runs at every application,
    /// and a null result, from a missing module or an unmet condition, skips the increase.
    /// </summary>
    private static Rule Raise(Multiplier unit, Func<ICharacter, Modifier?> find) =>
        new(unit, (caster, power, _) => find(caster)?.Increase(power));

    /// <summary>
    /// Null when the caster has no SwordModule, which the null-conditional access in the rules
    /// turns into no effect.
    /// </summary>
    private static SwordModifiers? Sword(ICharacter caster) => caster.GetModule<SwordModule>()?.SwordModifiers;

    /// <summary>
    /// Asks about the oil at the moment of application, so the same effect can work at one event
    /// and do nothing at another.
    /// </summary>
    private static SwordModifiers? OiledSword(ICharacter caster) => caster.HasUsedProperOil() ? Sword(caster) : null;

    /// <summary>
    /// Gives only the modifiers. The rule for instant recovery asks for SignsModule itself because
    /// it needs the CooldownController.
    /// </summary>
    private static SignsModifiers? Signs(ICharacter caster) => caster.GetModule<SignsModule>()?.SignsModifiers;

    private static Bomb3DModule? Bombs(ICharacter caster) => caster.GetModule<Bomb3DModule>();

    private static HealthModule? Health(ICharacter caster) => caster.GetModule<HealthModule>();

    private static AdrenalineModule? Adrenaline(ICharacter caster) => caster.GetModule<AdrenalineModule>();

    /// <summary>Does not stack.</summary>
    private static void ImproveFirstAttack(ICharacter caster, float power, IEffectData[] data) =>
        Sword(caster)?.FirstAttackModifier.Value = power;

    /// <summary>
    /// Delays the caster's target, not the caster; without a target or its EnemyAttackModule
    /// nothing happens.
    /// </summary>
    private static void IncreaseEnemyAttackCooldown(ICharacter caster, float seconds, IEffectData[] data) =>
        caster.GetTarget()?.GetModule<EnemyAttackModule>()?.AddCooldown(seconds);

    private static void DealFireDamage(ICharacter caster, float chance, IEffectData[] data)
    {
        // Rolls once per application, and a roll equal to the chance still hits. With a chance of
        // 0.25, a roll of 0.2 deals the damage and 0.3 does not.
        if (Host.Current.Chance.Next() <= chance)
            DamageTarget(caster, new Damage(FireDamage, Vulnerability.Type.Fire));
    }

    /// <summary>
    /// Reports the hit as HitType.Default without a direction, because it comes from an effect and
    /// not from a swing. Pass a new Damage each time, since the receiver changes its bonus.
    /// </summary>
    private static void DamageTarget(ICharacter caster, Damage damage) =>
        caster.GetTarget()?.GetModule<HealthModule>()?.DecreaseHealth(damage, HitType.Default, SwipeDirection.None);

    /// <param name="Apply">Receives the caster, the converted power and the event's data.</param>
    private sealed record Rule(Multiplier Unit, Action<ICharacter, float, IEffectData[]> Apply, bool CanBeImproved = true);

    /// <summary>
    /// Holds the power and time of one effect, while the rule is shared with others of its type.
    /// </summary>
    private sealed class RuleEffect(EffectBehaviourType kind, Rule rule, float power, ApplyTime time)
        : CombatEffect(power, time), IFightEffect
    {
        public override Multiplier Multiplier => rule.Unit;

        /// <summary>
        /// When false, SetFactor ignores potion factors and the factor stays 1; LowerLowHPProc
        /// relies on this.
        /// </summary>
        public override bool CanBeImproved => rule.CanBeImproved;

        public override EffectBehaviourType Kind => kind;

        /// <summary>
        /// Reads the power at each call, so the temporary multiplier that ApplyMultiplied sets
        /// around the call is included.
        /// </summary>
        public void Apply(ICharacter caster, params IEffectData[] data) => rule.Apply(caster, GetMultipliedPower(), data);

        public override string ToString() => kind.ToString();
    }
}
