namespace MorvaneWorld.Shop;

public static class CurrencyOffers
{
    /// <summary>
    /// The smallest offer that covers the shortfall, or a larger one that costs no more; the largest if none covers it.
    /// </summary>
    /// <param name="priceOf">Null when the price is unknown; such an offer is never traded up to.</param>
    public static ShopItem? Recommend(IEnumerable<ShopItem> shopItems, Currency currency, int missingAmount, Func<ShopItem, decimal?> priceOf)
    {
        var offers = shopItems
            .Where(item => item.PurchasableElements is [var only] && only.ItemTypeId == currency.ItemTypeID && only.Id == currency.ItemID)
            .Where(item => currency.Type != CurrencyType.HardCurrency || item.Price is IRealMoneyPricing)
            .OrderBy(item => item.Quantity)
            .ToList();
        if (offers.Find(item => item.Quantity >= missingAmount) is not { } smallest)
            return offers.LastOrDefault();
        return offers.FindLast(item => item.Quantity > smallest.Quantity && priceOf(item) <= priceOf(smallest)) ?? smallest;
    }
}
