using MorvaneWorld.Protocol;

namespace MorvaneWorld.Player;

/// <summary>Something that raises or lowers a value for as long as its cause lasts.</summary>
public sealed class Modifier
{
    public float Value { get; set; }

    public void Increase(float by) => Value += by;

    public void Reset() => Value = 0;
}

/// <summary>One of the player's statistics: what they have grown to, and what helps them at the moment.</summary>
public sealed class PlayerStat(PlayerStatType type)
{
    public PlayerStatType Type { get; } = type;

    public int BaseValue { get; set; }

    /// <summary>0.1 is a tenth more.</summary>
    public Modifier AdditiveMultipliersBonus { get; } = new();

    public Modifier FlatBonus { get; } = new();

    public float GetTrueValue() => (BaseValue + FlatBonus.Value) * (1 + AdditiveMultipliersBonus.Value);

    public float GetBonusValue() => GetTrueValue() - BaseValue;
}
