/*
 * Checks the rules of the shop: which offer is recommended, how deals are grouped, how prices are
 * written, and how server responses, purchases and unfinished transactions are handled. The tests
 * share Offer, which builds an item whose ID is also its quantity, so a result can be told by one
 * number. Small stores at the end of the class replace the platform's store, and the purchase test
 * itself plays the store's part by calling the listener.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Shop;
using MorvaneWorld.Tests.Game.Player;

namespace MorvaneWorld.Tests.Game.Shop;

public sealed class ShopRuleTests
{
    private static readonly Currency Gold = new(ItemTypeIds.Currencies, 2), Diamonds = new(ItemTypeIds.Currencies, 3);

    /// <summary>
    /// For 300 missing, 500 is the smallest that suffices at a price of 40, but 1200 wins if it
    /// costs 40 as well. An unknown price (null) does not count as cheaper. If nothing suffices, as
    /// for 5000, the largest is taken.
    /// </summary>
    [Theory]
    [InlineData(300, 40, 1200)]
    [InlineData(300, 90, 500)]
    [InlineData(300, null, 500)]
    [InlineData(5000, 90, 1200)]
    [InlineData(0, 90, 100)]
    public void Smallest_sufficient_offer_is_recommended_unless_a_larger_one_costs_no_more(int missing, int? priceOfLargest, int expected)
    {
        // The sizes are deliberately unsorted, so the result cannot depend on the order of the
        // offers.
        var prices = new Dictionary<int, decimal?> { [1200] = priceOfLargest, [100] = 10, [500] = 40 };

        Assert.Equal(expected, CurrencyOffers.Recommend(prices.Keys.Select(id => Offer(id)), Gold, missing, offer => prices[offer.Id])!.Quantity);
    }

    [Fact]
    public void Daily_deal_is_listed_in_its_groups_and_once_among_the_deals()
    {
        var deal = Offer(1, groups: new() { ["Alchemy"] = "Potions", ["Nowhere"] = "Nothing" }).AsOffer(isDaily: true);

        // Flattens tabs and groups to one pair for each listed item, so an item listed twice in a
        // group would show as a repeated pair.
        var groups = new ShopPanelViewModel([deal]).Groups.SelectMany(tab =>
            tab.Value.SelectMany(group => group.Value.Select(_ => (tab.Key, group.Key))));

        Assert.Equal([(ShopTab.Basic, GroupType.Daily), (ShopTab.Basic, GroupType.Default), (ShopTab.Alchemy, GroupType.Potions)], groups);
    }

    /// <summary>
    /// U+0378 is an unassigned code point, so no font can be expected to have a glyph for it.
    /// </summary>
    [Theory]
    [InlineData("5 €", "5 €")]
    [InlineData("5 \u0378", "5 EUR")]
    public void Iso_code_replaces_a_currency_sign_that_no_font_has(string price, string shown)
    {
        using var game = new PlayerGame();
        var offer = Offer(1, price: new RealMoneyPrice(ProductType.Consumable, []));

        Assert.Equal(shown, offer.GetPriceDescription(new PricedStore(new(price, "", "EUR", 5))));
    }

    [Fact]
    public void Failed_response_keeps_the_deals_and_is_requested_again()
    {
        using var game = new PlayerGame();
        game.Get<Storage<ShopItem>>().Add(7, Offer(7));
        game.Say(new GetOneTimeShopBundlesResponse { Success = true });
        game.Say(new GetDailyShopBundlesResponse { Success = true, DailyShopBundles = [7] });
        var shop = game.Start().Get<ShopStorageModule>();
        shop.InitializeModule();
        shop.Tick();

        // Success is left unset here, which makes this the failed response; the deal from the
        // first one has to survive it.
        game.Answer(new GetDailyShopBundlesResponse());
        game.Time.Advance(60);
        shop.Tick();
        shop.Tick();

        // The count covers the whole test, so the two ticks after the minute must not send a
        // request each.
        Assert.True(Assert.Single(shop.ShopItems).IsDailyOffer);
        Assert.Equal(2, game.Asked.OfType<GetDailyShopBundlesRequest>().Count());
    }

    [Fact]
    public void Purchase_is_completed_only_by_its_own_product()
    {
        using var game = new TestGame();
        var service = new IdleStore();
        var store = new InAppPurchasingSystem(service, new SystemInformation(), new SignalBus());
        var heard = new List<string>();
        store.LateFailure += product => heard.Add("late " + product);
        store.Initialize();
        store.InitiatePurchase("box", purchase => heard.Add(purchase.Receipt), reason => heard.Add(reason.ToString()));

        // The purchase of the box is still open here. A receipt for the purse must be set aside as
        // restored, and the failure of the casket reported as late, without either one ending the
        // purchase of the box.
        IStoreListener listener = store;
        listener.ProcessPurchase(new("purse", "other receipt"));
        listener.OnPurchaseFailed("casket", PurchaseFailureReason.UserCancelled);
        listener.ProcessPurchase(new("box", "own receipt"));

        Assert.Equal(["late casket", "own receipt"], heard);
        Assert.Equal("purse", Assert.Single(store.GetRestoredProductEventArgs()).ProductId);
    }

    [Fact]
    public void Unfinished_purchases_of_other_players_on_the_device_are_kept()
    {
        using var folder = new TestFolder();
        var offers = new Storage<ShopItem>();
        offers.Add(7, Offer(7));
        offers.Add(8, Offer(8));
        BackupOf("ada").Save([Unfinished(7)]);

        // Both players write to the same folder. Bob must neither see Ada's entry nor remove it by
        // saving his own.
        var backup = BackupOf("bob");
        Assert.Empty(backup.Load());
        backup.Save([Unfinished(8)]);

        Assert.Equal(7, Assert.Single(BackupOf("ada").Load()).TransactionItem.Id);
        Assert.Equal(8, Assert.Single(BackupOf("bob").Load()).TransactionItem.Id);

        // Creates a new backup on every call, so what is loaded comes from the folder and not from
        // the memory of an earlier instance.
        TransactionBackup BackupOf(string device) => new(
            new DataFolder(folder.Path), new RecordFiles(), new Guest(device), Stub.Of<IShopItemsSource>(), offers, new SignalBus());

        Transaction Unfinished(int offer) => new(offers.Get(offer)!) { Status = TransactionStatus.Initialized };
    }

    private sealed record Guest(string DeviceId) : IPlayerIdentity
    {
        public string GetDeviceId() => DeviceId;

        /// <summary>
        /// Without an account, the device ID alone tells the two players apart.
        /// </summary>
        public string? GetAccountId() => null;
    }

    /// <summary>Creates an offer with an amount of gold equal to its id.</summary>
    private static ShopItem Offer(int id, OrderedDictionary<string, string>? groups = null, BasePrice? price = null) => new()
    {
        Id = id,
        Price = price ?? new InGameCurrencyPrice(Diamonds, 1),
        PurchasableElements = [new(Gold.ItemID, Gold.ItemTypeID, id)],
        LayoutInfo = new(groups ?? [], ShopItemLayout.OneByOne, 0, UnderlayType.None),
    };

    private sealed class PricedStore(ProductMetadata product) : IStoreControllerAdapter
    {
        public ProductMetadata GetProductMetadata(IRealMoneyPricing price) => product;
    }

    private sealed class IdleStore : IStorePurchasing, IStoreController
    {
        /// <summary>
        /// Reports success within the call, so a test can start a purchase directly after
        /// Initialize.
        /// </summary>
        public void Initialize(IStoreListener storeListener, IReadOnlyList<ProductDefinition> products) => storeListener.OnInitialized(this);

        public ProductMetadata? FindMetadata(string productId) => null;

        public void InitiatePurchase(string productId)
        {
        }

        public void ConfirmPendingPurchase(string receipt)
        {
        }
    }
}
