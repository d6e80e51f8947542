using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <summary>What combat effects raise on the signs. Fractions, unless said otherwise.</summary>
public sealed class SignsModifiers
{
    public Modifier DamageModifier { get; } = new();

    public Modifier CriticalChanceModifier { get; } = new();

    public Modifier CriticalDamageModifier { get; } = new();

    /// <summary>The cooldown runs this much faster.</summary>
    public Modifier CooldownModifier { get; } = new();

    public Modifier VorthModifier { get; } = new();

    public Modifier PyrraModifier { get; } = new();

    /// <summary>The share of an absorbed blow that the shield sends back.</summary>
    public Modifier TesselDamageModifier { get; } = new();

    /// <summary>Taken off the game's speed while a sign is drawn.</summary>
    public Modifier CastSlowMo { get; } = new();

    public Modifier PyrraAdditionalDamageChance { get; } = new();

    /// <summary>Seconds.</summary>
    public Modifier DrawTimeModifier { get; } = new();
}
