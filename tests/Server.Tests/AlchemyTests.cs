/*
 * Tests brewing at the stations: starting, finishing early, claiming, repairing and unlocking.
 * Some tests send requests through a client to a running server and judge by its answers; others
 * use a RuleBench, which sets the player's state directly and so reaches exact times, amounts and
 * effects without playing up to them. Expected prices and durations are taken from the catalogue,
 * so they follow changes to the data.
 */
namespace MorvaneWorld.Tests.Server;

public class AlchemyTests
{
    [Fact]
    public void Brew_takes_ingredients_and_time_and_reduces_the_durability_when_claimed()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var before = Station();
        var start = Brew(client);
        Assert.True(start.Success);
        // Starting a brew doesn't wear the station; only the claim does, as checked further down.
        Assert.Equal(before.CurrentDurability, start.CurrentDurability);
        // The station is occupied, so each known recipe is refused.
        Assert.False(Brew(client).Success);

        var early = client.Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(1));
        // A refused claim still names the slot it was about.
        Assert.Equal((false, 1), (early.Success, early.SlotId));
        // Advances by exactly the time left, so a brew must be claimable in the very second it
        // finishes.
        server.Clock.Advance(TimeSpan.FromSeconds(start.FinishTimeEpochSec - server.Now));
        var product = Assert.Single(client.Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(1)).Items);

        Assert.True(client.Ask<GetInventoryResponse>(new GetInventoryRequest()).PotionMap[product.ItemId] > 0);
        Assert.Equal(AlchemyBrewer.NoRecipe, Station().RecipeId);
        Assert.True(Station().CurrentDurability < before.CurrentDurability);
        Assert.False(client.Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(1)).Success);

        // Asks the server each time, so it shows the current state and not the one from before the
        // brew.
        AlchemyBrewer Station() => client.Ask<GetBrewersResponse>(new GetBrewersRequest()).Brewers[1];
    }

    [Fact]
    public void Finishing_early_and_repairs_are_paid_once()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        // A station without wear can't be repaired. The same request succeeds at the end, after a
        // claim has worn the station.
        Assert.False(client.Ask<RepairBrewerResponse>(new RepairBrewerRequest(1)).Success);
        Brew(client);
        var rich = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());
        Assert.True(client.Ask<DecreaseCraftingTimeResponse>(new DecreaseCraftingTimeRequest(1)).Success);
        // Nothing is left to shorten, so the second request is refused instead of being charged
        // again.
        Assert.False(client.Ask<DecreaseCraftingTimeResponse>(new DecreaseCraftingTimeRequest(1)).Success);
        var poorer = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());
        Assert.True(poorer.HardCurrency < rich.HardCurrency);
        Assert.True(client.Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(1)).Success);
        Assert.True(client.Ask<RepairBrewerResponse>(new RepairBrewerRequest(1)).Success);
        Assert.True(client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).SoftCurrency < poorer.SoftCurrency);
    }

    /// <summary>
    /// The price is that of the smallest step that covers the time left: 61 seconds are over 60 and
    /// cost the step of 180, while exactly 600 stay at 600. Beyond the largest step, as with 5000
    /// seconds, the price for 1800 applies.
    /// </summary>
    [Theory]
    [InlineData(1, 60)]
    [InlineData(61, 180)]
    [InlineData(600, 600)]
    [InlineData(5000, 1800)]
    public void Finishing_early_costs_the_price_for_the_time_that_is_left(int seconds, int step)
    {
        using var bench = new RuleBench();
        // A running brew needs only a recipe and a finish time here, so no ingredients are spent.
        bench.Player.Workshop.Stations[1].Recipe = 1;
        bench.Player.Workshop.Stations[1].Finish = bench.Now + seconds;
        var diamonds = bench.Player.Wallet.Hard;

        Assert.True(bench.Do<DecreaseCraftingTimeResponse>(new DecreaseCraftingTimeRequest(1)).Success);

        var price = TestServer.Data.Catalogue.DecreaseCraftingTimePrices.Single(row => row.TimeLeftInSeconds == step).Price;
        Assert.Equal(diamonds - price, bench.Player.Wallet.Hard);
    }

    [Fact]
    public void Repair_costs_its_price_and_makes_the_station_as_good_as_new()
    {
        using var bench = new RuleBench();
        foreach (var station in TestServer.Data.Catalogue.UnlockableBrewers)
        {
            bench.Player.Workshop.Stations[station.Id] = new() { Durability = 3 };
            // Both currencies start at 1000, so one test serves stations paid in either. No repair
            // price may be above that.
            bench.Player.Wallet.Soft = bench.Player.Wallet.Hard = 1000;

            Assert.True(bench.Do<RepairBrewerResponse>(new RepairBrewerRequest(station.Id)).Success);

            Assert.Equal(1000 - station.RepairPrice, bench.Player.Wallet.Owned((CurrencyType)station.RepairCurrencyTypeId));
            // The sum shows that the other currency wasn't touched: had both been charged, it
            // would be below 2000 minus one price.
            Assert.Equal((2000 - station.RepairPrice, station.Durability),
                (bench.Player.Wallet.Soft + bench.Player.Wallet.Hard, bench.Player.Workshop.Stations[station.Id].Durability));
        }
    }

    [Fact]
    public void Brew_turns_its_ingredients_into_one_product()
    {
        using var bench = new RuleBench();
        var recipe = TestServer.Data.Catalogue.Recipes.Single(row => row.Id == 1);
        var parts = TestServer.Data.Catalogue.RecipeIngredients.Where(row => row.RecipeId == recipe.Id).ToList();
        // One more than needed of each ingredient, so exactly 1 must be left. This would reveal a
        // brew that empties the whole stack.
        foreach (var part in parts)
            bench.Player.Bag.Items[ItemTypeIds.Ingredients][part.IngredientId] = part.Amount + 1;
        var kind = (ItemTypeIds)recipe.ItemTypeId;
        var products = bench.Player.Bag.Count(kind, recipe.Output);

        Assert.True(bench.Do<CraftItemResponse>(new CraftItemRequest(1, recipe.Id)).Success);
        bench.Clock.Advance(TimeSpan.FromSeconds(recipe.CraftingTime));
        Assert.True(bench.Do<ClaimRecipeResponse>(new ClaimRecipeRequest(1)).Success);

        Assert.All(parts, part => Assert.Equal(1, bench.Player.Bag.Count(ItemTypeIds.Ingredients, part.IngredientId)));
        Assert.Equal(products + 1, bench.Player.Bag.Count(kind, recipe.Output));
    }

    [Fact]
    public void Active_effect_shortens_a_brew_by_a_quarter()
    {
        const int effect = 304;
        using var bench = new RuleBench();
        // Start and end are both 0, and the effect still has to count as active.
        bench.Player.Gear.Modifiers = [new(effect, start: 0, end: 0, ItemTypeIds.Consumables, 0)];

        var brew = bench.Do<CraftItemResponse>(new CraftItemRequest(1, 1));

        var time = TestServer.Data.Catalogue.Recipes.Single(row => row.Id == 1).CraftingTime;
        // Multiplies before dividing, because 3 / 4 alone is 0 in whole numbers.
        Assert.Equal(bench.Now + time * 3 / 4, brew.FinishTimeEpochSec);
    }

    [Fact]
    public void Skill_adds_a_second_product_to_some_brews()
    {
        const int brews = 100, skill = 15;
        using var bench = new RuleBench();
        bench.Player.Progress.Skills.Add(skill);
        // Up to 200 products have to fit, or a full bag could affect the count.
        bench.Player.Bag.Size = 1000;
        var products = 0;
        for (var brew = 0; brew < brews; brew++)
        {
            // Puts a finished brew into the station for each round. It is replaced as a whole, so
            // wear from the previous claim doesn't carry over.
            bench.Player.Workshop.Stations[1] = new() { Durability = 1, Recipe = 1, Finish = bench.Now };
            products += bench.Do<ClaimRecipeResponse>(new ClaimRecipeRequest(1)).Items.Count;
        }

        // One in five.
        Assert.InRange(products - brews, 10, 35);
    }

    [Fact]
    public void Refused_brew_returns_the_ingredients()
    {
        var first = TestServer.Data.Catalogue.RecipeIngredients.First(row => row.RecipeId == 1);
        // The player starts with enough of the first ingredient but not of all that the recipe
        // needs. The brew must fail without keeping what it had already found.
        using var content = new EditedContent().StartWith((ItemTypeIds.Ingredients, first.IngredientId, first.Amount));
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);

        Assert.False(client.Ask<CraftItemResponse>(new CraftItemRequest(1, 1)).Success);

        var bag = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).IngredientMap;
        Assert.Equal(first.Amount, bag.GetValueOrDefault(first.IngredientId));
    }

    [Fact]
    public void Station_requires_the_previous_one_and_its_skill()
    {
        using var content = new EditedContent().StartWith((ItemTypeIds.Currencies, 2, 10_000), (ItemTypeIds.Currencies, 3, 10_000));
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);
        // There is money enough, but the skill is still missing; the experience added below brings
        // it.
        Assert.False(Buy(2));

        client.Ask<AddExpResponse>(new AddExpRequest(1_000_000));
        var gold = Gold();
        // Station 1 is already owned, 3 has to wait for 2, and 99 doesn't exist.
        Assert.All([1, 3, 99], slot => Assert.False(Buy(slot)));
        Assert.True(Buy(2));
        Assert.False(Buy(2));
        // Exactly one price is gone, so the refused attempts before and after the purchase cost
        // nothing.
        Assert.Equal(gold - TestServer.Data.Catalogue.UnlockableBrewers.Single(row => row.Id == 2).UnlockPrice, Gold());
        Assert.True(Buy(3));

        bool Buy(int slot) => client.Ask<UnlockBrewerResponse>(new UnlockBrewerRequest(slot)).Success;
        int Gold() => client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).SoftCurrency;
    }

    /// <summary>Brews the first recipe for which the player has the ingredients.</summary>
    private static CraftItemResponse Brew(TestClient client)
    {
        // Tries the recipes on station 1 in the order of their numbers until one is accepted. This
        // relies on a refused request leaving the bag as it was.
        foreach (var recipe in client.Ask<GetKnownRecipesResponse>(new GetKnownRecipesRequest()).KnownRecipes.Values.SelectMany(kind => kind).Order())
            if (client.Ask<CraftItemResponse>(new CraftItemRequest(1, recipe)) is { Success: true } answer)
                return answer;
        // No recipe was accepted, for want of ingredients or because the station is busy. The
        // empty answer has Success false, which callers check.
        return new();
    }
}
