namespace MorvaneWorld.Data;

/// <summary>
/// An effect of an item, skill or modifier, with its power and the event that triggers it. Instances are shared by records, so they must
/// not store the state of a fight.
/// </summary>
public abstract class Effect(float power, ApplyTime time)
{
    private float multiplier = 1;

    public ApplyTime Time => time;

    /// <summary>Whether modifiers that improve potions also improve this effect.</summary>
    public virtual bool CanBeImproved => true;

    /// <summary>Text shown in descriptions instead of the power.</summary>
    public virtual string? OverrideTag { get; set; }

    protected float Power { get; private set; } = power;

    protected float Factor { get; private set; } = 1;

    /// <summary>The power used by the game logic.</summary>
    public virtual float GetMultipliedPower() => multiplier * Power * Factor;

    /// <summary>The power shown in descriptions.</summary>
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
