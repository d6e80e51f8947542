using System.Runtime.CompilerServices;

namespace MorvaneWorld.Combat;

/// <summary>Restores health immediately.</summary>
public sealed class Heal(float power, ApplyTime time) : CombatEffect(power, time), IFightEffect
{
    public override Multiplier Multiplier => Multiplier.Permille;

    public void Apply(ICharacter caster, params IEffectData[] data) =>
        caster.GetModule<HealthModule>()?.HealPercentage(GetMultipliedPower());
}

/// <summary>Restores health over time. Applying it again restarts it; it does not stack.</summary>
public sealed class HealOverTime(float duration, float power, ApplyTime time) : CombatEffect(power, time), IFightEffect
{
    private readonly ConditionalWeakTable<ICharacter, StrongBox<float>> secondsLeft = [];

    public override Multiplier Multiplier => Multiplier.Permille;

    public void Apply(ICharacter caster, params IEffectData[] data)
    {
        if (!secondsLeft.TryGetValue(caster, out _))
            caster.OnUpdate += HealABit;
        secondsLeft.AddOrUpdate(caster, new StrongBox<float>(duration));
    }

    private void HealABit(ICharacter owner, float deltaTime)
    {
        if (!secondsLeft.TryGetValue(owner, out var left))
            return;
        owner.GetModule<HealthModule>()?.HealPercentage(GetMultipliedPower() * Math.Min(deltaTime, left.Value) / duration);
        left.Value -= deltaTime;
        if (left.Value > 0)
            return;
        secondsLeft.Remove(owner);
        owner.OnUpdate -= HealABit;
    }
}

/// <summary>Applies another effect after a delay, unless the fight ends first.</summary>
public sealed class DelayedEffect(CombatEffect inner, float delay, float power, ApplyTime time) : CombatEffect(power, time), IFightEffect
{
    public override Multiplier Multiplier => Multiplier.None;

    public void Apply(ICharacter caster, params IEffectData[] data)
    {
        var secondsLeft = delay;
        caster.OnUpdate += CountDown;

        void CountDown(ICharacter owner, float deltaTime)
        {
            if ((secondsLeft -= deltaTime) > 0)
                return;
            owner.OnUpdate -= CountDown;

            // Potion factors are set on this wrapper and must be passed on to the inner effect.
            inner.SetFactor(Factor);
            inner.Apply(owner, data);
        }
    }
}
