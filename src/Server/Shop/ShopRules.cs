using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Shop;

/// <summary>Offers and purchases. A purchase is known by its offer and the moment it began: sent twice, it is made once.</summary>
internal static class ShopRules
{
    private const int OffersOfTheDay = 4;

    /// <summary>More than anyone asks about again.</summary>
    private const int RememberedPurchases = 200;

    public static void AddTo(MethodTable methods)
    {
        methods.Tell<GetDailyShopBundlesRequest>((turn, _) => Daily(turn));
        methods.Tell<GetOneTimeShopBundlesRequest>((turn, _) => OneTime(turn));
        methods.Tell<CheckInAppStatusRequest>((turn, _) => new CheckInAppStatusResponse(turn.Player.Purchases.Receipts.Count > 0));
        methods.Tell<GetTransactionStatusRequest>((turn, request) => new GetTransactionStatusResponse(true, Status(turn, request)));
        methods.Do<BuyShopBundleRequest>(Buy);
        methods.Do<BuyShopInAppBundleRequest>(BuyForMoney);
        methods.Do<BuyAutoEquipItemsRequest>(BuyPreparation);
    }

    public static GetDailyShopBundlesResponse Daily(Turn turn) => new() { Success = true, DailyShopBundles = DailyOffers(turn) };

    public static GetOneTimeShopBundlesResponse OneTime(Turn turn) =>
        new() { Success = true, OneTimeShopBundles = [.. turn.Player.Purchases.OneTime] };

    /// <summary>Offers that are not always there take turns, the same for everybody.</summary>
    private static IReadOnlyList<int> DailyOffers(Turn turn)
    {
        var offers =
            turn.Data.Static.ShopBundles.Where(offer => offer.Permanent == 0 && offer.Dev == 0).Select(offer => offer.Id).Order().ToList();
        return [.. Enumerable.Range(0, Math.Min(OffersOfTheDay, offers.Count))
            .Select(i => offers[(turn.Today * OffersOfTheDay + i) % offers.Count])];
    }

    private static int Status(Turn turn, GetTransactionStatusRequest request) => turn.Player.Purchases.Find(request.First, request.Second) switch
    {
        null => GetTransactionStatusResponse.TRANSACTION_NOT_FOUND,
        { Succeeded: true } => GetTransactionStatusResponse.TRANSACTION_SUCCESS,
        _ => GetTransactionStatusResponse.TRANSACTION_INVALID,
    };

    private static BuyShopBundleResponse Buy(Turn turn, BuyShopBundleRequest request)
    {
        var (id, timestamp) = (request.First, request.Second);
        if (turn.Player.Purchases.Find(id, timestamp) is { } before)
            return Answer(before.Succeeded);
        var succeeded = FindOffer(turn, id) is { InAppPriceId: null } offer
            && turn.Player.Wallet.TryPay((CurrencyType)offer.CurrencyTypeId, Price(turn, offer));
        if (succeeded)
            HandOut(turn, id);
        Remember(turn, new(id, timestamp, succeeded));
        return Answer(succeeded);

        BuyShopBundleResponse Answer(bool success) => new(success, id, turn.Player.Wallet.Soft, turn.Player.Wallet.Hard);
    }

    private static BuyShopInAppBundleResponse BuyForMoney(Turn turn, BuyShopInAppBundleRequest request)
    {
        var purchase = request.RequestModel;
        if (turn.Player.Purchases.Find(purchase.BundleId, purchase.Timestamp) is { } before)
            return new(before.Succeeded, purchase.BundleId);
        // Neither of these two refusals is remembered: the first is no failure, and the second is not final.
        var order = turn.Store.Check(purchase.Receipt, turn.Player.Id);
        if (order is not null && turn.Player.Purchases.Receipts.Contains(order.OrderId))
            return new(false, purchase.BundleId, BuyShopInAppBundleResponse.AlreadyPaid);
        if (order is { IsPaid: false })
            return new(false, purchase.BundleId);

        var succeeded = order is not null
            && FindOffer(turn, purchase.BundleId) is { InAppPriceId: { } price }
            && turn.Data.Static.InAppPricePerShops.Exists(row => row.InAppPriceId == price && row.ShopPriceId == order.ProductId)
            && turn.Player.Purchases.Receipts.Add(order.OrderId);
        if (succeeded)
            HandOut(turn, purchase.BundleId);
        Remember(turn, new(purchase.BundleId, purchase.Timestamp, succeeded));
        return new(succeeded, purchase.BundleId);
    }

    /// <summary>Nothing for an offer that this player cannot have now.</summary>
    private static Container.ShopBundle? FindOffer(Turn turn, int id)
    {
        var data = turn.Data.Static;
        if (data.ShopBundles.Find(offer => offer.Id == id) is not { } offer || offer.Dev != 0 && !turn.Data.IsDeveloper
            || offer.Permanent == 0 && !DailyOffers(turn).Contains(id)
            || offer.OneTime != 0 && turn.Player.Purchases.OneTime.Contains(id))
            return null;
        var windows = data.ShopBundlesAvailability.Where(window => window.ShopBundleId == id).ToList();
        return windows.Count == 0 || windows.Exists(window => IsOpen(turn, window)) ? offer : null;
    }

    private static bool IsOpen(Turn turn, Container.ShopBundleAvailability window)
    {
        return (window.AvailableSinceTimestamp == -1 || window.AvailableSinceTimestamp <= turn.Now)
            && (window.AvailableToTimestamp == -1 || turn.Now <= window.AvailableToTimestamp)
            && turn.Data.Static.ShopBundlesAvailabilityData.Where(row => row.ShopBundleAvailabilityId == window.Id).All(Holds);

        bool Holds(Container.ShopBundleAvailabilityData row) => row.ConditionType switch
        {
            2 => turn.Player.Wallet.Soft > row.Value,
            3 => turn.Player.Wallet.Soft < row.Value,
            4 => Gifts.Count(turn.Player, (ItemTypeIds)row.ItemTypeId, row.Value) == 0,
            5 => turn.Player.Wallet.Hard > row.Value,
            6 => turn.Player.Wallet.Hard < row.Value,
            7 => Gifts.Count(turn.Player, (ItemTypeIds)row.ItemTypeId, row.Value) > 0,
            _ => true,
        };
    }

    private static int Price(Turn turn, Container.ShopBundle offer)
    {
        var discount = DailyOffers(turn).Contains(offer.Id) ? offer.DailyDiscount : offer.Discount;
        return (int)((long)offer.Price * (100 - Math.Clamp(discount, 0, 100)) / 100);
    }

    private static void HandOut(Turn turn, int bundle)
    {
        foreach (var item in turn.Data.Static.ShopBundleItems.Where(row => row.ShopBundleId == bundle))
            Gifts.Give(turn, (ItemTypeIds)item.ItemTypeId, item.ItemId, item.Amount);
        if (turn.Data.Static.ShopBundles.Find(offer => offer.Id == bundle)!.OneTime != 0)
            turn.Player.Purchases.OneTime.Add(bundle);
    }

    private static void Remember(Turn turn, Purchase purchase)
    {
        var done = turn.Player.Purchases.Done;
        done.Add(purchase);
        if (done.Count > RememberedPurchases)
            done.RemoveAt(0);
    }

    private static BuyAutoEquipItemsResponse? BuyPreparation(Turn turn, BuyAutoEquipItemsRequest request)
    {
        (ItemTypeIds Kind, int Id)[] items =
        [
            .. request.Bombs.Select(id => (ItemTypeIds.Bombs, id)),
            .. request.Potions.Select(id => (ItemTypeIds.Potions, id)),
            .. request.Oil > 0 ? [(ItemTypeIds.Oils, request.Oil)] : Array.Empty<(ItemTypeIds, int)>(),
        ];
        long price = 0;
        foreach (var (kind, id) in items)
        {
            if (turn.Data.Static.AutoEquipItemsPrices.Find(row => row.ItemTypeId == (int)kind && row.ItemId == id) is not { } row)
                return null;
            price += row.GoldPrice;
        }

        price = price * (100 - turn.Data.Config("autoEquipDiscountPercentage", 0)) / 100;
        if (items.Length == 0 || price > int.MaxValue || !turn.Player.Wallet.TryPay(CurrencyType.SoftCurrency, (int)price))
            return null;
        foreach (var (kind, id) in items)
            Gifts.Give(turn, kind, id, 1);
        return new(true);
    }
}
