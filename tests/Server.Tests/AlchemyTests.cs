using MorvaneWorld.Protocol;

namespace MorvaneWorld.Tests.Server;

public class AlchemyTests
{
    [Fact]
    public void A_brew_takes_ingredients_and_time_and_wears_the_station_when_it_is_claimed()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var before = Station();
        var start = Brew(client);
        Assert.True(start.Success);
        Assert.Equal(before.CurrentDurability, start.CurrentDurability);
        Assert.False(Brew(client).Success);

        var early = client.Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(1));
        Assert.Equal((false, 1), (early.Success, early.SlotId));
        server.Clock.Advance(TimeSpan.FromSeconds(start.FinishTimeEpochSec - server.Now));
        var product = Assert.Single(client.Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(1)).Items);

        Assert.True(client.Ask<GetInventoryResponse>(new GetInventoryRequest()).PotionMap[product.ItemId] > 0);
        Assert.Equal(AlchemyBrewer.NoRecipe, Station().RecipeId);
        Assert.True(Station().CurrentDurability < before.CurrentDurability);
        Assert.False(client.Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(1)).Success);

        AlchemyBrewer Station() => client.Ask<GetBrewersResponse>(new GetBrewersRequest()).Brewers[1];
    }

    [Fact]
    public void Haste_and_repairs_are_paid_for_once()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        Assert.False(client.Ask<RepairBrewerResponse>(new RepairBrewerRequest(1)).Success);
        Brew(client);
        var rich = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());
        Assert.True(client.Ask<DecreaseCraftingTimeResponse>(new DecreaseCraftingTimeRequest(1)).Success);
        Assert.False(client.Ask<DecreaseCraftingTimeResponse>(new DecreaseCraftingTimeRequest(1)).Success);
        var poorer = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());
        Assert.True(poorer.HardCurrency < rich.HardCurrency);
        Assert.True(client.Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(1)).Success);
        Assert.True(client.Ask<RepairBrewerResponse>(new RepairBrewerRequest(1)).Success);
        Assert.True(client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).SoftCurrency < poorer.SoftCurrency);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(99)]
    public void A_station_is_bought_in_order_and_with_its_skill(int slot)
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var answer = client.Ask<UnlockBrewerResponse>(new UnlockBrewerRequest(slot));
        Assert.Equal((false, slot), (answer.Success, answer.SlotId));
    }

    /// <summary>A newcomer can brew something from what they carry.</summary>
    private static CraftItemResponse Brew(TestClient client)
    {
        foreach (var recipe in client.Ask<GetKnownRecipesResponse>(new GetKnownRecipesRequest()).KnownRecipes.Values.SelectMany(kind => kind).Order())
            if (client.Ask<CraftItemResponse>(new CraftItemRequest(1, recipe)) is { Success: true } answer)
                return answer;
        return new();
    }
}
