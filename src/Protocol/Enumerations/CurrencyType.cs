namespace MorvaneWorld.Protocol;

/// <summary>The currencies of the game. The numbers are also their catalogue ids.</summary>
public enum CurrencyType
{
    None = 0,
    RealMoney = 1,
    SoftCurrency = 2,
    HardCurrency = 3,
}
