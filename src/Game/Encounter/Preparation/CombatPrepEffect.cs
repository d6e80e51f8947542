using MorvaneWorld.Combat;
using MorvaneWorld.Data;

namespace MorvaneWorld.Encounter;

/// <summary>An effect of the player's equipment that acts when the preparation screen opens.</summary>
public abstract class CombatPrepEffect(float power, ApplyTime time) : UtilityDummy(power, time)
{
    public abstract void Apply(Container container, CombatPreparationController controller);
}

/// <summary>Forces the potion whose id is the effect's power.</summary>
public sealed class EquipPotion(float power, ApplyTime time) : CombatPrepEffect(power, time)
{
    public override void Apply(Container container, CombatPreparationController controller)
    {
        if (container.Resolve<IIntStorage<Potion>>().TryGetValue((int)Power, out var potion))
            controller.ForceEquip([potion]);
    }
}
