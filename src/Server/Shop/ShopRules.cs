/*
 * Answers the client's shop requests: which offers exist today, what became of a purchase, and
 * three ways of buying. Purchases with game currency and with store receipts follow the same path:
 * look for a stored result, check the offer with FindOffer, take the payment or check the receipt,
 * hand out the contents, then store the result. Preparation items have their own price table and
 * bypass offers altogether. The state lies in the player's Purchases and Wallet, while offers,
 * prices and availability come from static data.
 */
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Server.Shop;

/// <summary>
/// Requests about offers and purchases. A purchase is identified by its offer and start time, so a repeated request buys once.
/// </summary>
internal static class ShopRules
{
    /// <summary>
    /// Also the step by which the selection moves on each day.
    /// </summary>
    private const int OffersOfTheDay = 4;

    /// <summary>The maximum number of stored purchase results.</summary>
    private const int RememberedPurchases = 200;

    /// <summary>The oldest receipts are forgotten. The simulated store charges nothing, so they are worth no more than new ones.</summary>
    private const int RememberedReceipts = 100;

    /// <summary>
    /// The handlers registered as queries only read the player's state; the three commands change
    /// it.
    /// </summary>
    public static void AddTo(MethodTable methods)
    {
        methods.Query<GetDailyShopBundlesRequest>((context, _) => Daily(context));
        methods.Query<GetOneTimeShopBundlesRequest>((context, _) => OneTime(context));
        // True as soon as one receipt has been redeemed.
        methods.Query<CheckInAppStatusRequest>((context, _) => new CheckInAppStatusResponse(context.Player.Purchases.Receipts.Count > 0));
        methods.Query<GetTransactionStatusRequest>((context, request) => new GetTransactionStatusResponse(true, Status(context, request)));
        methods.Command<BuyShopBundleRequest>(Buy);
        methods.Command<BuyShopInAppBundleRequest>(BuyForMoney);
        methods.Command<BuyAutoEquipItemsRequest>(BuyPreparation);
    }

    public static GetDailyShopBundlesResponse Daily(RequestContext context) => new() { Success = true, DailyShopBundles = DailyOffers(context) };

    public static GetOneTimeShopBundlesResponse OneTime(RequestContext context) =>
        new() { Success = true, OneTimeShopBundles = [.. context.Player.Purchases.OneTime] };

    /// <summary>Daily offers rotate, and are the same for all players.</summary>
    private static IReadOnlyList<int> DailyOffers(RequestContext context)
    {
        // Sorting by id makes the rotation independent of the order of rows in the data.
        var offers =
            context.Data.Static.ShopBundles.Where(offer => offer.Permanent == 0 && offer.Dev == 0).Select(offer => offer.Id).Order().ToList();
        // With 10 offers, day 3 starts at 3 * 4 = 12, so it shows indexes 2, 3, 4 and 5; the
        // remainder wraps around the end of the list. Fewer than four offers are each shown once,
        // and with none the range is empty, so nothing is divided by zero.
        return [.. Enumerable.Range(0, Math.Min(OffersOfTheDay, offers.Count))
            .Select(i => offers[(context.Today * OffersOfTheDay + i) % offers.Count])];
    }

    /// <summary>
    /// A payment that is still pending also counts as not found, because BuyForMoney stores no
    /// result for it.
    /// </summary>
    private static int Status(RequestContext context, GetTransactionStatusRequest request) =>
        context.Player.Purchases.Find(request.First, request.Second) switch
        {
            null => GetTransactionStatusResponse.TRANSACTION_NOT_FOUND,
            { Succeeded: true } => GetTransactionStatusResponse.TRANSACTION_SUCCESS,
            _ => GetTransactionStatusResponse.TRANSACTION_INVALID,
        };

    private static BuyShopBundleResponse Buy(RequestContext context, BuyShopBundleRequest request)
    {
        var id = request.First;
        var timestamp = request.Second;
        // A repeat gets the stored result, even a failure, so a new attempt needs another
        // timestamp. The balances in the answer are the current ones.
        if (context.Player.Purchases.Find(id, timestamp) is { } before)
            return Answer(before.Succeeded);
        // Offers with an in-app price are refused here. TryPay comes last, so that nothing is
        // taken for an offer that is unavailable.
        var succeeded = FindOffer(context, id) is { InAppPriceId: null } offer
            && context.Player.Wallet.TryPay((CurrencyType)offer.CurrencyTypeId, Price(context, offer));
        if (succeeded)
            HandOut(context, id);
        context.Player.Purchases.Done.AddNewest(new(id, timestamp, succeeded), RememberedPurchases);
        return Answer(succeeded);

        BuyShopBundleResponse Answer(bool success) => new(success, id, context.Player.Wallet.Soft, context.Player.Wallet.Hard);
    }

    private static BuyShopInAppBundleResponse BuyForMoney(RequestContext context, BuyShopInAppBundleRequest request)
    {
        var purchase = request.RequestModel;
        if (context.Player.Purchases.Find(purchase.BundleId, purchase.Timestamp) is { } before)
            return new(before.Succeeded, purchase.BundleId);
        // These two refusals are not stored as results: the first is not an error, and the second may change.
        var order = context.Store.Check(purchase.Receipt, context.Player.Id);
        // Compares order ids, so one order cannot pay for a second purchase under another
        // timestamp.
        if (order is not null && context.Player.Purchases.Receipts.Contains(order.OrderId))
            return new(false, purchase.BundleId, BuyShopInAppBundleResponse.AlreadyPaid);
        if (order is { IsPaid: false })
            return new(false, purchase.BundleId);

        // The receipt's product must belong to the in-app price of the requested offer; otherwise
        // a receipt for a cheap product would buy an expensive bundle.
        var succeeded = order is not null
            && FindOffer(context, purchase.BundleId) is { InAppPriceId: { } price }
            && context.Data.Static.InAppPricePerShops.Exists(row => row.InAppPriceId == price && row.ShopPriceId == order.ProductId);
        if (succeeded)
        {
            // Only a successful purchase uses up the receipt.
            context.Player.Purchases.Receipts.AddNewest(order!.OrderId, RememberedReceipts);
            HandOut(context, purchase.BundleId);
        }

        context.Player.Purchases.Done.AddNewest(new(purchase.BundleId, purchase.Timestamp, succeeded), RememberedPurchases);
        return new(succeeded, purchase.BundleId);
    }

    /// <summary>Null if the offer is not available to this player now.</summary>
    private static Container.ShopBundle? FindOffer(RequestContext context, int id)
    {
        var data = context.Data.Static;
        // Offers outside the permanent range can be bought only on the days when they are shown,
        // and one-time offers only until they are owned.
        if (data.ShopBundles.Find(offer => offer.Id == id) is not { } offer || offer.Dev != 0 && !context.Data.IsDeveloper
            || offer.Permanent == 0 && !DailyOffers(context).Contains(id)
            || offer.OneTime != 0 && context.Player.Purchases.OneTime.Contains(id))
            return null;
        // An offer without windows is not limited; otherwise one open window is enough.
        var windows = data.ShopBundlesAvailability.Where(window => window.ShopBundleId == id).ToList();
        return windows.Count == 0 || windows.Exists(window => IsOpen(context, window)) ? offer : null;
    }

    private static bool IsOpen(RequestContext context, Container.ShopBundleAvailability window)
    {
        // Both ends are inclusive, and -1 means no limit. All condition rows of the window must
        // hold, which is also true if it has none.
        return (window.AvailableSinceTimestamp == -1 || window.AvailableSinceTimestamp <= context.Now)
            && (window.AvailableToTimestamp == -1 || context.Now <= window.AvailableToTimestamp)
            && context.Data.Static.ShopBundlesAvailabilityData.Where(row => row.ShopBundleAvailabilityId == window.Id).All(Holds);

        // Currency comparisons are strict: at a balance of exactly 100, neither "more than 100"
        // nor "less than 100" holds. Unknown condition types do not restrict the offer.
        bool Holds(Container.ShopBundleAvailabilityData row) => row.ConditionType switch
        {
            2 => context.Player.Wallet.Soft > row.Value,
            3 => context.Player.Wallet.Soft < row.Value,
            4 => ItemGrants.Count(context.Player, (ItemTypeIds)row.ItemTypeId, row.Value) == 0,
            5 => context.Player.Wallet.Hard > row.Value,
            6 => context.Player.Wallet.Hard < row.Value,
            7 => ItemGrants.Count(context.Player, (ItemTypeIds)row.ItemTypeId, row.Value) > 0,
            _ => true,
        };
    }

    private static int Price(RequestContext context, Container.ShopBundle offer)
    {
        // The daily discount replaces the normal one; they are not added.
        var discount = DailyOffers(context).Contains(offer.Id) ? offer.DailyDiscount : offer.Discount;
        // Multiplying as long avoids an overflow, and the division rounds down: 250 with 15 % off
        // is 250 * 85 / 100 = 212.
        return (int)((long)offer.Price * (100 - Math.Clamp(discount, 0, 100)) / 100);
    }

    private static void HandOut(RequestContext context, int bundle)
    {
        // The list is completed before anything is given, so that items from this bundle cannot
        // influence PayForOwned for its later rows.
        var contents = context.Data.Static.ShopBundleItems.Where(row => row.ShopBundleId == bundle)
            .SelectMany(row => ItemGrants.PayForOwned(context, new((ItemTypeIds)row.ItemTypeId, row.ItemId, row.Amount))).ToList();
        foreach (var item in contents)
            ItemGrants.Give(context, item.Type, item.Id, item.Amount);
        // The offer exists, because both callers have found it with FindOffer. Recording it here
        // is what makes FindOffer refuse it next time.
        if (context.Data.Static.ShopBundles.Find(offer => offer.Id == bundle)!.OneTime != 0)
            context.Player.Purchases.OneTime.Add(bundle);
    }

    /// <summary>
    /// Buys all requested items or none: each refusal returns null before anything is paid or
    /// given. An id that is listed twice is charged and given twice.
    /// </summary>
    private static BuyAutoEquipItemsResponse? BuyPreparation(RequestContext context, BuyAutoEquipItemsRequest request)
    {
        (ItemTypeIds Kind, int Id)[] items =
        [
            .. request.Bombs.Select(id => (ItemTypeIds.Bombs, id)),
            .. request.Potions.Select(id => (ItemTypeIds.Potions, id)),
            .. request.Oil > 0 ? [(ItemTypeIds.Oils, request.Oil)] : Array.Empty<(ItemTypeIds, int)>(),
        ];
        // A long, because the sum of many prices may exceed an int.
        long price = 0;
        foreach (var (kind, id) in items)
        {
            if (context.Data.Static.AutoEquipItemsPrices.Find(row => row.ItemTypeId == (int)kind && row.ItemId == id) is not { } row)
                return null;
            price += row.GoldPrice;
        }

        // The discount applies to the sum, so rounding down happens once: three items at 35 with
        // 10 % off cost 105 * 90 / 100 = 94.
        price = price * (100 - context.Data.AutoEquipDiscount) / 100;
        if (items.Length == 0 || price > int.MaxValue || !context.Player.Wallet.TryPay(CurrencyType.SoftCurrency, (int)price))
            return null;
        foreach (var (kind, id) in items)
            ItemGrants.Give(context, kind, id, 1);
        return new(true);
    }
}
