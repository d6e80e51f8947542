using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <summary>What combat effects raise on the sword. All are fractions: 0.1 is a tenth more.</summary>
public sealed class SwordModifiers
{
    public Modifier AttackModifier { get; } = new();

    /// <summary>Taken off a blow that is parried or deflected.</summary>
    public Modifier DefenseModifier { get; } = new();

    /// <summary>Used up by the next first blow of a combo.</summary>
    public Modifier FirstAttackModifier { get; } = new();

    public Modifier FastAttackModifier { get; } = new();

    public Modifier StrongAttackModifier { get; } = new();

    /// <summary>Multiplies a finisher, where the others add to a blow's bonus.</summary>
    public Modifier FinisherModifier { get; } = new();

    /// <summary>Taken off the game's speed during the finisher.</summary>
    public Modifier FinisherSlowMo { get; } = new();

    public Modifier OilFinisherBonus { get; } = new();

    public Modifier OilArmorBonus { get; } = new();

    public Modifier OilModifier { get; } = new();

    /// <summary>The share of a deflected blow that goes back.</summary>
    public Modifier DeflectModifier { get; } = new();
}
