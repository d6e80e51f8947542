namespace MorvaneWorld.Data;

/// <summary>The unit of an effect's power in the data.</summary>
public enum Multiplier
{
    None = 0,
    Point = 1,
    Percent = 2,
    Permille = 3,
    Millisecond = 4,
}

/// <summary>An effect that applies during fights. It belongs to the character who has it, even if it affects the opponent.</summary>
public abstract class CombatEffect(float power, ApplyTime time) : Effect(power, time)
{
    public abstract Multiplier Multiplier { get; }

    /// <summary>The type in the catalogue, or None for effects with their own class.</summary>
    public virtual EffectBehaviourType Kind => EffectBehaviourType.None;

    public override float GetMultipliedPower() => base.GetMultipliedPower() / Multiplier switch
    {
        Multiplier.Percent => 100,
        Multiplier.Permille or Multiplier.Millisecond => 1000,
        _ => 1,
    };

    public override float GetPower() => Power / Multiplier switch
    {
        Multiplier.Permille => 10,
        Multiplier.Millisecond => 1000,
        _ => 1,
    };
}

/// <summary>An effect against one monster family.</summary>
public abstract class OilCombatEffect(Family family, float power, ApplyTime time) : CombatEffect(power, time)
{
    public Family Family => family;
}

/// <summary>A marker effect without behaviour. Other code checks whether it is present.</summary>
public class Dummy(float power, ApplyTime time) : CombatEffect(power, time)
{
    public override Multiplier Multiplier => Multiplier.None;
}
