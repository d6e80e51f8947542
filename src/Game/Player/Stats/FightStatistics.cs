using MorvaneWorld.Combat;

namespace MorvaneWorld.Player;

/// <summary>The player's statistics as a fight that starts now uses them: with equipment, skills and active potions.</summary>
public sealed class FightStatistics(
    IPlayerStats stats, IPlayerInventory inventory, IPlayerSkills skills, IPlayerModifiers modifiers, ICombatConfigData combatConfig,
    Container container)
{
    private readonly ActiveConsumables consumables = container.Create<ActiveConsumables>();

    /// <summary>Defence is the percentage of a blow that a parry stops. The player's own value of it has no effect in fights.</summary>
    public float Get(PlayerStatType type) => type switch
    {
        PlayerStatType.Defense => 100 * (combatConfig.ParryDamageDamper + Bonus(EffectBehaviourType.ImproveDefense)),
        PlayerStatType.Attack => Improved(type, EffectBehaviourType.ImproveAttackPower),
        PlayerStatType.Health => Improved(type, EffectBehaviourType.ImproveHealth),
        PlayerStatType.Power => Improved(type, EffectBehaviourType.ImproveSigns),
        _ => stats.GetStat(type)?.GetTrueValue() ?? 0,
    };

    private float Improved(PlayerStatType type, EffectBehaviourType effect) => stats.GetStat(type)!.GetTrueValue() * (1 + Bonus(effect));

    /// <summary>The sum of all effects of this type that apply from the start of a fight.</summary>
    private float Bonus(EffectBehaviourType kind)
    {
        CombatEffect[] effects =
        [
            .. modifiers.GetActiveEffects(),
            .. skills.GetOwnedSkills().SelectMany(skill => skill.SkillEffects),
            .. inventory.EquippedArmor?.Effects ?? [],
            .. inventory.EquippedSword?.Effects ?? [],
        ];
        consumables.ImprovePotions(effects, Sum(EffectBehaviourType.ImprovePotionEffects, ApplyTime.OnPreStart));
        return Sum(kind, ApplyTime.OnStart, ApplyTime.OnStartOptional);

        float Sum(EffectBehaviourType type, params ApplyTime[] times) =>
            effects.Where(effect => effect.Kind == type && times.Contains(effect.Time)).Sum(effect => effect.GetMultipliedPower());
    }
}
