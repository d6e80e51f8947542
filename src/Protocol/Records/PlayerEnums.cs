namespace MorvaneWorld.Protocol;

public enum Gender : byte
{
    Male = 0,
    Female = 1,
}

public enum PlayerStatType
{
    None = 0,
    Attack = 1,
    Defense = 2,
    Health = 3,
    Power = 4,
    Stamina = 5,
    Adrenaline = 6,
}

/// <summary>Ids of the currency catalogue.</summary>
public enum CurrencyType
{
    None = 0,
    RealMoney = 1,
    SoftCurrency = 2,
    HardCurrency = 3,
}

/// <summary>What makes a player advance in a pass.</summary>
public enum PassConditionType
{
    None = 0,
    Exclusive = 1,
    Experience = 2,
}
