namespace MorvaneWorld.Player;

/// <summary>A temporary change of a value, as a sum of contributions.</summary>
public sealed class Modifier
{
    public float Value { get; set; }

    public void Increase(float by) => Value += by;

    public void Reset() => Value = 0;
}

/// <summary>A player statistic: its base value and temporary bonuses.</summary>
public sealed class PlayerStat(PlayerStatType type)
{
    public PlayerStatType Type { get; } = type;

    public int BaseValue { get; set; }

    /// <summary>0.1 means 10% more.</summary>
    public Modifier AdditiveMultipliersBonus { get; } = new();

    public Modifier FlatBonus { get; } = new();

    public float GetTrueValue() => (BaseValue + FlatBonus.Value) * (1 + AdditiveMultipliersBonus.Value);

    public float GetBonusValue() => GetTrueValue() - BaseValue;
}
