using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <summary>Changes to signs by combat effects. Fractions, unless noted otherwise.</summary>
public sealed class SignsModifiers
{
    public Modifier DamageModifier { get; } = new();

    public Modifier CriticalChanceModifier { get; } = new();

    public Modifier CriticalDamageModifier { get; } = new();

    /// <summary>Increases the speed of the cooldown.</summary>
    public Modifier CooldownModifier { get; } = new();

    public Modifier VorthModifier { get; } = new();

    public Modifier PyrraModifier { get; } = new();

    /// <summary>Fraction of an absorbed hit that the shield reflects.</summary>
    public Modifier TesselDamageModifier { get; } = new();

    /// <summary>Additional reduction of the time scale while a sign is drawn.</summary>
    public Modifier CastSlowMo { get; } = new();

    public Modifier PyrraAdditionalDamageChance { get; } = new();

    /// <summary>In seconds.</summary>
    public Modifier DrawTimeModifier { get; } = new();
}
