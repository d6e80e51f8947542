namespace MorvaneWorld.Data;

/// <summary>An effect outside of fights, on the player's possessions and abilities.</summary>
public abstract class UtilityEffect(float power, ApplyTime time) : Effect(power, time)
{
    public override bool CanBeImproved => false;

    /// <param name="container">Resolves the services that the effect changes.</param>
    public abstract void Apply(Container container);

    /// <summary>Reverts <see cref="Apply"/>.</summary>
    public abstract void Remove(Container container);
}

/// <summary>A marker effect without behaviour. Other code checks whether the player has it.</summary>
public class UtilityDummy(float power, ApplyTime time) : UtilityEffect(power, time)
{
    public override void Apply(Container container)
    {
    }

    public override void Remove(Container container)
    {
    }
}

/// <summary>An effect that teaches the player a recipe.</summary>
public interface IUnlocksRecipe
{
    int RecipeId { get; }
}
