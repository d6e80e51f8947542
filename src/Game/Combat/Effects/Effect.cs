namespace MorvaneWorld.Combat;

/// <summary>
/// A small rule that an item, a skill or a modifier brings along: how strong, and at which moment. Records share their
/// effects, so these keep nothing of a single fight.
/// </summary>
public abstract class Effect(float power, ApplyTime time)
{
    private float multiplier = 1;

    public ApplyTime Time => time;

    /// <summary>Whether stronger potions make it stronger too.</summary>
    public virtual bool CanBeImproved => true;

    /// <summary>Shown in descriptions instead of the power.</summary>
    public virtual string? OverrideTag { get; set; }

    protected float Power { get; private set; } = power;

    protected float Factor { get; private set; } = 1;

    /// <summary>The value that the effect works with.</summary>
    public virtual float GetMultipliedPower() => multiplier * Power * Factor;

    /// <summary>The value that descriptions show.</summary>
    public virtual float GetPower() => Power;

    public void ChangeMultiplier(float value) => multiplier = value;

    public void ResetMultiplier() => multiplier = 1;

    public void IncreasePower(float value) => Power += value;

    public void SetFactor(float value)
    {
        if (CanBeImproved)
            Factor = value;
    }
}
