namespace MorvaneWorld.Protocol;

/// <summary>The currencies of the game; the numbers are also the ids of their catalogue records.</summary>
public enum CurrencyType
{
    None = 0,
    RealMoney = 1,
    SoftCurrency = 2,
    HardCurrency = 3,
}
