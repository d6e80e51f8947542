namespace MorvaneWorld.Server.Profile;

internal sealed class Wallet
{
    public int Soft { get; set; }
    public int Hard { get; set; }

    public void Add(CurrencyType currency, int amount)
    {
        if (currency == CurrencyType.SoftCurrency)
            Soft = Sum(Soft, amount);
        else if (currency == CurrencyType.HardCurrency)
            Hard = Sum(Hard, amount);
    }

    /// <summary>Pays a price, or returns false if the player cannot afford it. A price of 0 can be paid in any currency.</summary>
    public bool TryPay(CurrencyType currency, int price)
    {
        if (price < 0 || price > 0 && Owned(currency) < price)
            return false;
        Add(currency, -price);
        return true;
    }

    public int Owned(CurrencyType currency) => currency switch
    {
        CurrencyType.SoftCurrency => Soft,
        CurrencyType.HardCurrency => Hard,
        _ => 0,
    };

    private static int Sum(int owned, int amount) => (int)Math.Clamp((long)owned + amount, 0, int.MaxValue);
}
