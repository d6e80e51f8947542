/*
 * Turns the catalogue's flat tables into ShopItem records. LoadShop indexes the child tables by
 * parent id and then builds one offer per bundle row. RealPrices prepares the store prices
 * beforehand, and AvailabilityOf turns each window of a bundle into one group of conditions, to
 * which TryGetProperCustomCondition contributes the possession rules.
 */
using static MorvaneWorld.Shop.ShopItemAvailabilityConditions;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Shop;

/// <summary>Loads the shop's offers.</summary>
internal static class ShopSteps
{
    /// <summary>Offers without contents or without a shop category are skipped.</summary>
    public static void LoadShop(CatalogueLoad load, Storage<ShopItem> offers)
    {
        var rows = load.Rows;
        var contents = rows.ShopBundleItems.ToLookup(row => row.ShopBundleId);
        var tabs = rows.ShopBundleLayoutGroupNameCategories.ToLookup(row => row.ShopBundleId);
        // A lookup gives an empty sequence for a missing key, so bundles without windows or
        // possession rows need no special case later.
        var windows = rows.ShopBundlesAvailability.ToLookup(row => row.ShopBundleId);
        var possessions = rows.ShopBundlesAvailabilityData.ToLookup(row => row.ShopBundleAvailabilityId);
        var realPrices = RealPrices(rows);
        load.Each(rows.ShopBundles.Where(row => contents.Contains(row.Id) && tabs.Contains(row.Id)), row =>
        {
            BasePrice? price = null;
            // A real-money price takes precedence. A row whose price point is not in the table
            // falls through to its in-game currency, and if that is unknown too, the offer is
            // added with a null price.
            if (row.InAppPriceId is { } point && realPrices.TryGetValue(point, out var real))
            {
                if (real.StoreIds.Count == 0)
                {
                    Log.Error($"The catalogue omits offer {row.Id}: no store sells it.");
                    // Ends the callback for this row only; the remaining offers are still loaded.
                    return;
                }

                price = real;
            }
            else if (load.Catalogues.Currencies.TryGetValue(row.CurrencyTypeId, out var currency))
            {
                price = new InGameCurrencyPrice(currency, row.Price);
            }

            // Holds one subcategory per main category. Through the indexer a later row replaces
            // the value but keeps the position: (A, x), (B, y), (A, z) gives A: z, B: y.
            var groups = new OrderedDictionary<string, string>();
            foreach (var tab in tabs[row.Id])
                groups[tab.LayoutGroupNameMainCategory] = tab.LayoutGroupNameSubCategory;
            offers.Add(row.Id, new ShopItem
            {
                Id = row.Id,
                Active = row.Permanent != 0,
                PurchasableOnce = row.OneTime != 0,
                Price = price,
                RegularDiscount = row.Discount,
                DailyDiscount = row.DailyDiscount,
                PurchasableElements =
                    [.. contents[row.Id].Select(item => new PurchasableElement(item.ItemId, (ItemTypeIds)item.ItemTypeId, item.Amount))],
                DevBundle = row.Dev != 0,
                IconNameOverride = row.Icon,
                LayoutInfo = new LayoutInfo(
                    groups, ByName<ShopItemLayout>(row.LayoutType), row.LayoutPriority, ByName<UnderlayType>(row.LayoutUnderlay)),
                Availability = AvailabilityOf(windows[row.Id], possessions),
            });
        });
    }

    /// <summary>By price point.</summary>
    private static Dictionary<int, RealMoneyPrice> RealPrices(Rows rows)
    {
        // Unknown stores must be filtered out before ByName runs, because it would turn their
        // names into the enum's first value and so list the product under the wrong store.
        var products = rows.InAppPricePerShops
            .Where(row => IsKnownStore(row.ShopName))
            .ToLookup(row => row.InAppPriceId, row => new ShopProductId(ByName<StoreType>(row.ShopName), row.ShopPriceId));
        var prices = new Dictionary<int, RealMoneyPrice>();
        // A price point without any known store still gets an entry, with an empty product list.
        // That lets LoadShop tell a point that no store sells from one that does not exist.
        foreach (var row in rows.InAppPrices)
            prices[row.Id] = new RealMoneyPrice(ByName<ProductType>(row.ProductType), [.. products[row.Id]]);
        return prices;
    }

    private static ShopItemAvailability AvailabilityOf(
        IEnumerable<Rows.ShopBundleAvailability> windows, ILookup<int, Rows.ShopBundleAvailabilityData> possessions)
    {
        // Windows are alternatives, and everything inside one window must hold together. Windows
        // of 100 to 200 and 300 to -1 give the groups [after 100, before 200] and [after 300].
        var availability = new ShopItemAvailability();
        foreach (var window in windows)
        {
            var conditions = new List<Condition>();
            // A timestamp of -1 leaves that side of the window open, so it adds no condition.
            if (window.AvailableSinceTimestamp != -1)
                conditions.Add(new AfterDate(TimeUtilities.UnixTimeStampToDateTime(window.AvailableSinceTimestamp)));
            if (window.AvailableToTimestamp != -1)
            {
                var end = TimeUtilities.UnixTimeStampToDateTime(window.AvailableToTimestamp);
                conditions.Add(new BeforeDate(end));
                availability.AddAvailableToDate(end);
            }

            foreach (var row in possessions[window.Id])
            {
                if (TryGetProperCustomCondition(row) is { } possession)
                    conditions.Add(possession);
            }

            availability.AddConditions(conditions);
        }

        return availability;
    }

    /// <summary>
    /// Returns null for an unknown condition type or an undefined item type, and the caller then
    /// leaves the row out of the group.
    /// </summary>
    private static Possession? TryGetProperCustomCondition(Rows.ShopBundleAvailabilityData row)
    {
        const int soft = (int)CurrencyType.SoftCurrency, hard = (int)CurrencyType.HardCurrency;
        // The cast accepts any number, so the two cases that use the result check it with
        // Enum.IsDefined first.
        var type = (ItemTypeIds)row.ItemTypeId;
        // Value is an amount of currency in types 2, 3, 5 and 6, but an item id in types 4 and 7.
        // Type 7 with value 12 means more than 0 of item 12, so it is owned; type 4 means fewer
        // than 1, so it is not.
        return row.ConditionType switch
        {
            2 => new PossessionGreaterThan(ItemTypeIds.Currencies, soft, row.Value),
            3 => new PossessionLessThan(ItemTypeIds.Currencies, soft, row.Value),
            4 when Enum.IsDefined(type) => new PossessionLessThan(type, row.Value, 1),
            5 => new PossessionGreaterThan(ItemTypeIds.Currencies, hard, row.Value),
            6 => new PossessionLessThan(ItemTypeIds.Currencies, hard, row.Value),
            7 when Enum.IsDefined(type) => new PossessionGreaterThan(type, row.Value, 0),
            _ => null,
        };
    }

    private static bool IsKnownStore(string name)
    {
        // TryParse also accepts numbers as text, such as "99", whether or not a member has that
        // value. IsDefined rejects those without one.
        if (Enum.TryParse<StoreType>(name, out var store) && Enum.IsDefined(store))
            return true;
        Log.Warning($"The catalogue omits a price in the unknown store \"{name}\".");
        return false;
    }

    /// <summary>Parses an enum value. Unknown names return the first value.</summary>
    private static T ByName<T>(string name)
        where T : struct, Enum => Enum.TryParse<T>(name, out var value) ? value : default;
}
