/*
 * Reacts to completed shop transactions; the constructor's subscription is the only way in. An
 * accepted transaction is matched to its offer by id, then the price is reported as one spending
 * event and each element of the offer as earned. Elements of which the player had none before are
 * also marked as unread.
 */
using System.Globalization;
using MorvaneWorld.Analytics;
using MorvaneWorld.Shop;
using static MorvaneWorld.Analytics.EarnVirtualCurrencyAnalyticsEventModel;
using static MorvaneWorld.Analytics.SpendVirtualCurrencyAnalyticsEventModel;

namespace MorvaneWorld.Player;

/// <summary>Marks purchased items as unread and reports the purchase to analytics. The inventory has already been updated.</summary>
public sealed class PurchaseReport
{
    private readonly IPlayerInventory inventory;
    private readonly IShopItemsSource shop;
    private readonly Storage<ShopItem> offers;
    private readonly IShopItemDataSource dataSource;
    private readonly NewItemMarker newItems;
    private readonly SignalBus signalBus;

    public PurchaseReport(
        IPlayerInventory inventory, IShopItemsSource shop, Storage<ShopItem> offers, IShopItemDataSource dataSource, NewItemMarker newItems,
        SignalBus signalBus)
    {
        this.offers = offers;
        this.inventory = inventory;
        this.shop = shop;
        this.dataSource = dataSource;
        this.newItems = newItems;
        this.signalBus = signalBus;
        signalBus.Subscribe<TransactionCompletedSignal>(OnTransactionCompleted);
    }

    private void OnTransactionCompleted(TransactionCompletedSignal transaction)
    {
        if (transaction.TransactionResult != TransactionStatus.SuccessAcceptedByUser)
            return;

        // If a purchase was resumed after a restart, its offer may no longer be in the shop.
        if (shop.ShopItems.Concat(offers.Records).FirstOrDefault(offer => offer.Id == transaction.ItemId) is not { } offer)
        {
            Log.Error($"Couldn't find ShopItem with item ID: {transaction.ItemId}");
            return;
        }

        // Shared by all events of this purchase, so that the spending and the items earned for it
        // can be linked.
        var actionId = Guid.NewGuid().ToString();
        ReportPrice(actionId, offer);
        foreach (var element in offer.PurchasableElements)
            ReportElement(actionId, element);
    }

    private void ReportPrice(string actionId, ShopItem offer)
    {
        // Offers that are not paid with in-game currency produce no spending event. Their elements
        // are still reported.
        if (offer.Price is not InGameCurrencyPrice price)
            return;
        // A price of 99 with a discount of 50 gives 99 * 50 / 100.0 = 49.5. Dividing by 100.0
        // keeps the fraction until the cast to long cuts it off, so 49 is reported.
        var value = offer.IsDiscounted ? price.Value * (100 - offer.Discount) / 100.0 : price.Value;
        signalBus.SafeFire(new SpendVirtualCurrencyAnalyticsEvent(new SpendVirtualCurrencyAnalyticsEventModel(
            actionId, price.Currency.Type.ToString(), offer.Id.ToString(CultureInfo.InvariantCulture), (long)value, ActionType.ShopOffer)));
    }

    private void ReportElement(string actionId, PurchasableElement element)
    {
        // May be null; then the item event and the unread mark are left out, but a currency is
        // still reported below.
        var item = dataSource.GetItemInfo(element.ItemTypeId, element.Id);
        if (item is not null)
        {
            signalBus.SafeFire(new ItemEarnedAnalyticsEvent(new ItemEarnedAnalyticsEventModel(
                actionId, item.Slug, ItemEarnedAnalyticsEventModel.SourceType.Shop, element.Quantity)));
        }

        if (element.ItemTypeId == ItemTypeIds.Currencies)
        {
            // For currencies, the element's id is the CurrencyType value. An id the enum does not
            // define is skipped. Currencies are not marked as unread.
            if (Enum.IsDefined((CurrencyType)element.Id))
            {
                signalBus.SafeFire(new EarnVirtualCurrencyAnalyticsEvent(new EarnVirtualCurrencyAnalyticsEventModel(
                    actionId, ((CurrencyType)element.Id).ToString(), element.Quantity, EventSourceType.ShopBundle)));
            }
        }
        else if (item is not null && inventory.GetItemAmount(element.ItemTypeId, element.Id) == element.Quantity)
        {
            // The purchase is already included in the amount, so equality means that there were
            // none before: 3 bought and 3 owned is new, 3 bought and 5 owned is not.
            newItems.Mark(item);
        }
    }
}
