/*
 * Checks how the server sells: offers for gold or diamonds, offers paid with store receipts, and
 * the preparation before a fight. Most tests talk to a whole TestServer through a TestClient,
 * while those about prices, seasons and last coins pass requests to a RuleBench, whose player and
 * clock they set directly. Offers are picked from the catalogue by their properties, and where the
 * rules for sale would get in the way, an EditedContent changes shop.json before the server
 * starts. For offers with an in-app price, ProductOf finds the product, Sell obtains a receipt for
 * it, and Claim hands that receipt in.
 */
using System.Net.Http.Json;
using System.Text;
using System.Text.Json.Nodes;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Tests.Server;

public class ShopTests
{
    /// <summary>
    /// Shared by the calls of Sell. The timeout ends a test whose store does not answer, which
    /// would otherwise hang.
    /// </summary>
    private static readonly HttpClient Http = new() { Timeout = TestWait.Limit };

    /// <summary>
    /// The offer's id and the moment together are the key of a purchase. If one purchase costs 500
    /// and leaves 99,500, the same request with moment 1 answers 99,500 again, and moment 2 leaves
    /// 99,000.
    /// </summary>
    [Fact]
    public void Purchase_is_identified_by_offer_and_time()
    {
        using var server = new TestServer(options => options with { Developer = true });
        using var client = TestClient.Enter(server);
        client.Ask<AddGoldResponse>(new AddGoldRequest(100_000));
        // It must be possible to buy this offer twice, so it is neither a one-time offer nor bound
        // to a season. A price above zero makes the second charge visible in the balance.
        var bundle = TestServer.Data.Catalogue.ShopBundles.First(offer =>
            offer is { CurrencyTypeId: 2, Permanent: 1, OneTime: 0, InAppPriceId: null, Price: > 0 });
        Assert.Equal(GetTransactionStatusResponse.TRANSACTION_NOT_FOUND, Status());
        var first = Buy(1);
        Assert.True(first.Result);
        Assert.Equal(GetTransactionStatusResponse.TRANSACTION_SUCCESS, Status());
        Assert.Equal(first.DravelsAmount, Buy(1).DravelsAmount);
        Assert.True(Buy(2).DravelsAmount < first.DravelsAmount);

        BuyShopBundleResponse Buy(long moment) => client.Ask<BuyShopBundleResponse>(new BuyShopBundleRequest(bundle.Id, moment));
        int Status() => client.Ask<GetTransactionStatusResponse>(new GetTransactionStatusRequest(bundle.Id, 1)).Status;
    }

    [Fact]
    public void Every_offer_for_gold_or_diamonds_hands_out_all_its_pieces_at_its_price()
    {
        // The size of the bag is counted in steps of 25: if it grows from 30 to 80, Owned goes
        // from 1 to 3, which matches an amount of 2.
        const int money = 1_000_000, piecesOfABag = 25;
        using var content = new EditedContent().Edit("catalogue/shop.json", json =>
        {
            // Without seasons and with all offers permanent, each one can be bought in a single
            // run. Prices and pieces stay as they are, so the loop below can take its expectations
            // from the unedited catalogue.
            json["shop_bundles_availability"] = new JsonArray();
            foreach (var offer in json["shop_bundles"]!.AsArray())
                offer!["permanent"] = 1;
        });
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);
        // This is the server's own object of the player, so the test can fill the wallet and empty
        // the gear without requests.
        var player = server.Running.RequestProcessor.Find(client.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId)!;
        foreach (var offer in TestServer.Data.Catalogue.ShopBundles.Where(offer => offer.InAppPriceId is null))
        {
            var pieces = TestServer.Data.Catalogue.ShopBundleItems.Where(row => row.ShopBundleId == offer.Id).ToList();
            player.Wallet.Soft = player.Wallet.Hard = money;
            // A sword that the player owns is paid out in gold instead of being added, so one left
            // from an earlier offer would spoil the count.
            player.Gear.Swords.Clear();
            player.Gear.Armors.Clear();
            // ConvertAll counts at once. A lazy Select would count after the purchase and find no
            // difference. It also has to follow the reset of the wallet, since pieces can be
            // currencies.
            var before = pieces.ConvertAll(Owned);

            Assert.True(client.Ask<BuyShopBundleResponse>(new BuyShopBundleRequest(offer.Id, 1)).Result);

            Assert.NotEmpty(pieces);
            Assert.Equal(pieces.Select(piece => piece.Amount), pieces.Select((piece, i) => Owned(piece) - before[i]));
            // Permanent offers use their ordinary discount, and the division rounds the price
            // down: 199 at 25 percent is 14925 / 100 = 149.
            Assert.Equal(money - offer.Price * (100 - offer.Discount) / 100, player.Wallet.Owned((CurrencyType)offer.CurrencyTypeId));
        }

        int Owned(Container.ShopBundleItemStack piece) => (ItemTypeIds)piece.ItemTypeId == ItemTypeIds.Bag
            ? player.Bag.Size / piecesOfABag
            : ItemGrants.Count(player, (ItemTypeIds)piece.ItemTypeId, piece.ItemId);
    }

    [Fact]
    public async Task Starter_pack_pays_half_the_price_of_a_sword_that_the_player_owns()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server, "mine");
        var player = server.Running.RequestProcessor.Find(client.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId)!;
        var data = TestServer.Data.Catalogue;
        var sword = data.ShopBundleItems.First(row => row.ItemTypeId == (int)ItemTypeIds.Swords && IsSoldForMoney(row.ShopBundleId));
        // The gold that the pack hands out anyway. It has to be part of the expected balance, or
        // it would be taken for compensation.
        var gold = data.ShopBundleItems.Where(row => row.ShopBundleId == sword.ShopBundleId
            && row is { ItemTypeId: (int)ItemTypeIds.Currencies, ItemId: (int)CurrencyType.SoftCurrency }).Sum(row => row.Amount);
        // The sword has to be there before the claim. With a shop price of 500, the player then
        // gets 250 on top of the pack's gold.
        player.Gear.Swords.Add(sword.ItemId);
        var before = player.Wallet.Soft;

        Assert.True(Claim(client, sword.ShopBundleId, await Sell(server, "mine", ProductOf(sword.ShopBundleId)), 1));

        Assert.Equal(before + gold + data.ShopSwords.Single(row => row.ItemId == sword.ItemId).Price / 2, player.Wallet.Soft);

        bool IsSoldForMoney(int offer) => data.ShopBundles.Exists(row => row.Id == offer && row.InAppPriceId is not null);
    }

    /// <summary>
    /// With a price of 300, a balance of 300 buys the offer and leaves 0, while 299 is refused and
    /// stays 299. The answer reports the balance in both cases.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(-1, false)]
    public void Last_coins_can_be_spent(int difference, bool isSold)
    {
        using var bench = new RuleBench();
        // The discount must be zero, because the test treats the plain price as the exact limit.
        var offer = TestServer.Data.Catalogue.ShopBundles.First(offer =>
            offer is { CurrencyTypeId: 2, Permanent: 1, OneTime: 0, InAppPriceId: null, Price: > 0, Discount: 0 });
        var money = offer.Price + difference;
        bench.Player.Wallet.Soft = money;

        var answer = bench.Do<BuyShopBundleResponse>(new BuyShopBundleRequest(offer.Id, 1));

        Assert.Equal((isSold, isSold ? 0 : money), (answer.Result, answer.DravelsAmount));
        Assert.Equal(answer.DravelsAmount, bench.Player.Wallet.Soft);
    }

    /// <summary>
    /// Both ends belong to the season: the offer is sold in the very second of its start and of its
    /// end, but not one second before or after.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, false)]
    [InlineData(0, 0, true)]
    [InlineData(0, 1, true)]
    [InlineData(1, 1, false)]
    public void Seasonal_offer_is_sold_only_during_its_season(int seconds, int fromItsEnd, bool isSold)
    {
        using var bench = new RuleBench();
        var season = TestServer.Data.Catalogue.ShopBundlesAvailability.First(row => row.AvailableToTimestamp > 0);
        var edge = fromItsEnd == 1 ? season.AvailableToTimestamp : season.AvailableSinceTimestamp;
        bench.Clock.Now = DateTimeOffset.FromUnixTimeSeconds(edge + seconds);
        // This must cover the price, or the two cases that expect a sale would fail for lack of
        // gold.
        bench.Player.Wallet.Soft = 10_000;

        Assert.Equal(isSold, bench.Do<BuyShopBundleResponse>(new BuyShopBundleRequest(season.ShopBundleId, 1)).Result);
    }

    [Fact]
    public void Preparation_is_sold_at_its_discount_or_not_at_all()
    {
        using var bench = new RuleBench();
        var prices = TestServer.Data.Catalogue.AutoEquipItemsPrices;
        var (bomb, potion, oil) = (First(ItemTypeIds.Bombs), First(ItemTypeIds.Potions), First(ItemTypeIds.Oils));
        var discount = int.Parse(TestServer.Data.Catalogue.GameConfigurations.Single(row => row.ParamName == "autoEquipDiscountPercentage").ParamValue);
        // The discount applies to the sum and not to each item. Prices of 10, 15 and 20 give 10 +
        // 30 + 20 = 60, and 20 percent off makes 48.
        var price = (bomb.GoldPrice + potion.GoldPrice * 2 + oil.GoldPrice) * (100 - discount) / 100;
        var owned = Owned();
        // One coin less than two sets cost. With a price of 48 the player has 95, keeps 47 after
        // the first set and cannot pay for the second.
        bench.Player.Wallet.Soft = price * 2 - 1;

        // ToList sends the two requests here, in order and once. Without it, each enumeration of
        // the answers would buy again.
        var answers = Enumerable.Range(0, 2).Select(_ =>
            bench.Do<BuyAutoEquipItemsResponse>(new BuyAutoEquipItemsRequest([bomb.ItemId], [potion.ItemId, potion.ItemId], oil.ItemId)).Result).ToList();

        Assert.Equal([true, false], answers);
        Assert.Equal(price - 1, bench.Player.Wallet.Soft);
        Assert.Equal((owned.Bombs + 1, owned.Potions + 2, owned.Oils + 1), Owned());

        Container.AutoEquipItemPrice First(ItemTypeIds kind) => prices.First(row => row.ItemTypeId == (int)kind && row.GoldPrice > 0);

        (int Bombs, int Potions, int Oils) Owned() => (
            bench.Player.Bag.Count(ItemTypeIds.Bombs, bomb.ItemId),
            bench.Player.Bag.Count(ItemTypeIds.Potions, potion.ItemId),
            bench.Player.Bag.Count(ItemTypeIds.Oils, oil.ItemId));
    }

    /// <summary>
    /// A permanent offer uses its discount, 200 * 75 / 100 = 150, and a daily one its daily
    /// discount, 200 * 60 / 100 = 120.
    /// </summary>
    [Theory]
    [InlineData(1, 150)]
    [InlineData(0, 120)]
    public void One_time_offer_is_sold_once_at_its_discount(int isPermanent, int expectedPrice)
    {
        var id = TestServer.Data.Catalogue.ShopBundles.First(offer => offer is { CurrencyTypeId: 2, Permanent: 1, InAppPriceId: null }).Id;
        using var content = new EditedContent().StartWith((ItemTypeIds.Currencies, 2, 1000)).Edit("catalogue/shop.json", json =>
        {
            // If all other offers are permanent, the tested one is always among the daily offers.
            var offers = json["shop_bundles"]!.AsArray();
            foreach (var other in offers)
                other!["permanent"] = 1;
            var offer = offers.Single(row => (int)row!["id"]! == id)!;
            // This has to follow the loop, which has just made the tested offer permanent too.
            offer["permanent"] = isPermanent;
            offer["one_time"] = 1;
            offer["price"] = 200;
            offer["discount"] = 25;
            offer["daily_discount"] = 40;
        });
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);

        var first = client.Ask<BuyShopBundleResponse>(new BuyShopBundleRequest(id, 1));
        // Another moment makes this a new purchase. With moment 1 the server would repeat its
        // first, successful answer.
        var second = client.Ask<BuyShopBundleResponse>(new BuyShopBundleRequest(id, 2));

        Assert.Equal((true, 1000 - expectedPrice), (first.Result, first.DravelsAmount));
        Assert.Equal((false, 1000 - expectedPrice), (second.Result, second.DravelsAmount));
    }

    [Fact]
    public void Purchase_without_money_is_refused()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var dear = TestServer.Data.Catalogue.ShopBundles.Where(offer => offer is { CurrencyTypeId: 2, Permanent: 1, InAppPriceId: null })
            .MaxBy(offer => offer.Price)!;
        var before = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).SoftCurrency;
        // Guards the test data: if a new player could pay for the dearest offer, the refusal below
        // would prove nothing.
        Assert.True(dear.Price > before);
        var answer = client.Ask<BuyShopBundleResponse>(new BuyShopBundleRequest(dear.Id, 1));
        Assert.Equal((false, dear.Id, before), (answer.Result, answer.BundleId, answer.DravelsAmount));
        // A refused purchase is remembered as invalid, which differs from the status of one that
        // was never requested.
        Assert.Equal(GetTransactionStatusResponse.TRANSACTION_INVALID,
            client.Ask<GetTransactionStatusResponse>(new GetTransactionStatusRequest(dear.Id, 1)).Status);
    }

    [Fact]
    public async Task Receipt_is_valid_once_for_its_player_and_product()
    {
        var offer = TestServer.Data.Catalogue.ShopBundles.First(bundle => bundle.InAppPriceId is not null);
        // The offer must be sold more than once here, so that the refusals below come from the
        // receipts and not from a one-time rule.
        using var content = new EditedContent().Edit("catalogue/shop.json", json =>
            json["shop_bundles"]!.AsArray().Single(row => (int)row!["id"]! == offer.Id)!["one_time"] = 0);
        using var server = content.StartServer();
        using var client = TestClient.Enter(server, "mine");
        var product = ProductOf(offer.Id);
        var mine = await Sell(server, "mine", product);
        Assert.False(client.Ask<CheckInAppStatusResponse>(new CheckInAppStatusRequest()).Result);

        // Each of these five claims has one thing wrong: no receipt, another player, another
        // product, a text changed after the sale, and a payment still pending.
        Assert.False(Claim("no receipt at all", 1));
        Assert.False(Claim(await Sell(server, "someone else's", product), 2));
        Assert.False(Claim(await Sell(server, "mine", "another.product"), 3));
        Assert.False(Claim(mine.Replace(product, "morvane.everything"), 4));
        Assert.False(Claim(await Sell(server, "mine", product, pending: true), 5));
        var player = server.Running.RequestProcessor.Find(client.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId)!;
        var pieces = TestServer.Data.Catalogue.ShopBundleItems.Where(row => row.ShopBundleId == offer.Id).ToList();
        var before = pieces.ConvertAll(Owned);
        // Moment 5 was used by the pending claim just before. A refused claim therefore does not
        // use up its moment.
        Assert.True(Claim(mine, 5));
        // A new moment does not help, because the receipt itself is remembered.
        Assert.False(Claim(mine, 6));
        Assert.Equal(pieces.Select((piece, i) => before[i] + piece.Amount), pieces.Select(Owned));
        Assert.True(client.Ask<CheckInAppStatusResponse>(new CheckInAppStatusRequest()).Result);

        // The invented receipts go to the front, as the oldest. The next claim shortens the list
        // to between 100 and 1000, and the real receipt near its end must still be known
        // afterwards.
        player.Purchases.Receipts.InsertRange(0, Enumerable.Range(0, 10_000).Select(i => $"{i}"));
        Assert.True(Claim(await Sell(server, "mine", product), 7));
        Assert.InRange(player.Purchases.Receipts.Count, 100, 1000);
        Assert.False(Claim(mine, 8));

        int Owned(Container.ShopBundleItemStack piece) => ItemGrants.Count(player, (ItemTypeIds)piece.ItemTypeId, piece.ItemId);

        bool Claim(string receipt, long moment) => ShopTests.Claim(client, offer.Id, receipt, moment);
    }

    [Fact]
    public async Task Every_offer_for_pretend_money_is_sold_once()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server, "mine");
        var offers = TestServer.Data.Catalogue.ShopBundles.Where(bundle => bundle.InAppPriceId is not null).Select(bundle => bundle.Id).ToList();

        Assert.NotEmpty(offers);
        foreach (var offer in offers)
        {
            Assert.True(Claim(client, offer, await Sell(server, "mine", ProductOf(offer)), 1));
            // Receipt and moment are both new, so this refusal can come from nothing but the offer
            // that was already sold.
            Assert.False(Claim(client, offer, await Sell(server, "mine", ProductOf(offer)), 2));
        }
    }

    /// <summary>
    /// Hands in a receipt and returns whether the server accepted it. The text is sent as ASCII, so
    /// other characters would arrive as question marks.
    /// </summary>
    private static bool Claim(TestClient client, int offer, string receipt, long moment) =>
        client.Ask<BuyShopInAppBundleResponse>(new BuyShopInAppBundleRequest(new()
        {
            BundleId = offer,
            Receipt = Encoding.ASCII.GetBytes(receipt),
            Timestamp = moment,
            ShopName = "Fake",
        })).Result;

    /// <summary>
    /// Goes from the offer to its in-app price and on to the product id of the first shop that
    /// lists this price. The offer must have such a price.
    /// </summary>
    private static string ProductOf(int offer)
    {
        var price = TestServer.Data.Catalogue.ShopBundles.Single(bundle => bundle.Id == offer).InAppPriceId;
        return TestServer.Data.Catalogue.InAppPricePerShops.First(row => row.InAppPriceId == price).ShopPriceId;
    }

    /// <summary>
    /// Asks the store of the running server for a receipt. The player must be the name that was
    /// passed to TestClient.Enter, or the claim fails. An error status throws here, so that its
    /// text is not taken for a receipt.
    /// </summary>
    private static async Task<string> Sell(TestServer server, string player, string what, bool pending = false)
    {
        using var answer = await Http.PostAsJsonAsync(server.Running.StoreUrl, new { Player = player, ProductId = what, Pending = pending });
        return await answer.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
    }
}
