/*
 * Checks how the inventory and wallet react when items are added, spent or reported by the server.
 * Each test starts a PlayerGame, then either calls the inventory directly or plays a later server
 * response with Answer, and reads the effect from amounts or from the signals collected by Hear. A
 * list from Hear holds only what is fired after the call, so its place before or after Start
 * decides whether start-up signals count. The expected numbers build on the starting stock: one
 * tea, four roots, sword 1, 500 of currency 2 and a bag of ten.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Tests.Game.Player;

public sealed class InventoryTests : IDisposable
{
    private readonly PlayerGame game = new();

    public void Dispose() => game.Dispose();

    private IPlayerInventory Inventory => game.Get<IPlayerInventory>();

    /// <summary>
    /// Totals include the starting stock: one tea plus 2 gives 3, and 500 plus 50 gives 550. Sword
    /// 1 is already owned, so a second copy is refused and the count stays 1. A bag is accepted but
    /// counts as 0, because it raises the size instead of being held as an item.
    /// </summary>
    [Theory]
    [InlineData(ItemTypeIds.Potions, PlayerGame.Tea, 2, true, 3)]
    [InlineData(ItemTypeIds.Potions, PlayerGame.Tea, 0, false, 1)]
    [InlineData(ItemTypeIds.Potions, 999, 1, false, 0)]
    [InlineData(ItemTypeIds.Swords, 1, 1, false, 1)]
    [InlineData(ItemTypeIds.Swords, 2, 1, true, 1)]
    [InlineData(ItemTypeIds.Currencies, 2, 50, true, 550)]
    [InlineData(ItemTypeIds.Bag, 0, 3, true, 0)]
    [InlineData(ItemTypeIds.Skill, 11, 1, false, 0)]
    public void Added_items_are_counted_and_invalid_ones_refused(ItemTypeIds type, int id, int amount, bool isAdded, int total)
    {
        game.Start();
        Assert.Equal(isAdded, Inventory.TryAddItem(type, id, amount, out var item));
        Assert.Equal(isAdded, item is not null);
        Assert.Equal(total, Inventory.GetItemAmount(type, id));
    }

    [Fact]
    public void Inventory_space_changes_only_with_the_servers_response()
    {
        game.Start();
        Inventory.TryAddItem(ItemTypeIds.Bag, 0, 3, out _);
        Assert.Equal(13, Inventory.InventorySize);
        // InventorySize already says 13, but free places are still counted against the bag of ten.
        // Four roots and one tea occupy five, so five potions fit and six do not.
        Assert.True(Inventory.CanBuyThisShopItem([new PurchasableElement(PlayerGame.Tea, ItemTypeIds.Potions, 5)], out var places));
        Assert.False(Inventory.CanBuyThisShopItem([new PurchasableElement(PlayerGame.Tea, ItemTypeIds.Potions, 6)], out _));
        Assert.Equal(5, places);
        game.Answer(new GetInventoryResponse { BagSize = 1000 });
        Assert.Equal((true, false), (Inventory.HasInventorySpace(), Inventory.CanExpandInventory()));
    }

    [Fact]
    public void Failed_refresh_keeps_what_was_known()
    {
        game.Start();
        // Both responses hold only default values. Taken literally they would mean no bag and no
        // items, so the values loaded at the start have to remain.
        game.Answer(new GetInventoryResponse());
        game.Answer(new GetEquipmentResponse());

        Assert.Equal((10, 1, 4), (
            Inventory.InventorySize,
            Inventory.GetItemAmount(ItemTypeIds.Potions, PlayerGame.Tea),
            Inventory.GetItemAmount(ItemTypeIds.Ingredients, PlayerGame.Root)));
        Assert.Equal(1, Inventory.EquippedSword?.Id);
    }

    [Fact]
    public void Only_new_items_after_the_start_are_marked_as_unread()
    {
        // Subscribed before Start, so the empty list proves that the stock loaded at the start
        // raises no badge.
        var badges = game.Hear<RegisterUnreadNotificationEvent<string>>();
        game.Start();
        Assert.Empty(badges);
        // Root and tea only grow in number, and 99 is not in the catalogue, which leaves salt as
        // the one new item. Reported amounts replace the old ones: five teas, not six.
        game.Answer(new GetInventoryResponse
        {
            BagSize = 10,
            IngredientMap = new Dictionary<int, int> { [1] = 9, [2] = 1, [99] = 1 },
            PotionMap = new Dictionary<int, int> { [PlayerGame.Tea] = 5 },
        });
        Assert.Equal("salt", Assert.Single(badges).ID);
        Assert.Equal((9, 5), (Inventory.GetItemAmount(ItemTypeIds.Ingredients, 1), Inventory.OwnedPotions.ItemsCount()));
    }

    [Fact]
    public void Item_is_new_again_after_it_was_used_up()
    {
        game.Start();
        var badges = game.Hear<RegisterUnreadNotificationEvent<string>>();
        // Taking all four roots ends their ownership, so the first gathered root counts as new.
        // The second one joins an owned stack and adds no badge.
        Inventory.RemoveItem(ItemTypeIds.Ingredients, PlayerGame.Root, Inventory.GetItemAmount(ItemTypeIds.Ingredients, PlayerGame.Root));
        game.Answer(new GatherHerbResponse { Success = true, Loot = [PlayerGame.Root] });
        game.Answer(new GatherHerbResponse { Success = true, Loot = [PlayerGame.Root] });
        Assert.Single(badges);
    }

    [Fact]
    public void Equal_gathered_ingredients_are_combined()
    {
        game.Start();
        var badges = game.Hear<RegisterUnreadNotificationEvent<string>>();
        var earned = game.Hear<ItemEarnedAnalyticsEvent>();
        game.Answer(new GatherHerbResponse { Loot = [2, 2] });
        // The loot before this had no Success and is ignored. Here the two salts are reported as
        // one amount of 2, the root as 1, and the unknown 99 is dropped.
        game.Answer(new GatherHerbResponse { Success = true, Loot = [2, 1, 2, 99] });
        Assert.Equal([2, 1], earned.Select(item => item.Data.Amount));
        Assert.Equal("salt", Assert.Single(badges).ID);
        Assert.Equal(2, Inventory.GetItemAmount(ItemTypeIds.Ingredients, 2));
    }

    [Fact]
    public void Refused_requests_change_nothing()
    {
        game.Start();
        // One counter serves both the inventory event and the equip signal, so zero at the end
        // shows that neither fired.
        var changes = 0;
        Inventory.Updated += () => changes++;
        game.Signals.Subscribe<PlayerEquippedItemSignal>(() => changes++);
        game.Answer(new EquipSwordResponse(false, 2));
        game.Answer(new EquipArmorResponse());
        game.Answer(new UseConsumableResponse(false, 1));
        game.Answer(new UseItemResponse { ItemTypeId = ItemTypeIds.Potions, ItemId = PlayerGame.Tea });
        game.Answer(new CraftItemResponse { RecipeId = PlayerGame.TeaRecipe });
        game.Answer(new SetCustomizationHeadResponse(false, 2));
        game.Answer(new GetPlayerInfoResponse());
        game.Answer(new ClaimMonsterKnowledgeRewardResponse { Reward = 5, RewardCurrencyTypeId = 2 });
        Assert.Equal((0, 1, 1), (changes, Inventory.EquippedSword!.Id, Inventory.SelectedHead!.Id));

        // The same response with success takes effect, so the unchanged state above comes from the
        // refusals and not from answers that never arrive.
        game.Answer(new EquipSwordResponse(true, 2));
        Assert.Equal(2, Inventory.EquippedSword!.Id);
    }

    [Fact]
    public void Trophy_is_added_once()
    {
        game.Start();
        var windows = game.Hear<ShowWindow>();
        game.Answer(new AchievementReceivedResponse { Achievement = 1 });
        game.Answer(new AchievementReceivedResponse { Achievement = 1 });
        game.Answer(new AchievementReceivedResponse { Achievement = 99 });
        // Single fails if the repeated trophy or the unknown 99 opens a window too. The date is
        // taken from the game's clock, as the response carries none.
        Assert.Equal(game.Time.Now, ((AchievementWindowData)windows.Single().Content!).Trophy.ObtainedDate);
    }

    [Fact]
    public void Crafting_requires_ingredients()
    {
        game.Start();
        Assert.True(Inventory.CanCraftAnything);
        // The tea recipe needs three roots. Four are owned at the start, and two are left after
        // this.
        Inventory.RemoveItem(ItemTypeIds.Ingredients, PlayerGame.Root, 2);
        Assert.False(Inventory.CanCraftAnything);
    }

    [Fact]
    public void Wallet_fires_a_signal_only_for_changes()
    {
        game.Start();
        var changes = game.Hear<PlayerWalletChangedSignal>();
        var wallet = game.Get<IPlayerWallet>();
        var gold = new Currency(ItemTypeIds.Currencies, 2);
        // The player already has 500, so setting it again is no change.
        wallet.SetCurrency(gold, 500);
        Assert.Empty(changes);
        wallet.SetCurrency(gold, 700);
        wallet.SetCurrency(gold, 300);
        Inventory.TryAddItem(ItemTypeIds.Currencies, 2, 20, out _);
        Assert.Equal(3, changes.Count);
        // The wallet holds 320 here, 300 plus the 20 added. Subtracting more than that stops at
        // zero and still fires one signal.
        wallet.SubtractCurrency(gold, 1000);
        Assert.Equal((0, 4), (wallet.GetCurrencyAmount(gold), changes.Count));
    }

    [Fact]
    public void Full_inventory_offers_more_space()
    {
        game.Start();
        var warnings = game.Hear<ShowNotification>();
        var panels = game.Hear<OpenPanelSignal>();
        game.Signals.Fire(new CheckEquipmentSignal());
        Assert.Empty(warnings);
        // Five of ten places are taken at the first check; these five teas fill the rest.
        Inventory.TryAddItem(ItemTypeIds.Potions, PlayerGame.Tea, 5, out _);
        game.Signals.Fire(new CheckEquipmentSignal());
        // Runs the notification's action as a click would, which has to open the shop at the
        // inventory group.
        Assert.Single(warnings).Data.ClickedAction!();
        Assert.Equal(GroupType.Inventory, ((ShopPanelData)panels.Single().AdditionalData!).GroupType);
    }
}
