/*
 * Checks what players may do with their belongings: sell, use, discard and equip items, choose a
 * name and receive modifiers. Most tests start a TestServer, enter it with a TestClient and
 * compare the answers to requests made before and after the action. The test of the daily limit
 * uses a RuleBench instead, because it has to set the player's earlier sales directly. Refusals
 * are checked twice where it matters: by the answer, and by the state that must not have changed.
 */
using System.Text.Json.Nodes;

namespace MorvaneWorld.Tests.Server;

public class InventoryTests
{
    [Fact]
    public void Ingredients_are_sold_up_to_the_daily_limit()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var before = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).SoftCurrency;
        var (id, amount) = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).IngredientMap.First();
        // Asking for one more than is owned sells nothing at all; the full amount is still there
        // for the next sale, which leaves 0.
        Assert.False(Sell(amount + 1).Success);
        var sale = Sell(amount);
        var price = TestServer.Data.Catalogue.ResourcesInventoryItemPrices.Single(row => row.ItemTypeId == (int)ItemTypeIds.Ingredients && row.ItemId == id).GoldPrice;
        Assert.Equal((true, 0, price * amount), (sale.Success, sale.ItemsLeft, sale.EarnedGoldAmount));
        Assert.Equal(before + sale.EarnedGoldAmount, client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).SoftCurrency);
        Assert.Equal(sale.EarnedGoldAmount, client.Ask<GetInventoryResponse>(new GetInventoryRequest()).EarnedGoldAmount);
        // One day later the date has changed whatever the hour, so the sum earned today starts
        // again at 0.
        server.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(0, client.Ask<GetInventoryResponse>(new GetInventoryRequest()).EarnedGoldAmount);

        SellResourcesInventoryItemsResponse Sell(int count) =>
            client.Ask<SellResourcesInventoryItemsResponse>(new SellResourcesInventoryItemsRequest((int)ItemTypeIds.Ingredients, id, count));
    }

    /// <summary>
    /// With 1 coin left and two items worth more than 1 each, the first item fetches just that coin
    /// and the second stays in the bag. With 0 left the sale fails and nothing moves. So the value
    /// of left is at once the gold earned and the number of items gone.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Sale_ends_where_the_daily_limit_is_reached(int left)
    {
        using var bench = new RuleBench();
        var limit = int.Parse(TestServer.Data.Catalogue.GameConfigurations
            .Single(row => row.ParamName == "resourcesInventorySellingDailyGoldLimit").ParamValue);
        // The price has to exceed 1, or the last coin would pay for a whole item and the cut in
        // the price would go untested.
        var row = TestServer.Data.Catalogue.ResourcesInventoryItemPrices.First(row => row.GoldPrice > 1);
        var kind = (ItemTypeIds)row.ItemTypeId;
        bench.Player.Bag.Add(kind, row.ItemId, 2);
        var owned = bench.Player.Bag.Count(kind, row.ItemId);
        var gold = bench.Player.Wallet.Soft;
        bench.Player.Bag.SoldFor = limit - left;
        // SoldFor counts only for the day in SoldOn, which is the number of whole days in the
        // clock's seconds. Without today's number the prepared sum would belong to another day.
        bench.Player.Bag.SoldOn = bench.Now / 86_400;

        var sale = bench.Do<SellResourcesInventoryItemsResponse>(new SellResourcesInventoryItemsRequest(row.ItemTypeId, row.ItemId, 2));

        Assert.Equal((left > 0, left), (sale.Success, sale.EarnedGoldAmount));
        Assert.Equal(limit, bench.Player.Bag.SoldFor);
        Assert.Equal((gold + left, owned - left), (bench.Player.Wallet.Soft, bench.Player.Bag.Count(kind, row.ItemId)));
    }

    [Fact]
    public void Combat_potion_starts_its_effect_and_a_missing_one_cancels_the_request()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var (potion, amount) = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).PotionMap.First();

        // The first potion is owned and the second is not. The request must fail as a whole: no
        // effect starts, and the count further down is lower by one only, for the later request
        // that works.
        Assert.False(client.Ask<UseOilPotionsResponse>(new UseOilPotionsRequest([potion, 99_999])).Result);
        Assert.Empty(client.Ask<GetPlayerModifiersResponse>(new GetPlayerModifiersRequest()).Modifiers);

        Assert.True(client.Ask<UseOilPotionsResponse>(new UseOilPotionsRequest([potion])).Result);
        Assert.Single(client.Ask<GetPlayerModifiersResponse>(new GetPlayerModifiersRequest()).Modifiers);
        // A potion that is used up may be missing from the map, which then reads as 0.
        Assert.Equal(amount - 1, client.Ask<GetInventoryResponse>(new GetInventoryRequest()).PotionMap.GetValueOrDefault(potion));
    }

    [Fact]
    public void Potion_works_for_its_duration()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var (potion, amount) = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).PotionMap.First();
        var used = client.Ask<UseItemResponse>(new UseItemRequest((int)ItemTypeIds.Potions, potion));
        Assert.True(used.Success && used.EndTime > server.Now);
        Assert.Equal(amount - 1, client.Ask<GetInventoryResponse>(new GetInventoryRequest()).PotionMap.GetValueOrDefault(potion));
        Assert.Single(client.Ask<GetPlayerModifiersResponse>(new GetPlayerModifiersRequest()).Modifiers);
        // Goes one second past the end time, so the test does not depend on whether the last
        // second still counts.
        server.Clock.Advance(TimeSpan.FromSeconds(used.EndTime - server.Now + 1));
        Assert.Empty(client.Ask<GetPlayerModifiersResponse>(new GetPlayerModifiersRequest()).Modifiers);
    }

    /// <summary>
    /// Zero and negative amounts are refused as well as too large ones; discarding -1 would
    /// otherwise add a bomb.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    [InlineData(-1, false)]
    [InlineData(1_000_000, false)]
    public void Only_owned_items_can_be_discarded(int amount, bool works)
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var bomb = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).BombMap.First();
        Assert.Equal(works, client.Ask<DropBombResponse>(new DropBombRequest(bomb.Key, amount)).Result);
        Assert.Equal(works ? bomb.Value - amount : bomb.Value,
            client.Ask<GetInventoryResponse>(new GetInventoryRequest()).BombMap.GetValueOrDefault(bomb.Key));
    }

    [Fact]
    public void Only_owned_items_can_be_equipped()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var sword = client.Ask<GetEquipmentResponse>(new GetEquipmentRequest()).Swords[^1];
        Assert.Equal(sword, client.Ask<EquipSwordResponse>(new EquipSwordRequest(sword)).Param);
        // A new player does not own sword 8. The refusal must leave the sword equipped before in
        // its place, as the last line checks.
        Assert.False(client.Ask<EquipSwordResponse>(new EquipSwordRequest(8)).Result);
        Assert.Equal(sword, client.Ask<GetEquipmentResponse>(new GetEquipmentRequest()).EquippedSword);
    }

    /// <summary>
    /// The names of 13 and 14 characters lie on both sides of the upper limit, and "Al" is just
    /// below the lower one. The last two are short enough, so only their characters can be the
    /// reason for refusal: combining accents and angle brackets. A refused name leaves the new
    /// player's empty one.
    /// </summary>
    [Theory]
    [InlineData("Ada", "Ada")]
    [InlineData("Thirteen13abc", "Thirteen13abc")]
    [InlineData("Fourteen14abcd", "")]
    [InlineData("Al", "")]
    [InlineData("Ada\u0301\u0301", "")]
    [InlineData("<b>Ada", "")]
    public void Name_has_3_to_13_ascii_letters_and_digits(string asked, string kept)
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        client.Ask<SetNameResponse>(new SetNameRequest(asked));
        Assert.Equal(kept, client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Name);
    }

    /// <summary>
    /// The first row meets all conditions at their limit. Each other row breaks just one: a second
    /// too long, a modifier that the quest does not list, or a quest that is not running.
    /// </summary>
    [Theory]
    [InlineData(true, true, 600, true)]
    [InlineData(true, true, 601, false)]
    [InlineData(true, false, 600, false)]
    [InlineData(false, true, 600, false)]
    public void Only_a_running_quest_grants_its_own_modifier(bool isRunning, bool isListed, int seconds, bool isGranted)
    {
        const int Quest = 111;
        var modifiers = TestServer.Data.Catalogue.PlayerModifiers;
        // Replaces the whole list of modifiers, so quest 111 with the first modifier for up to 600
        // seconds is the only grant there is.
        using var content = new EditedContent().Edit("server/quests.json", json => json["modifiers"] =
            new JsonArray(new JsonObject { ["quest_id"] = Quest, ["player_modifier_id"] = modifiers[0].Id, ["max_seconds"] = 600 }));
        using var server = content.StartServer(isDeveloper: false);
        using var client = TestClient.Enter(server);
        // Puts the quest straight into the player's journal, which spares the test from playing up
        // to it. The friends response is used only to learn the player's id.
        if (isRunning)
            server.Running.RequestProcessor.Find(client.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId)!.Journal.Active.Add(Quest);

        client.Ask<AddPlayerModifierResponse>(new AddPlayerModifierRequest(modifiers[isListed ? 0 : 1].Id, seconds));

        Assert.Equal(isGranted, client.Ask<GetPlayerModifiersResponse>(new GetPlayerModifiersRequest()).Modifiers.Any());
    }
}
