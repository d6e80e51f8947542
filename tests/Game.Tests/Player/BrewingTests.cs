/*
 * Checks the brewing stations of a player from the request to craft, through waiting, finishing
 * early and claiming, to repair and purchase. PlayerGame supplies the game with its clock, records
 * requests in Asked and delivers server responses through Answer, so a test decides when and how
 * the server reacts. Say changes a start-up response and therefore comes before Start. StartBrew
 * brings station 1 into a running brew, from which several tests continue. Windows and
 * notifications are observed as signals.
 */
using System.Text.Json;
using MorvaneWorld.Alchemy;
using MorvaneWorld.Friends;
using MorvaneWorld.Notifications;
using MorvaneWorld.Player;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Tests.Game.Player;

public sealed class BrewingTests : IDisposable
{
    private readonly PlayerGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Looked up on each use, because a new list of stations replaces the instances.
    /// </summary>
    private BrewerInstance Station => game.Get<IPlayerInventory>().Brewers.Get(1);

    private Recipe Recipe => game.Get<IIntStorage<Recipe>>().Get(PlayerGame.TeaRecipe);

    private int Gold => game.Get<IPlayerWallet>().GetCurrencyAmount(new Currency(ItemTypeIds.Currencies, 2));

    private int Gems => game.Get<IPlayerWallet>().GetCurrencyAmount(new Currency(ItemTypeIds.Currencies, 3));

    [Fact]
    public void Brew_finishes_once_and_reduces_the_durability_when_claimed()
    {
        game.Start();
        var told = game.Hear<ShowNotification>();
        Station.TryCraftRecipe(Recipe);
        // The station is waiting for its response, so the second attempt must not send a request.
        Station.TryCraftRecipe(Recipe);
        Assert.Single(game.Asked);
        // A response for station 2 must leave station 1 waiting.
        game.Signals.Fire(new MethodMessage<CraftItemResponse>(2, (int)Method.CraftItem, new CraftItemResponse { SlotId = 2 }));
        Assert.True(Station.IsWaitingForResponse);
        StartBrew(120);
        Assert.Equal(1, game.Get<IPlayerInventory>().GetItemAmount(ItemTypeIds.Ingredients, PlayerGame.Root));

        game.Time.Advance(119);
        Assert.Empty(told);
        // The brew of 120 seconds ends here. The further second checks that the notification is
        // not repeated.
        game.Time.Advance(1);
        game.Time.Advance(1);
        Assert.Equal(NotificationType.Alchemy, Assert.Single(told).Data.Type);
        Assert.Equal($"NOTIFICATIONS/BREWING_COMPLETED: {Recipe.CraftedItem().Name}", told[0].Data.Message);

        Station.TryClaim(Recipe);
        // This response reports no success, so the potion stays claimable and the notification
        // stays valid.
        game.Answer(new ClaimRecipeResponse { SlotId = 1 });
        Assert.True(Station.ReadyToClaim && told[0].Data.IsStillTrue!());
        Station.TryClaim(Recipe);
        game.Answer(new ClaimRecipeResponse
        {
            Success = true,
            SlotId = 1,
            Items = [new AlchemyItem { Type = ItemTypeIds.Potions, ItemId = PlayerGame.Tea }],
        });
        // The craft response carried a durability of 5, and 3 is left after the claim.
        Assert.Equal((false, 3, 2),
            (Station.IsCrafting, Station.BrewerData.CurrentDurability, game.Get<IPlayerInventory>().OwnedPotions.ItemsCount()));
        Assert.False(told[0].Data.IsStillTrue!());
    }

    /// <summary>Hours that were added to a local time would be wrong in the night when summer time ends.</summary>
    [Fact]
    public void Announcement_of_a_brew_is_stored_in_universal_time()
    {
        game.Start();
        using var folder = new TestFolder();
        var system = new SystemNotificationsModule(new DataFolder(folder.Path), new PermissionProvider(), game.Signals);
        new BrewNotifications(system, game.Signals).Schedule(1, Recipe, 7200);
        // Two hours are the 7200 seconds from above. A universal time is serialized with a final
        // Z, so the search would fail for a local time with an offset.
        Assert.Contains(
            JsonSerializer.Serialize(Host.Current.Clock.UtcNow.UtcDateTime.AddHours(2)), File.ReadAllText(folder.File("notifications.bin")));
    }

    /// <summary>
    /// The price depends on the seconds left: with 200 left it is 3, which leaves 7 of the 10 gems.
    /// </summary>
    [Theory]
    [InlineData(200, 3)]
    [InlineData(60, 1)]
    [InlineData(5000, 5)]
    public void Price_for_finishing_early_decreases(int secondsLeft, int price)
    {
        game.Start();
        StartBrew(secondsLeft);
        Station.TryToFinishBrewing();
        // Ignored while the first request is open, so the price is paid once.
        Station.TryToFinishBrewing();
        Assert.Single(game.Asked);
        game.Answer(new DecreaseCraftingTimeResponse(true, 1));
        Assert.Equal((10 - price, true), (Gems, Station.ReadyToClaim));
    }

    [Fact]
    public void Finishing_early_requires_a_price_and_money()
    {
        // One gem is less than the price of 3, so a window with the offer has to open instead of a
        // request.
        game.Say(new GetPlayerInfoResponse { Success = true, SoftCurrency = 500, HardCurrency = 1 });
        game.Start();
        StartBrew(200);
        var windows = game.Hear<ShowWindow>();
        Station.TryToFinishBrewing();
        Assert.Equal(3, ((CurrencyOfferWindowData)windows.Single().Content!).PriceToPay.Value);

        // Without any price, finishing early is not possible. The empty list below covers both
        // attempts, because StartBrew cleared it before them.
        game.Get<Catalogues>().DecreaseCraftingTimePrices.Clear();
        Station.TryToFinishBrewing();
        Assert.Empty(game.Asked);
    }

    [Fact]
    public void Repair_and_purchase_are_requested_and_paid_once()
    {
        game.Start();
        Station.TryToRepairBrewer();
        Station.TryToRepairBrewer();
        Assert.Single(game.Asked);
        // The refusal costs nothing and ends the waiting, so the next attempt can send a request
        // again.
        game.Answer(new RepairBrewerResponse(false, 1));
        Assert.Equal(500, Gold);

        Station.TryToRepairBrewer();
        game.Answer(new RepairBrewerResponse(true, 1));
        // The repair costs 100, and the station bought below costs 300, which leaves 100 of the
        // 500.
        Assert.Equal(400, Gold);

        game.Asked.Clear();
        var second = game.Get<IPlayerInventory>().Brewers.Get(2);
        second.TryToBuyBrewer();
        second.TryToBuyBrewer();
        game.Answer(new UnlockBrewerResponse(true, 2));
        // A purchase is followed by a request for the list of stations.
        Assert.Equal([Method.UnlockBrewer, Method.GetBrewers], game.Asked.Select(request => request.GetMethodId()));
        Assert.Equal(100, Gold);
    }

    [Fact]
    public void Recreated_station_keeps_its_pending_request_and_unblocks_input()
    {
        game.Start();
        var blocked = new HashSet<object>();
        game.Signals.Subscribe<BlockInput>(signal => blocked.Add(signal.Value));
        game.Signals.Subscribe<UnblockInput>(signal => blocked.Remove(signal.Value));
        var former = Station;
        former.TryCraftRecipe(Recipe);

        // Delivers the start-up list again, which creates new station objects while the craft
        // request is still open.
        game.Answer((GetBrewersResponse)game.StartUp[Method.GetBrewers]);
        Assert.NotSame(former, Station);
        Assert.True(Station.IsWaitingForResponse);
        Assert.Single(blocked);

        // The replacement is already waiting, so the new attempt inside is ignored and the
        // response completes the earlier request.
        StartBrew(120);
        Assert.Empty(blocked);
        Assert.True(Station.IsCrafting);
    }

    /// <summary>The server has shortened them then, but a game whose clock is still ahead would take them for finished.</summary>
    [Fact]
    public void Times_are_requested_again_when_the_clock_has_jumped()
    {
        game.Start();
        game.Signals.Fire(new ClockJumped(IsBack: true));
        // These responses have to be fetched again in this order.
        Assert.Equal([Method.GetBrewers, Method.GetPlayerModifiers, Method.GetActiveQuestNodeInstances],
            game.Asked.Select(request => request.GetMethodId()));
    }

    [Fact]
    public void Refused_station_request_keeps_all_stations()
    {
        game.Start();
        // The response lacks success and stations, and it must not be taken for an empty list.
        game.Answer(new GetBrewersResponse());
        Assert.True(Station.IsOwned);
    }

    [Fact]
    public void Broken_station_offers_its_repair_and_a_full_inventory_is_reported()
    {
        // Station 1 starts with no durability left, so the refused craft request has to lead to
        // the repair window.
        game.Say(new GetBrewersResponse
        {
            Success = true,
            Brewers = new Dictionary<int, AlchemyBrewer> { [1] = new(1, 5) { CurrentDurability = 0 } },
        });
        game.Start();
        var windows = game.Hear<ShowWindow>();
        Station.TryCraftRecipe(Recipe);
        game.Answer(new CraftItemResponse { SlotId = 1 });
        Assert.Equal(AlchemyStationWindowType.RepairBrewer, ((AlchemyStationWindowData)windows.Single().Content!).WindowType);

        // Fills the space for potions, so the claim is stopped in the game and no request is sent.
        game.Get<IPlayerInventory>().TryAddItem(ItemTypeIds.Potions, PlayerGame.Tea, 5, out _);
        game.Asked.Clear();
        Station.TryClaim(Recipe);
        Assert.IsType<OverloadedWindowData>(windows[^1].Content);
        Assert.Empty(game.Asked);
    }

    [Fact]
    public void Stations_are_bought_in_order_and_from_their_level()
    {
        game.Start();
        var second = game.Get<IPlayerInventory>().Brewers.Get(2);
        Assert.Equal(3, second.BrewerModel.RequiredLevel);
        Assert.False(second.IsReadyToUnlock());
        // The experience lifts the player to the required level of 3.
        game.Get<PlayerData>().AddXp(500);
        Assert.True(second.IsReadyToUnlock());
        // Station 1 is already owned, so it cannot be unlocked again.
        Assert.False(Station.IsReadyToUnlock());
    }

    /// <summary>
    /// Sends the craft request and answers it for station 1, with the finish as an absolute time on
    /// the test clock. Asked is cleared in between, so the caller later sees just its own requests.
    /// </summary>
    private void StartBrew(int seconds)
    {
        Station.TryCraftRecipe(Recipe);
        game.Asked.Clear();
        game.Answer(new CraftItemResponse
        {
            Success = true,
            SlotId = 1,
            RecipeId = PlayerGame.TeaRecipe,
            CurrentDurability = 5,
            FinishTimeEpochSec = (int)game.Time.LinuxSeconds + seconds,
        });
    }
}
