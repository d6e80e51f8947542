/*
 * Covers the timed modifiers of potions and oils, rewards given after a fight or an absence, and
 * the use of bombs in a fight. Modifiers come from two sources: server responses, and items used
 * with localItemEffect, which take effect without a request. Expiry follows the settable clock but
 * shows only after a Tick, so the tests advance the time first and tick afterwards. The reward and
 * bomb tests play a response or signal and then compare the windows, requests and inventory
 * amounts.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Story;
using Container = MorvaneWorld.Engine.Container;

namespace MorvaneWorld.Tests.Game.Player;

public sealed class ModifiersAndRewardsTests : IDisposable
{
    /// <summary>
    /// Replaced by the restart test, so Dispose releases whichever game is current.
    /// </summary>
    private PlayerGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Only_one_oil_is_active_and_modifiers_expire()
    {
        game.Start();
        var module = game.Get<PlayerModifiersModule>();
        var potion = game.Get<IIntStorage<Potion>>().Get(PlayerGame.Tea);
        var oils = game.Get<IIntStorage<Oil>>();
        module.UseConsumable(potion, localItemEffect: true);
        module.UseConsumable(oils.Get(3001), localItemEffect: true);
        game.Time.Advance(10);
        module.UseConsumable(oils.Get(3002), localItemEffect: true);
        // The second oil replaces the first, 201, while the tea's 101 is of another kind and
        // stays.
        Assert.Equal([101, 202], module.Modifiers.Select(modifier => modifier.Id));
        Assert.Empty(game.Asked);

        // Sixty seconds have now passed since the tea was used. A modifier is still active at
        // exactly its duration and is gone one second later. The second oil began at ten seconds
        // and lasts until seventy.
        game.Time.Advance(50);
        module.Tick();
        Assert.True(module.IsConsumableActive(potion));
        game.Time.Advance(1);
        var updates = game.Hear<PlayerModifiersUpdated>();
        module.Tick();
        Assert.Equal([202], Assert.Single(updates).Modifiers.Select(modifier => modifier.Id));
    }

    [Fact]
    public void Lent_potion_survives_a_restart_until_it_expires()
    {
        game.Start();
        var potion = game.Get<IIntStorage<Potion>>().Get(PlayerGame.Tea);
        game.Get<PlayerModifiersModule>().UseConsumable(potion, localItemEffect: true);
        game.Time.Advance(40);
        Assert.Equal([5, 101], AfterRestart());
        // The clock is wrong for one start, in both directions.
        foreach (var days in (int[])[40, -80])
        {
            // The steps add up: the first start is 40 days ahead, the second 40 days behind. The
            // potion is hidden in both.
            game.Time.Advance(days * 86_400);
            Assert.Equal([5], AfterRestart());
        }

        // The clock is right again, 40 seconds after the use. The potion returns, so the starts
        // with a wrong clock must not erase its stored record.
        game.Time.Advance(40 * 86_400);
        Assert.Equal([5, 101], AfterRestart());
        // Now 61 seconds after the use, one more than the tea lasts.
        game.Time.Advance(21);
        Assert.Equal([5], AfterRestart());

        int[] AfterRestart()
        {
            // Resolved before Dispose, because the container that provides it is gone afterwards.
            // The clock and these preferences are what the new game inherits.
            var preferences = game.Get<IPersistentDataController>();
            game.Dispose();
            game = new PlayerGame(game.Time, preferences);
            game.Say(new GetPlayerModifiersResponse { Modifiers = [new ExpiringPlayerModifier { Id = 5 }] });
            return [.. game.Start().Get<PlayerModifiersModule>().Modifiers.Select(modifier => modifier.Id)];
        }
    }

    [Fact]
    public void Lent_oil_hides_the_players_own_but_the_server_counts_that()
    {
        const int own = 3001, lent = 3002;
        game.Start();
        var module = game.Get<PlayerModifiersModule>();
        // The player's own oil ends after 500 seconds, the lent one after 60, so the own oil
        // outlives the one that hides it.
        game.Answer(new UseItemResponse { Success = true, ItemTypeId = ItemTypeIds.Oils, ItemId = own, EndTime = (int)game.Time.LinuxSeconds + 500 });
        module.UseConsumable(game.Get<IIntStorage<Oil>>().Get(lent), localItemEffect: true);
        // Modifiers holds what is in effect, while KnownToServer leaves out the lent item and
        // keeps the oil beneath it.
        Assert.Equal((lent, own), (Active(module.Modifiers), Active(module.KnownToServer)));

        game.Time.Advance(400);
        module.Tick();

        Assert.Equal((own, own), (Active(module.Modifiers), Active(module.KnownToServer)));

        static int Active(IReadOnlyList<ExpiringPlayerModifier> modifiers) => Assert.Single(modifiers).UsedItemId;
    }

    [Fact]
    public void Modifier_that_the_server_removes_while_a_lent_item_hides_it_does_not_return()
    {
        game.Start();
        var module = game.Get<PlayerModifiersModule>();
        game.Answer(new UseItemResponse { Success = true, ItemTypeId = ItemTypeIds.Oils, ItemId = 3001, EndTime = (int)game.Time.LinuxSeconds + 500 });
        // The id is taken now, because the lent oil hides this modifier in the next step.
        var own = Assert.Single(module.Modifiers);
        module.UseConsumable(game.Get<IIntStorage<Oil>>().Get(3002), localItemEffect: true);

        game.Answer(new RemovePlayerModifierResponse { Result = 0, ModifierId = own.Id });

        // Checked in KnownToServer, as the lent oil still covers the gap in Modifiers. An entry
        // left here would return once the lent oil expires.
        Assert.Empty(module.KnownToServer);
    }

    [Fact]
    public void Server_adds_and_removes_modifiers()
    {
        game.Say(new GetPlayerModifiersResponse { Result = 0, Modifiers = [new ExpiringPlayerModifier { Id = 5 }] });
        game.Start();
        var module = game.Get<PlayerModifiersModule>();
        // Modifier 5 was sent without an end time, so even a million seconds and a Tick do not
        // remove it.
        game.Time.Advance(1_000_000);
        module.Tick();
        game.Answer(new AddPlayerModifierResponse { Result = 1, Modifier = AddPlayerModifierResponse.StartedByStory(6, 0, 0) });
        // The result codes differ by message: an addition with 1 is applied, but a removal with 1
        // is ignored and takes effect only with 0.
        game.Answer(new RemovePlayerModifierResponse { Result = 1, ModifierId = 5 });
        Assert.Equal([5, 6], module.Modifiers.Select(modifier => modifier.Id));
        game.Answer(new RemovePlayerModifierResponse { Result = 0, ModifierId = 5 });
        Assert.Equal([6], module.Modifiers.Select(modifier => modifier.Id));
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(0, 0)]
    public void Reward_sword_is_shown_and_equipped_after_the_tutorial(int tutorialFinished, int expected)
    {
        game.Start();
        game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.TUTORIAL_FINISHED, tutorialFinished);
        var windows = game.Hear<ShowWindow>();
        var sword = new AlchemyItem { Type = ItemTypeIds.Swords, ItemId = 2 };
        // The sword is listed twice, yet one window and one equip request are expected. Before the
        // end of the tutorial both are held back.
        game.Answer(new ResolveRewardsResponse { Success = true, Items = [sword, sword] });
        Assert.Equal((expected, expected), (windows.Count, game.Asked.Count(request => request is EquipSwordRequest)));
        if (tutorialFinished == 0)
        {
            // Shows the sword kept from the earlier response; no new answer is needed.
            game.Get<IRewardsModule>().ShowRewardsAfterTutorial();
            Assert.Single(windows);
        }
    }

    [Fact]
    public void Rewards_of_the_time_away_are_announced_together()
    {
        game.Start();
        var told = game.Hear<ShowNotification>();
        var tea = new AlchemyItem { Type = ItemTypeIds.Potions, ItemId = PlayerGame.Tea };
        var root = new AlchemyItem { Type = ItemTypeIds.Ingredients, ItemId = PlayerGame.Root };
        game.Answer(new ResolveRewardsResponse { Success = true, Items = [tea, root, tea] });
        // Three items of two kinds lead to one common message instead of one for each.
        Assert.Equal("NOTIFICATIONS/LATE_REWARDS", Assert.Single(told).Data.Message);
    }

    /// <summary>
    /// Five of ten places are taken at the start. Four more roots leave one free, while five fill
    /// the bag and bring one report.
    /// </summary>
    [Theory]
    [InlineData(4, 0)]
    [InlineData(5, 1)]
    public void Full_bag_is_reported_after_a_nest_because_its_last_monsters_gave_nothing(int loot, int reports)
    {
        game.Start();
        var windows = game.Hear<ShowWindow>();
        var container = game.Get<Container>();
        var rewards = container.Create<FightRewards>(container.Create<RewardGiver>());

        // The first list is empty, so the loot comes from the response alone. All of it is stored,
        // even when it fills the bag.
        rewards.GiveForNest([], new EndNestCombatResponse { Success = true, Loot = [.. Enumerable.Repeat(PlayerGame.Root, loot)] });

        Assert.Equal((reports, 4 + loot), (windows.Count, game.Get<IPlayerInventory>().OwnedIngredients.ItemsCount()));
    }

    [Fact]
    public void Bombs_are_consumed_only_in_the_fight()
    {
        game.Start();
        var bomb = new Bomb { Id = 7, BombData = new Bomb.Data(0, [], 0, 0, Bomb.ExplodeStyle.OnImpact, 0) };
        game.Get<IPlayerInventory>().OwnedBombs.Add(bomb, 5);
        // Three of the five owned bombs go into the fight. The game is passed as the client
        // worker, so throw requests end up in Asked.
        var equipment = new InventorableFightEquipment(
            new FightEquipment { Bomb = bomb, BombQuantity = 3 }, game.Get<IPlayerInventory>(), [], game.Signals, game);
        var thrown = new BombUsed(bomb);
        // Thrown before StartUsing, so it must not count; the same holds for the throw after
        // StopUsing. The three in between take the equipment from 3 to 0 and the inventory from 5
        // to 2.
        game.Signals.Fire(thrown);
        equipment.StartUsing();
        for (var i = 0; i < 3; i++)
            game.Signals.Fire(thrown);
        equipment.StopUsing();
        game.Signals.Fire(thrown);
        Assert.Equal((0, 2), (equipment.BombQuantity, game.Get<IPlayerInventory>().OwnedBombs.ItemsCount()));
        Assert.Equal([7, 7, 7], game.Asked.Cast<ThrowBombRequest>().Select(request => request.Param));
    }
}
