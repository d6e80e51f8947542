using System.Globalization;
using System.Text;
using MorvaneWorld.Player;

namespace MorvaneWorld.Shop;

public static class OfferExtensions
{
    /// <summary>
    /// Formats the price: an in-game price after its discount, or the text of the store. If the font lacks the sign of the store's currency,
    /// its ISO code replaces it.
    /// </summary>
    public static string GetPriceDescription(this Purchasable offer, IStoreControllerAdapter store, string font = Fonts.Regular)
    {
        if (offer.Price is not IRealMoneyPricing price)
            return offer.Price.GetPriceDescription(offer.Discount);
        var product = store.GetProductMetadata(price);
        var fonts = Host.Current.Ui.Fonts;
        if (product.IsoCurrencyCode.Length == 0
            || product.LocalizedPriceString.EnumerateRunes().All(sign => Rune.IsWhiteSpace(sign) || fonts.CanShow(font, sign.Value)))
            return product.LocalizedPriceString;
        var number = product.LocalizedPrice.ToString(CultureInfo.InvariantCulture).Replace(".", Texts.Translate("COMMON/MEASURE/SEPARATOR"));
        return $"{number} {product.IsoCurrencyCode}";
    }

    public static bool CanAfford(this IPlayerWallet wallet, Purchasable offer) =>
        offer.Price is InGameCurrencyPrice price && wallet.GetCurrencyAmount(price.Currency) >= price.WithDiscount(offer.Discount);

    /// <summary>Returns the offer that contains only this item.</summary>
    public static ShopItem? FindSingleOffer(this IShopItemsSource shop, Item item) => shop.ShopItems.FirstOrDefault(offer =>
        offer.PurchasableElements is [var only] && only.Id == item.Id && only.ItemTypeId == item.GetItemType());
}
