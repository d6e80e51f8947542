/*
 * Turns catalogue rows into effect objects. GetEffectLists sorts rows by the category of their
 * effect type and passes each to GetEffect or GetUtilityEffect, which pick the class by type.
 * GetEffect handles the types with their own class and leaves the others to CombatEffectCatalogue,
 * with an inert Dummy as the last resort.
 */
using static MorvaneWorld.Data.EffectBehaviourType;
using ItemEffect = MorvaneWorld.Protocol.StaticData.Container.ItemEffect;

namespace MorvaneWorld.Combat;

/// <summary>Creates effect objects from catalogue rows.</summary>
/// <param name="families">Monster families, for effects against one family.</param>
/// <param name="potions">Potions, for the effect that applies one.</param>
public sealed class Effects(IEnumStorage<Family.ID, Family> families, IIntStorage<Potion> potions) : IEffectFactory
{
    /// <summary>
    /// Length of both the plain and the delayed heal over time.
    /// </summary>
    private const float HealingSeconds = 3;
    /// <summary>
    /// Wait before the delayed heal begins, so it ends about 3.4 seconds after its trigger.
    /// </summary>
    private const float HealingDelay = 0.4f;

    /// <summary>Creates a combat effect. Types without behaviour in fights become a <see cref="Dummy"/>.</summary>
    public CombatEffect GetEffect(ItemEffect row)
    {
        // The cast accepts undefined numbers; these reach the default case and become a Dummy
        // instead of failing.
        var kind = (EffectBehaviourType)row.EffectId;
        var power = row.Power;
        var time = (ApplyTime)row.EffectApplyTypeId;
        // The family id follows from the position in the range: ImproveAttacksAgainstGhastrils
        // gives 1, the next type 2. Both enums must therefore keep the same order without gaps.
        return kind switch
        {
            >= ImproveAttacksAgainstGhastrils and <= ImproveAttacksAgainstCursed =>
                new TryToImproveAttacksAgainstFamily(families.Get((Family.ID)(kind - ImproveAttacksAgainstGhastrils + 1)), power, time),
            EffectBehaviourType.IncreaseExperience => new IncreaseExperience(power, ApplyTime.None),
            EffectBehaviourType.IncreaseInteractionDistance => new IncreaseInteractionDistance(power, time),
            EffectBehaviourType.Heal => new Heal(power, time),
            EffectBehaviourType.HealOverTime => new HealOverTime(HealingSeconds, power, time),
            DelayedHeal => new DelayedEffect(new HealOverTime(HealingSeconds, power, ApplyTime.None), HealingDelay, power, time),
            ShortenCraftingTime or IncreaseIngredientsGathering => new Dummy(power, ApplyTime.None),
            _ => CombatEffectCatalogue.Make(kind, power, time) ?? new Dummy(0, ApplyTime.None),
        };
    }

    /// <summary>
    /// Some types replace the row's time or ignore its power: the sign and technique unlocks set
    /// their own. IncreaseExperience is also handled in GetEffect, so the category of the row
    /// decides which class it becomes.
    /// </summary>
    public UtilityEffect GetUtilityEffect(ItemEffect row)
    {
        var kind = (EffectBehaviourType)row.EffectId;
        var power = row.Power;
        var time = (ApplyTime)row.EffectApplyTypeId;
        return kind switch
        {
            UnlockVorth => new UnlockSign("vorth"),
            UnlockPyrra => new UnlockSign("pyrra"),
            UnlockTessel => new UnlockSign("tessel"),
            UnlockFastAttack => new UnlockBrainPatch("fastswordattack"),
            UnlockStrongAttack => new UnlockBrainPatch("strongswordattack"),
            UnlockParry => new UnlockBrainPatch("parry"),
            UnlockDeflect => new UnlockBrainPatch("deflect"),
            EffectBehaviourType.GrantAdditionalPotion => new GrantAdditionalPotion(time),
            CraftBombs => new CraftBombsAbility(),
            EffectBehaviourType.UnlockBaits => new UnlockBaits(power, time),
            EffectBehaviourType.UnlockPotionRecipe => new UnlockPotionRecipe(power, time),
            EffectBehaviourType.UnlockBaitRecipe => new UnlockBaitRecipe(power, time),
            EffectBehaviourType.IncreaseExperience => new UtilityIncreaseExperience(power, time),
            MorvaneAuraInterval => new UtilityMorvaneAuraInterval(power, ApplyTime.None),
            MorvaneAuraMonsters => new UtilityMorvaneAuraMonsters(power, ApplyTime.None),
            EffectBehaviourType.UnlockBrewer => new UnlockBrewer(power, ApplyTime.None),
            UnlockFeature => new UtilityUnlockFeature(power, ApplyTime.OnAdded),
            EffectBehaviourType.EquipPotion => new Encounter.EquipPotion(potions, power, time),
            _ => new UtilityDummy(power, time),
        };
    }

    /// <summary>
    /// Keeps the order of the rows within each list, which matters because ReplaceEffects numbers
    /// the description tags by position, combat effects first.
    /// </summary>
    public (List<CombatEffect> Combat, List<UtilityEffect> Utility) GetEffectLists(
        IEnumerable<ItemEffect> rows, IReadOnlyDictionary<int, int> types)
    {
        var combat = new List<CombatEffect>();
        var utility = new List<UtilityEffect>();
        foreach (var row in rows)
        {
            // An effect id missing from the map yields 0, which matches no case, so the row is
            // left out of both lists.
            switch (types.GetValueOrDefault(row.EffectId))
            {
                case 1:
                    combat.Add(GetEffect(row));
                    break;
                case 2 or 4:
                    utility.Add(GetUtilityEffect(row));
                    break;
            }
        }

        return (combat, utility);
    }
}
