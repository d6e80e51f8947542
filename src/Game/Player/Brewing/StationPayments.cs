using MorvaneWorld.Analytics;
using MorvaneWorld.Shop;
using static MorvaneWorld.Analytics.SpendVirtualCurrencyAnalyticsEventModel;

namespace MorvaneWorld.Player;

/// <summary>Prices of a station's actions, and whether the player can afford them.</summary>
internal sealed class StationPayments(Brewer model, Catalogues catalogues, IPlayerWallet wallet, SignalBus signalBus)
{
    private readonly string guid = Guid.NewGuid().ToString();

    public InGameCurrencyPrice? Unlock { get; } = PriceIn(catalogues, model.UnlockCurrencyTypeId, model.UnlockPrice);

    public InGameCurrencyPrice? Repair { get; } = PriceIn(catalogues, model.RepairCurrencyTypeId, model.RepairPrice);

    /// <summary>Decreases in steps with the remaining time. Null if brews cannot be finished early.</summary>
    public DecreaseCraftingTimePriceModel? Boost(long secondsLeft)
    {
        var prices = catalogues.DecreaseCraftingTimePrices.Values;
        return prices.FirstOrDefault(price => price.TimeLeftInSeconds >= secondsLeft) ?? prices.LastOrDefault();
    }

    public InGameCurrencyPrice? PriceOf(DecreaseCraftingTimePriceModel? boost) =>
        boost is null ? null : PriceIn(catalogues, boost.CurrencyTypeId, boost.Price);

    /// <summary>Also false if the currency does not exist.</summary>
    public bool CanPay(InGameCurrencyPrice? price) => price is not null && wallet.GetCurrencyAmount(price.Currency) >= price.Value;

    /// <summary>Updates the displayed balance. The server has already deducted the price.</summary>
    public void Pay(InGameCurrencyPrice? price, int slotId, ActionType action)
    {
        if (price is null)
            return;
        wallet.SubtractCurrency(price.Currency, price.Value);
        signalBus.SafeFire(new SpendVirtualCurrencyAnalyticsEvent(
            new SpendVirtualCurrencyAnalyticsEventModel(guid, price.Currency.Type.ToString(), $"brewer_{slotId}", price.Value, action)));
    }

    /// <summary>Opens the shop with the missing currency.</summary>
    public void OpenShopFor(InGameCurrencyPrice price) =>
        signalBus.SafeFire(new ShowWindow(new CurrencyOfferWindowData(price), ignoreShowDelay: false, hideCurrentWindow: true));

    private static InGameCurrencyPrice? PriceIn(Catalogues catalogues, int currencyType, int value)
    {
        if (catalogues.Currencies.TryGetValue(currencyType, out var currency))
            return new InGameCurrencyPrice(currency, value);
        Log.Error($"The price of a station is in the unknown currency {currencyType}.");
        return null;
    }
}
