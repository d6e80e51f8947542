using MorvaneWorld.Data;

namespace MorvaneWorld.Combat;

/// <summary>The unit in which an effect's power is written in the data.</summary>
public enum Multiplier
{
    None = 0,
    Point = 1,
    Percent = 2,
    Permille = 3,
    Millisecond = 4,
}

/// <summary>Something that an effect is told about its moment, such as the blow that was struck.</summary>
public interface IEffectData;

/// <summary>Changes a fight. It belongs to the character who carries it, also when it harms the other.</summary>
public abstract class CombatEffect(float power, ApplyTime time) : Effect(power, time)
{
    public abstract Multiplier Multiplier { get; }

    /// <summary>The row of <see cref="CombatEffectCatalogue"/> that it was made from; none for effects with a class of their own.</summary>
    public virtual EffectBehaviourType Kind => EffectBehaviourType.None;

    public abstract void Apply(ICharacter caster, params IEffectData[] data);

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

/// <summary>Works against one family of monsters.</summary>
public abstract class OilCombatEffect(Family family, float power, ApplyTime time) : CombatEffect(power, time)
{
    public Family Family => family;
}

/// <summary>Strengthens the sword when the target is of this family.</summary>
public sealed class TryToImproveAttacksAgainstFamily(Family family, float power, ApplyTime time) : OilCombatEffect(family, power, time)
{
    public override Multiplier Multiplier => Multiplier.Percent;

    public override void Apply(ICharacter caster, params IEffectData[] data) =>
        caster.GetModule<SwordModule>()?.TryToImproveAttacksAgainstFamily(Family, GetMultipliedPower());
}

/// <summary>Does nothing in a fight; it is there to be looked up by others.</summary>
public class Dummy(float power, ApplyTime time) : CombatEffect(power, time)
{
    public override Multiplier Multiplier => Multiplier.None;

    public override void Apply(ICharacter caster, params IEffectData[] data)
    {
    }
}
