using MorvaneWorld.Combat;
using MorvaneWorld.Data;

namespace MorvaneWorld.Encounter;

/// <summary>An effect of the player's equipment that acts when the preparation screen opens.</summary>
public abstract class CombatPrepEffect(float power, ApplyTime time) : UtilityDummy(power, time)
{
    public abstract void Apply(Container container, CombatPreparationController controller);
}

/// <summary>Forces the potion whose id is the effect's power.</summary>
public sealed class EquipPotion(IIntStorage<Potion> potions, float power, ApplyTime time) : CombatPrepEffect(power, time)
{
    /// <summary>Descriptions show the potion's strength instead of its id.</summary>
    public override string? OverrideTag =>
        potions.TryGetValue((int)Power, out var potion) ? potion.GetEffectWithHighestPower()?.GetPower().ToString() : null;

    public override void Apply(Container container, CombatPreparationController controller)
    {
        if (potions.TryGetValue((int)Power, out var potion))
            controller.ForceEquip([potion]);
    }
}
