using MorvaneWorld.Data;

namespace MorvaneWorld.Combat;

/// <summary>The unit of an effect's power in the data.</summary>
public enum Multiplier
{
    None = 0,
    Point = 1,
    Percent = 2,
    Permille = 3,
    Millisecond = 4,
}

/// <summary>Context data of the event that triggers an effect, such as the damage dealt.</summary>
public interface IEffectData;

/// <summary>An effect that applies during fights. It belongs to the character who has it, even if it affects the opponent.</summary>
public abstract class CombatEffect(float power, ApplyTime time) : Effect(power, time)
{
    public abstract Multiplier Multiplier { get; }

    /// <summary>
    /// The row of <see cref="CombatEffectCatalogue"/> that it was created from, or None for effects with their own class.
    /// </summary>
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

/// <summary>An effect against one monster family.</summary>
public abstract class OilCombatEffect(Family family, float power, ApplyTime time) : CombatEffect(power, time)
{
    public Family Family => family;
}

/// <summary>Increases sword damage against one monster family.</summary>
public sealed class TryToImproveAttacksAgainstFamily(Family family, float power, ApplyTime time) : OilCombatEffect(family, power, time)
{
    public override Multiplier Multiplier => Multiplier.Percent;

    public override void Apply(ICharacter caster, params IEffectData[] data) =>
        caster.GetModule<SwordModule>()?.TryToImproveAttacksAgainstFamily(Family, GetMultipliedPower());
}

/// <summary>A marker effect without behaviour. Other code checks whether it is present.</summary>
public class Dummy(float power, ApplyTime time) : CombatEffect(power, time)
{
    public override Multiplier Multiplier => Multiplier.None;

    public override void Apply(ICharacter caster, params IEffectData[] data)
    {
    }
}
