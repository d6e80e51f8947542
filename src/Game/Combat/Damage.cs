namespace MorvaneWorld.Combat;

/// <summary>The kind of attack that caused the damage.</summary>
public enum HitType
{
    /// <summary>Damage from anything but the sword.</summary>
    Default = 0,
    TooFast = 1,
    Fast = 2,
    Strong = 3,
    ImproperFinisher = 4,
    ProperFinisher = 5,
    First = 6,
    Deflect = 7,
}

/// <summary>The damage of one hit. The receiver modifies the bonus, so an instance must not be reused.</summary>
public sealed class Damage(float value, Vulnerability.Type type = Vulnerability.Type.None, float additiveBonus = 0) : IEffectData
{
    public const float MAX_FLOAT_DIFF = 0.001f;

    /// <summary>Base damage, without bonuses.</summary>
    public float Value { get; set; } = value;

    public Vulnerability.Type Type { get; } = type;

    /// <summary>Sum of all bonuses; 0.1 means 10% more damage.</summary>
    public float AdditiveBonus { get; set; } = additiveBonus;

    public static Damage operator *(Damage damage, float factor) => new(damage.Value * factor, damage.Type, damage.AdditiveBonus);

    public static bool operator <(Damage left, Damage right) => left.Value < right.Value;

    public static bool operator >(Damage left, Damage right) => left.Value > right.Value;

    /// <summary>Rounds halves to the nearest even number.</summary>
    public void Round() => Value = MathF.Round(Value, MidpointRounding.ToEven);

    /// <summary>Ignores the bonus.</summary>
    public override bool Equals(object? obj) => obj is Damage other && MathF.Abs(other.Value - Value) < MAX_FLOAT_DIFF && other.Type == Type;

    public override int GetHashCode() => (int)Type;

    public override string ToString() => $"Damage: {Value} of type {Type}";
}
