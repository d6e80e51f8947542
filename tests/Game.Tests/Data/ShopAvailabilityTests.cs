/*
 * Checks when a shop offer is available, using the inventory and clock of a started player game.
 * Conditions within a group must all hold, one such group is enough, and an offer without groups
 * is available.
 */
using MorvaneWorld.Player;
using MorvaneWorld.Shop;
using MorvaneWorld.Tests.Game.Player;
using static MorvaneWorld.Shop.ShopItemAvailabilityConditions;

namespace MorvaneWorld.Tests.Game.Data;

public sealed class ShopAvailabilityTests : IDisposable
{
    private readonly PlayerGame game = new PlayerGame().Start();

    private Condition Past => new AfterDate(Now.AddDays(-1));

    private Condition Future => new AfterDate(Now.AddDays(1));

    private DateTime Now => game.Time.Now.UtcDateTime;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Offer_is_available_if_all_conditions_of_one_group_hold()
    {
        // The player has 4 roots. Both limits are exclusive, so "greater than 3" holds, whereas
        // "greater than 4" and "less than 4" fail.
        var roots = new PossessionGreaterThan(ItemTypeIds.Ingredients, PlayerGame.Root, 3);

        Assert.True(IsAvailable());
        Assert.True(IsAvailable([Future], [Past, roots]));
        Assert.False(IsAvailable([Past, Future], [roots with { Amount = 4 }]));
        Assert.False(IsAvailable([new PossessionLessThan(ItemTypeIds.Ingredients, PlayerGame.Root, 4)]));
        Assert.False(IsAvailable([new BeforeDate(Now.AddDays(-1))]));
    }

    /// <summary>
    /// Each array is added by a call of its own and so forms one group; merging them would require
    /// all conditions at once.
    /// </summary>
    private bool IsAvailable(params Condition[][] groups)
    {
        var availability = new ShopItemAvailability();
        foreach (var group in groups)
            availability.AddConditions(group);
        return new ShopItemsAvailabilityChecker(game.Get<IPlayerInventory>(), game.Time).IsShopItemAvailable(availability);
    }
}
