namespace MorvaneWorld.Combat;

/// <summary>Context data of the event that triggers an effect, such as the damage dealt.</summary>
public interface IEffectData;

/// <summary>The behaviour of a <see cref="CombatEffect"/>. Effects without it are markers.</summary>
public interface IFightEffect
{
    void Apply(ICharacter caster, params IEffectData[] data);
}

public static class CombatEffectExtensions
{
    /// <summary>Applies the effect, if it has behaviour.</summary>
    public static void Apply(this CombatEffect effect, ICharacter caster, params IEffectData[] data) =>
        (effect as IFightEffect)?.Apply(caster, data);
}
