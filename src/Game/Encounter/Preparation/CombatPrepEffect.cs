namespace MorvaneWorld.Encounter;

/// <summary>An equipment effect that is applied when the preparation screen opens.</summary>
public abstract class CombatPrepEffect(float power, ApplyTime time) : UtilityDummy(power, time)
{
    public abstract void Apply(Container container, CombatPreparationController controller);
}

/// <summary>Equips a potion. The effect's power is the potion's id.</summary>
public sealed class EquipPotion(IIntStorage<Potion> potions, float power, ApplyTime time) : CombatPrepEffect(power, time)
{
    /// <summary>Descriptions show the potion's strength rather than its id.</summary>
    public override string? OverrideTag =>
        potions.TryGetValue((int)Power, out var potion) ? potion.GetEffectWithHighestPower()?.GetPower().ToString() : null;

    public override void Apply(Container container, CombatPreparationController controller)
    {
        if (potions.TryGetValue((int)Power, out var potion))
            controller.ForceEquip([potion]);
    }
}
