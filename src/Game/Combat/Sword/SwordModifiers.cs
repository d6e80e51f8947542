using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <summary>Changes to the sword by combat effects. All are fractions: 0.1 means 10% more.</summary>
public sealed class SwordModifiers
{
    public Modifier AttackModifier { get; } = new();

    /// <summary>Reduction of damage that is parried or deflected.</summary>
    public Modifier DefenseModifier { get; } = new();

    /// <summary>Applied to the next first attack of a combo, then reset.</summary>
    public Modifier FirstAttackModifier { get; } = new();

    public Modifier FastAttackModifier { get; } = new();

    public Modifier StrongAttackModifier { get; } = new();

    /// <summary>Multiplies the finisher's damage; the other modifiers are added to the damage bonus.</summary>
    public Modifier FinisherModifier { get; } = new();

    /// <summary>Additional reduction of the time scale during the finisher.</summary>
    public Modifier FinisherSlowMo { get; } = new();

    public Modifier OilFinisherBonus { get; } = new();

    public Modifier OilArmorBonus { get; } = new();

    public Modifier OilModifier { get; } = new();

    /// <summary>Fraction of deflected damage that is reflected.</summary>
    public Modifier DeflectModifier { get; } = new();
}
