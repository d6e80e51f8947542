/*
 * Follows contracts from counting through completion and claiming to their replacement, for the
 * daily page, the weekly stamp card and the season. Tests select contracts with Start, cause
 * events by playing, by commands or by direct requests, then look at the panels, banners and gold.
 * Many finish with AssertSameAfterRestart, so a count or payment known only to the client is
 * caught. Tests that need other rewards or targets call Edit before Start.
 */
using MorvaneWorld.Contracts;
using MorvaneWorld.Friends;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Tests.Play;

public sealed class ContractTests : ContractGame
{
    /// <summary>
    /// Catalogue ids, used both to offer the contracts and to find their progress.
    /// </summary>
    private const int SlayMany = 1;
    private const int WalkThreeKilometres = 7;
    private const int WalkFiveKilometres = 8;
    private const int ThrowBombs = 9;
    private const int Gather = 15;
    private const int SlayWithoutBombs = 19;
    private const int SlayWithOil = 20;
    private const int BrewSecondWind = 23;
    private const int ReachLevelTen = 57;
    private const int LearnSkills = 58;

    [Fact]
    public void Game_and_server_count_the_same_events()
    {
        Start([SlayWithoutBombs, SlayWithOil, ThrowBombs], SlayMany, WalkFiveKilometres, Gather, BrewSecondWind, ReachLevelTen, LearnSkills);
        Run("UseItem(4,3001)");
        var monster = Game.Nearest<MonsterOnMapController>(view => view.MonsterData.IsCommon());
        // The walk also adds distance, which is why the walking contract is later checked for at
        // least 700 metres and not for an exact value.
        Game.WalkTo(monster);
        Game.Tap(monster);
        Game.StartPreparedFight();
        Game.FightToTheEnd();
        Game.UntilBackOnMap();
        Game.CollectRewards();
        Game.CloseWindows();

        Ask<ThrowBombResponse>(new ThrowBombRequest(1001));
        // The refused bomb must not count, so ThrowBombs ends at 1.
        Assert.False(Ask<ThrowBombResponse>(new ThrowBombRequest(1005)).Result);
        // This second win follows a thrown bomb, so SlayWithoutBombs stays at 1 while SlayMany and
        // SlayWithOil reach 2.
        Win();
        Walk(700);
        var herb = Game.Get<IPoiModule>().Instances.Values.OfType<HerbInstance>().First();
        var loot = Ask<GatherHerbResponse>(new GatherHerbRequest(herb.Id)).Loot;
        Run("Brew(1,1)");
        Assert.Equal(1, Game.Get<IPlayerInventory>().GetCraftedItemsAmount());
        // Skips past the brewing time, so that the item can be claimed.
        Game.SkipTime(TimeSpan.FromSeconds(61));
        Game.Until(() => Game.Get<IPlayerInventory>().GetItemsReadyToClaim() == 1);
        Run("ClaimBrew(1)");
        Run("AddXp(1000)");
        // The experience may arrive in steps, so the test waits for level 3 before comparing.
        Game.Until(() => Count(ReachLevelTen) >= 3);

        Assert.Equal((2, 1, 2, 1, 1), (Count(SlayMany), Count(SlayWithoutBombs), Count(SlayWithOil), Count(ThrowBombs), Count(BrewSecondWind)));
        // ReachLevelTen shows the level and LearnSkills is one behind it, up to 3: level 3 gives
        // 2, and level 6 gives 3.
        Assert.Equal((loot.Count, Math.Min(Count(ReachLevelTen) - 1, 3)), (Count(Gather), Count(LearnSkills)));
        Assert.True(loot.Count > 0 && Count(WalkFiveKilometres) >= 700);
        // Two wins on one day give a single stamp.
        Assert.Equal(1, Card.StampsCollected);
        AssertSameAfterRestart();
    }

    [Fact]
    public void Completed_contract_is_reported_and_paid_once_despite_double_clicks_and_disconnects()
    {
        Start([WalkThreeKilometres, WalkFiveKilometres]);
        Walk(2990);
        // 2990 metres are cut to 2.9, not rounded to 3.0, so an unfinished contract does not look
        // complete.
        Assert.Contains("2.9/3", All.Select(task => task.GetDisplayString()));
        // The total of 5000 metres finishes both walking contracts.
        Walk(2010);
        var page = Open<DailyContractsSubPanel>();
        Assert.Single(Banners, banner => banner.Contains("Fresh Air"));
        // Expected gold and the list of tasks are taken before any claim, because claimed
        // contracts leave All.
        var gold = Gold + All.Sum(task => task.DailyQuestReward.Amount);
        var claimed = All.ToList();

        Game.ClickWhenShown(page.Cards[1].View.ClaimButton);
        // The second click may reach the button before the first claim is answered, and must not
        // pay again.
        Game.Click(page.Cards[1].View.ClaimButton);
        Game.Until(() => page.Cards.All(card => card.HeldQuest != claimed[1]));
        // This claim is made without a connection; it has to go through once the server is back.
        Game.WithoutServer(() =>
        {
            Daily.ClaimContract(claimed[0]);
            Game.Frames(60);
        });
        Game.Until(() => page.Cards.All(card => card.HeldQuest != claimed[0]));

        Assert.Equal(gold, Gold);
        // One payment banner for each contract shows that neither the double click nor the lost
        // connection paid twice.
        Assert.All(claimed, task => Assert.Single(Banners, banner => banner.StartsWith($"For your trouble: {task.DailyQuestReward.Amount} ", StringComparison.Ordinal)));
    }

    [Fact]
    public void Next_start_announces_a_contract_that_waits_for_its_claim()
    {
        Start([WalkThreeKilometres]);
        Walk(3000);
        Game.StartAgain();
        Game.Play();
        // Reads the banners on display, because the recorder from Start was attached to the
        // previous run.
        Game.Until(() => Game.Banners.Any(banner => banner.Message.Text.Contains("Fresh Air")));
    }

    [Fact]
    public void Oil_lent_for_a_quest_does_not_count()
    {
        Start([SlayMany, SlayWithOil]);
        var oil = Game.Get<IIntStorage<Oil>>().Get(3004);
        // The oil takes effect on the player but was not used up from the bag, so two wins leave
        // SlayWithOil at 0.
        Game.Get<IPlayerModifiers>().UseConsumable(oil, localItemEffect: true);
        Win();
        Win();
        Assert.Equal((2, 0), (Count(SlayMany), Count(SlayWithOil)));
        AssertSameAfterRestart();
    }

    /// <summary>
    /// With 0 the panel closes right after the claim is sent, before its answer is awaited. With 10
    /// it closes ten frames after the contract has left the list, while the card may still be
    /// reacting.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void Claim_completes_if_the_panel_is_closed_early(int framesAfterResponse)
    {
        Start([WalkThreeKilometres]);
        Walk(3000);
        var page = Open<DailyContractsSubPanel>();
        var claimed = All.Single();

        Daily.ClaimContract(claimed);
        if (framesAfterResponse > 0)
            Game.Until(() => !All.Contains(claimed));
        Game.Frames(framesAfterResponse);
        Game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Map, null));

        // The card has to let go of the claimed contract although its panel is no longer open.
        Game.Until(() => page.Cards.All(card => card.HeldQuest != claimed));
        UntilAnswered();
        AssertSameAfterRestart();
    }

    [Fact]
    public void Season_page_is_unlocked_by_its_skill()
    {
        const int patience = 7;
        // Moves the skill to pass condition 2 and swaps it out of the starting skills, so that the
        // season page begins locked and opens through experience.
        Edit("levels", "passes_rewards", row => (int?)row["item_type_id"] == (int)ItemTypeIds.Skill && (int?)row["item_id"] == patience,
            row => row["pass_condition_id"] = 2);
        Edit("skills", "player_starting_skills", row => (int?)row["id"] == patience, row => row["id"] = 8);
        Start([], WalkThreeKilometres);
        var panel = Open<DailyContractsMainPanel>(ContractsTab.Season);
        Game.Click(panel.SeasonTab);
        Game.Frames(60);
        // Clicking the locked tab has to show the lock and leave the page out of view.
        Assert.True(panel.SeasonLock.Object.ActiveSelf && !panel.SeasonContracts.IsInView);

        Game.Press(Key.Escape);
        Run("AddXp(500)");
        // The page unlocks while the panel is closed, so it is opened again to check what the
        // player sees.
        Game.Until(() => panel.SeasonContracts.IsUnlocked);
        panel = Open<DailyContractsMainPanel>(ContractsTab.Season);
        Game.Until(() => panel.SeasonContracts.IsInView);
        Assert.False(panel.SeasonLock.Object.ActiveSelf);
    }

    [Fact]
    public void Banner_of_a_finished_contract_leads_to_its_page_also_from_the_season()
    {
        Start([WalkThreeKilometres], SlayMany);
        var season = Open<SeasonContractsSubPanel>(ContractsTab.Season);
        Assert.True(season.IsInView);
        Walk(3000);
        HeadsUpNotification? banner = null;
        // Accepts only a displayed banner whose text was also recorded as a notification, so
        // another kind of banner is not clicked.
        Game.Until(() => (banner = Game.Banners.FirstOrDefault(shown => Banners.Contains(shown.Message.Text))) is not null);
        Game.Frames(30);
        Game.Click(banner!.Button);
        Game.Frames(30);
        // The click must switch from the season page to the daily page, where the finished
        // contract is.
        Assert.True(Game.Host.Scenes.Find<DailyContractsSubPanel>()!.IsInView && !season.IsInView);
    }

    [Fact]
    public void Refused_claim_applies_the_servers_progress()
    {
        Start([WalkThreeKilometres]);
        Walk(500);
        // Only the client hears of these 5000 metres. It therefore takes the contract as done and
        // lets the player claim it, while the server still knows 500.
        Game.Signals.Fire(new ContractEventOccurred(new DistanceWalked(5000)));
        var card = Open<DailyContractsSubPanel>().Cards.Single();

        Game.Click(card.View.ClaimButton);

        // The refusal carries the server's progress, so the card falls back from done to 0.5 of 3
        // kilometres.
        Game.Until(() => card.HeldQuest is { IsDone: false });
        Assert.Equal("0.5/3", card.View.Amount.Text);
        Assert.Contains(Banners, banner => banner.StartsWith("No payment yet", StringComparison.Ordinal));
    }

    [Fact]
    public void Contracts_can_be_exchanged_or_dropped_and_are_refilled_the_next_day()
    {
        // Offers more contracts than the page holds, so that there are spare ones to exchange for.
        Start([1, 2, 3, 4, 5]);
        var page = Open<DailyContractsSubPanel>();
        Assert.All(page.Cards, card => Assert.True(card.Unread.Object.ActiveSelf));

        // Escape answers only the question.
        Game.ClickWhenShown(page.Cards[0].OptionsButton);
        Game.Until(() => page.Cards[0].CancelButton.Object.ActiveInHierarchy);
        Game.Press(Key.Escape);
        Assert.False(page.Cards[0].CancelButton.Object.ActiveInHierarchy);

        // The first two confirmations replace the card and leave three. The next two remove one
        // each, so two cards and then one remain, with two empty places.
        Assert.Equal([3, 3, 2, 1], Enumerable.Range(0, 4).Select(_ => ConfirmOption()));
        Assert.Equal(2, page.Placeholders.Count(place => place.Object.ActiveSelf));

        SkipDay();
        // The new day fills the page up to three cards and allows an exchange again.
        Game.Until(() => page.Cards.Count == 3);
        Assert.True(Daily.CanReshuffleContract);
        AssertSameAfterRestart();

        int ConfirmOption()
        {
            var card = page.Cards[0];
            var old = page.Cards[0].HeldQuest;
            Game.ClickWhenShown(card.OptionsButton);
            Game.ClickWhenShown(card.ConfirmButton);
            // The count is only meaningful once the old contract has gone and its requests are
            // answered.
            Game.Until(() => !All.Contains(old));
            UntilAnswered();
            return page.Cards.Count;
        }
    }

    [Fact]
    public void New_contracts_are_requested_again_in_case_the_servers_day_starts_later()
    {
        Start([1, 2, 3]);
        var responses = 0;
        Game.Signals.Subscribe<MethodMessage<AddDailyContractResponse>>(() => responses++);
        // The signal is fired by hand, so the client believes in a new day while the server's
        // clock has not moved.
        Game.Signals.Fire(new NewDaySignal());
        Game.Until(() => responses == 1);
        // The client asks again about half a minute later; 31 seconds is just past that.
        Game.SkipTime(TimeSpan.FromSeconds(31));
        Game.Until(() => responses == 2);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Full_stamp_card_pays_the_displayed_reward_and_shows_the_next_one(bool reachesLastLevel)
    {
        Start([]);
        for (var day = 1; day <= Card.StampsCap; day++)
        {
            SkipDay();
            // The second win of the day must not add a stamp, so the number of stamps equals the
            // number of days.
            Win();
            Win();
            Assert.Equal(day, Card.StampsCollected);
        }

        if (reachesLastLevel)
            Run("AddXp(9999999)");
        var sounds = Game.RecordSounds();
        var panel = Open<WeeklyContractsPanel>();
        // Remembered before the click, because the panel moves on to the next reward once this one
        // is claimed.
        var shown = panel.Reward.HeldItem!;
        Game.ClickWhenShown(panel.ClaimButton);

        Assert.Same(shown, Game.UntilWindow<ItemClaimWindow>().Data!.Items.Single().Item);
        Assert.Equal(1, Game.Get<IPlayerInventory>().GetItemAmount(shown.GetItemType(), shown.Id));
        Assert.NotEqual(shown.Id, panel.Reward.HeldItem!.Id);
        Assert.All(panel.Stamps, stamp => Assert.Equal(StampState.Locked, stamp.CurrentState));
        Game.Until(() => sounds.Contains(AudioEventTag.ContractsChestOpen));
        // Other sounds are filtered out, so this checks that the three play in this order and once
        // each.
        AudioEventTag[] expected = [AudioEventTag.ContractsChestMove, AudioEventTag.ContractsDailyReward, AudioEventTag.ContractsChestOpen];
        Assert.Equal(expected, sounds.Where(expected.Contains));
        AssertSameAfterRestart();
    }

    [Fact]
    public void Stamp_card_pays_gold_instead_of_an_owned_sword()
    {
        // Gives every weekly reward the same sword, one that the player already has, with 333 gold
        // as its substitute. Whichever reward is drawn, the expected payment is known.
        Edit("contracts", "weekly_quests_rewards", _ => true,
            row =>
            {
                row["item_type_id"] = (int)ItemTypeIds.Swords;
                row["item_id"] = 1;
                row["gold"] = 333;
            });
        Start([]);
        while (Card.StampsCollected < Card.StampsCap)
        {
            SkipDay();
            Win();
        }

        var panel = Open<WeeklyContractsPanel>();
        var gold = Gold;
        Game.ClickWhenShown(panel.ClaimButton);
        Game.UntilWindow<ItemClaimWindow>();

        Assert.Equal(gold + 333, Gold);
        AssertSameAfterRestart();
    }

    [Fact]
    public void Season_task_with_an_item_reward_needs_inventory_space()
    {
        const int thinningOut = 51;
        // Lowers the target to one, so a single win completes the task.
        Edit("contracts", "contracts", row => (int?)row["id"] == thinningOut, row => row["value1"] = 1);
        StartWithFullBag([], thinningOut);
        Win();

        Game.ClickWhenShown(Open<SeasonContractsSubPanel>(ContractsTab.Season).Cards.Single().View.ClaimButton);
        Game.UntilWindow<OverloadedWindow>();
        UntilAnswered();

        // With no space for the item, the task must stay done but unclaimed, so that the reward
        // can still be collected later.
        Assert.True(All.Single() is { IsDone: true, IsClaimed: false });
    }

    [Fact]
    public void Season_pays_all_rewards_and_ends_by_the_servers_clock()
    {
        Start([], WalkThreeKilometres);
        Walk(3000);
        var page = Open<SeasonContractsSubPanel>(ContractsTab.Season);
        var gold = Gold;
        Game.ClickWhenShown(page.Cards.Single().View.ClaimButton);
        Game.UntilWindow<ItemClaimWindow>();
        Game.CloseWindows();
        Assert.True(Gold > gold);
        // Finishing all season tasks has a reward of its own, here two items, which is claimed
        // apart from the task's reward.
        Game.ClickWhenShown(page.SeasonCompletionSlot.View.ClaimButton);
        Assert.Equal(2, Game.UntilWindow<ItemClaimWindow>().Data!.Items.Count);
        Assert.True(Season.MonsterEventClaimed);
        Game.CloseWindows();
        var paid = Amounts();
        Assert.DoesNotContain(paid, money => money.Contains('×'));
        // Raises the player's rank after the payment. Rewards that are already collected must keep
        // the amounts that were paid, also after a restart.
        Run("AddXp(60000)");
        AssertSameAfterRestart();

        page = Open<SeasonContractsSubPanel>(ContractsTab.Season);
        Assert.NotEqual(MorvaneRankType.Novice, Game.Get<IWorldProgress>().CurrentMorvaneRank?.Type);
        Assert.Equal(paid, Amounts());
        var ending = Season.ActiveEvent!;
        // Five seconds past the end, so the season is over when the clock arrives there.
        Game.SkipTime(ending.EndTime - Game.ServerTime.UtcDateTime + TimeSpan.FromSeconds(5));
        Game.Until(() => Season.EventId == ending.EventId + 1);
        // The next season starts unclaimed and its task at zero, although the previous one was
        // finished.
        Assert.Equal((false, 0), (Season.MonsterEventClaimed, page.Cards.Single().HeldQuest!.GetCurrentTrackedValue()));

        // The date was wrong, and the season goes on.
        var corrected = Host.Current.Clock.RealTime;
        // Puts the server's clock back by a day, so the earlier season is active again and must
        // still be marked as claimed.
        Game.Server.ClockOffset = TimeSpan.FromDays(-1);
        Game.Until(() => Season.EventId == ending.EventId);
        Assert.True(Season.MonsterEventClaimed);
        // The correction may change the server's time, but the local real time must run on without
        // a jump.
        Assert.InRange(Host.Current.Clock.RealTime - corrected, 0, 60);

        string[] Amounts() => [.. page.Object.GetComponentsInChildren<ContractReward>().Select(reward => reward.Badge!.Text.Text)];
    }

    [Fact]
    public void Season_that_ends_while_its_page_is_open_pays_what_was_not_collected()
    {
        Start([], WalkThreeKilometres);
        Walk(3000);
        Open<SeasonContractsSubPanel>(ContractsTab.Season);
        var gold = Gold;
        var ending = Season.ActiveEvent!;
        Game.SkipTime(ending.EndTime - Game.ServerTime.UtcDateTime + TimeSpan.FromSeconds(5));
        // Only the text before the '#' is compared, because the amount takes its place in the
        // banner.
        var owed = Texts.Translate("NOTIFICATIONS/LATE_REWARDS").Split('#')[0];
        Game.Until(() => Banners.Exists(text => text.StartsWith(owed, StringComparison.Ordinal)) && Season.EventId == ending.EventId + 1);

        var paid = Gold;
        Assert.True(paid > gold);
        AssertSameAfterRestart();
        // The restart must not pay the owed rewards a second time.
        Assert.Equal(paid, Gold);
    }

    [Fact]
    public void Visit_clears_the_marks_of_contracts_that_ended_while_the_game_was_closed()
    {
        Start([ThrowBombs]);
        var marks = new DailyMarks();
        Game.Signals.Fire(new RegisterUnreadNotificationContainer(marks));
        // The mark's id belongs to no offered contract, as if its contract had ended while the
        // game was closed.
        Game.Signals.Fire(new RegisterUnreadNotificationEvent<string>(marks.IDs, "ended"));
        Open<DailyContractsSubPanel>();
        Assert.True(marks.Count > 0);
        // The marks stay while the page is open and have to disappear when the player leaves it.
        Game.Press(Key.Escape);
        Game.Until(() => marks.Count == 0);
    }

    [Fact]
    public void Level_ten_grants_its_trophy_and_completes_its_task()
    {
        Start([], ReachLevelTen);
        Run("AddXp(15000)");
        // The trophy and the task are awaited separately, since either may arrive first.
        Game.Until(() => Game.Get<IPlayerInventory>().OwnedTrophies.GetAllItems().Exists(trophy => trophy.Slug == "trophy_respectable_age"));
        Game.Until(() => All.Single().IsDone);
        Assert.Contains(Texts.Translate("NOTIFICATIONS/SEASON_TASK_COMPLETED"), Banners);
    }

    /// <summary>
    /// Stands in for a visible badge: it registers for the daily contracts' ids and keeps the
    /// latest number of unread marks from each update.
    /// </summary>
    private sealed class DailyMarks : IContainer<UnreadNotification>
    {
        public IReadOnlyList<string> IDs => Keys.Preset.ContractDailyNotifiContainerIds;

        public int Count { get; private set; }

        public void OnUpdate(Branch<UnreadNotification> branch) => Count = branch.GetChildrenCount();
    }
}
