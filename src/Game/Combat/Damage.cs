using MorvaneWorld.Data;

namespace MorvaneWorld.Combat;

/// <summary>The kind of a blow.</summary>
public enum HitType
{
    /// <summary>Anything that is not a sword's blow.</summary>
    Default = 0,
    TooFast = 1,
    Fast = 2,
    Strong = 3,
    ImproperFinisher = 4,
    ProperFinisher = 5,
    First = 6,
    Deflect = 7,
}

/// <summary>One blow. Its receiver changes the bonus in place, so an object serves for one blow only.</summary>
public sealed class Damage(float value, Vulnerability.Type type = Vulnerability.Type.None, float additiveBonus = 0) : IEffectData
{
    public const float MAX_FLOAT_DIFF = 0.001f;

    /// <summary>Before bonuses.</summary>
    public float Value { get; set; } = value;

    public Vulnerability.Type Type { get; } = type;

    /// <summary>The sum of all bonuses; 0.1 is a tenth more.</summary>
    public float AdditiveBonus { get; set; } = additiveBonus;

    public static Damage operator *(Damage damage, float factor) => new(damage.Value * factor, damage.Type, damage.AdditiveBonus);

    public static bool operator <(Damage left, Damage right) => left.Value < right.Value;

    public static bool operator >(Damage left, Damage right) => left.Value > right.Value;

    /// <summary>Halves go to the even neighbour.</summary>
    public void Round() => Value = MathF.Round(Value, MidpointRounding.ToEven);

    /// <summary>The bonus is not compared.</summary>
    public override bool Equals(object? obj) => obj is Damage other && MathF.Abs(other.Value - Value) < MAX_FLOAT_DIFF && other.Type == Type;

    public override int GetHashCode() => (int)Type;

    public override string ToString() => $"Damage: {Value} of type {Type}";
}
