namespace MorvaneWorld.Combat;

/// <summary>Changes what the player has and can do, outside of fights.</summary>
public abstract class UtilityEffect(float power, ApplyTime time) : Effect(power, time)
{
    public override bool CanBeImproved => false;

    /// <param name="container">Where the effect finds what it changes.</param>
    public abstract void Apply(Container container);

    /// <summary>Takes back what <see cref="Apply"/> did.</summary>
    public abstract void Remove(Container container);
}

/// <summary>Does nothing by itself; others look for it among the player's effects.</summary>
public class UtilityDummy(float power, ApplyTime time) : UtilityEffect(power, time)
{
    public override void Apply(Container container)
    {
    }

    public override void Remove(Container container)
    {
    }
}
