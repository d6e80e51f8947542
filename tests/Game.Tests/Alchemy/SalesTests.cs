/*
 * Checks selling and disposing of alchemy items with the test playing the server's part. A test
 * starts an action, inspects the request collected in game.Asked, passes a response to game.Answer
 * and then compares stock, wallet and limit. Stock changes with a successful response and not with
 * the request, so the order of asking, answering and asserting matters.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Player;
using MorvaneWorld.Tests.Game.Player;

namespace MorvaneWorld.Tests.Game.Alchemy;

public sealed class SalesTests : IDisposable
{
    private readonly PlayerGame game = new PlayerGame().Start();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Sale_applies_the_servers_amounts()
    {
        var sales = game.Get<ISalesController>();
        var ingredients = game.Get<PlayerStorage<Ingredient>>();
        var root = ingredients.Get(PlayerGame.Root)!;
        var ended = game.Hear<SalesLimitReachedSignal>();
        var answered = 0;

        sales.TrySellItem(root.Item, 2, _ => answered++);
        Assert.Equal(2, Assert.IsType<SellResourcesInventoryItemsRequest>(Assert.Single(game.Asked)).Third);
        // An ingredient is gathered while the request is pending.
        ingredients.Add(root.Item, 1);
        game.Answer(new SellResourcesInventoryItemsResponse
        {
            Success = true,
            EarnedGoldAmount = 40,
            ItemTypeId = ItemTypeIds.Ingredients,
            ItemId = PlayerGame.Root,
            ItemsLeft = 3,
        });

        // The stock starts at 4, so 4 + 1 gathered - 2 sold gives 3, which is also the response's
        // ItemsLeft. The daily limit counts the gold earned (40) and not the items sold (2).
        Assert.Equal((3, 1, 40, false), (root.Countable.Quantity, answered, sales.GetDailyLimitStatus(), sales.IsBusy));
        Assert.Equal(540, game.Get<IPlayerWallet>().GetCurrencyAmount(sales.GetUsedCurrency()!));

        // A status 100 above the limit is cut to the limit. Reaching it blocks sales and fires the
        // signal once; a new day allows them again.
        sales.UpdateDailyLimitStatus(sales.GetDailyLimit() + 100);
        Assert.Equal(sales.GetDailyLimit(), sales.GetDailyLimitStatus());
        Assert.False(sales.CanSellItems());
        Assert.Single(ended);
        game.Signals.Fire(new NewDaySignal());
        Assert.True(sales.CanSellItems());
    }

    [Fact]
    public void Only_one_sale_is_pending_and_each_reports_its_result()
    {
        var sales = game.Get<ISalesController>();
        var root = game.Get<PlayerStorage<Ingredient>>().Get(PlayerGame.Root)!;
        var outcomes = new List<bool>();

        // The unknown ingredient and the sale started during a pending one fail without a request,
        // so only the middle call reaches the server. Its callback gets false from the
        // unsuccessful response.
        sales.TrySellItem(new Ingredient { Id = 999 }, 1, outcomes.Add);
        sales.TrySellItem(root.Item, 1, outcomes.Add);
        sales.TrySellItem(root.Item, 1, outcomes.Add);
        Assert.Single(game.Asked);
        game.Answer(new SellResourcesInventoryItemsResponse());
        // A second response to the same request is ignored.
        game.Answer(new SellResourcesInventoryItemsResponse { Success = true, ItemId = PlayerGame.Root, EarnedGoldAmount = 9 });

        Assert.Equal([false, false, false], outcomes);
        Assert.Equal((4, 0, false), (root.Countable.Quantity, sales.GetDailyLimitStatus(), sales.IsBusy));
    }

    /// <summary>The response is applied even if the window has been closed.</summary>
    [Fact]
    public void Disposed_items_are_removed_once()
    {
        var potions = game.Get<PlayerStorage<Potion>>();
        var tea = potions.Get(PlayerGame.Tea)!.Item;
        potions.Add(tea, 9);
        var disposal = game.Get<ItemDisposal>();
        Assert.False(disposal.TryDispose(new Sword { Id = 1 }, 1));
        Assert.True(disposal.TryDispose(tea, 3));
        Assert.Equal(3, Assert.IsType<DropPotionRequest>(Assert.Single(game.Asked)).Second);

        // The refusal leaves all 10 potions (1 + 9 added). The successful response then removes 3,
        // although no second request was made.
        game.Answer(new DropPotionResponse(false));
        Assert.Equal(10, potions.ItemsCount());
        game.Answer(new DropPotionResponse(true, PlayerGame.Tea, 3));
        Assert.Equal(7, potions.ItemsCount());
    }
}
