using MorvaneWorld.Data;
using MorvaneWorld.Player;

namespace MorvaneWorld.Shop;

public static class OfferExtensions
{
    /// <summary>Formats the price: an in-game price after its discount, or the text of the store.</summary>
    public static string GetPriceDescription(this Purchasable offer, IStoreControllerAdapter store) => offer.Price is IRealMoneyPricing price
        ? store.GetProductMetadata(price).LocalizedPriceString
        : offer.Price.GetPriceDescription(offer.Discount);

    public static bool CanAfford(this IPlayerWallet wallet, Purchasable offer) =>
        offer.Price is InGameCurrencyPrice price && wallet.GetCurrencyAmount(price.Currency) >= price.WithDiscount(offer.Discount);

    /// <summary>Returns the offer that contains only this item.</summary>
    public static ShopItem? FindSingleOffer(this IShopItemsSource shop, Item item) => shop.ShopItems.FirstOrDefault(offer =>
        offer.PurchasableElements is [var only] && only.Id == item.Id && only.ItemTypeId == item.GetItemType());
}
