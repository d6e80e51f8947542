/*
 * Checks the rules for contracts: daily ones, season tasks, trophies and the stamp card. Rules
 * that need only a player's state run on a RuleBench, where a test sets up Player directly and
 * passes requests to Do. Tests that need connections, restarts or changed content use a
 * TestServer, and EditedContent changes the catalogue before a start. Ids and rewards come from
 * the catalogue, so a change there can alter what is expected here. Two requests recur as steps:
 * GetInitialPlayerDataRequest adapts stored progress to a new catalogue, and
 * SynchronizeEventsRequest begins or ends a season.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Tests.Server;

public class ContractsTests
{
    [Fact]
    public void Three_contracts_per_day_can_be_discarded_and_one_exchanged()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        // Fill asks for as many contracts as the day allows: three at first, then none while all
        // places are taken.
        var added = Fill();
        Assert.Equal(3, added.Distinct().Count());
        Assert.Empty(Fill());

        // An exchange returns the id of the new contract in Param. A second exchange on the same
        // day is refused.
        var other = client.Ask<ReshuffleDailyContractResponse>(new ReshuffleDailyContractRequest(added[0]));
        Assert.True(other.Result && !added.Contains(other.Param));
        Assert.False(client.Ask<ReshuffleDailyContractResponse>(new ReshuffleDailyContractRequest(added[1])).Result);
        Assert.True(client.Ask<RemoveDailyContractResponse>(new RemoveDailyContractRequest(added[1])).Result);
        // The first removal frees a place that can be filled at once; the one after it leaves its
        // place empty until the next day.
        Assert.Single(Fill());
        Assert.True(client.Ask<RemoveDailyContractResponse>(new RemoveDailyContractRequest(added[2])).Result);
        Assert.Empty(Fill());

        server.Clock.Advance(TimeSpan.FromDays(1));
        var next = client.Ask<GetDailyContractsResponse>(new GetDailyContractsRequest());
        // Two contracts are left from yesterday, the exchanged one and the refill, and both
        // exchanging and filling are possible again.
        Assert.Equal((true, 2, true), (next.CanReshuffle, next.Contracts.Count, next.CanAdd));

        IReadOnlyList<int> Fill() => client.Ask<AddDailyContractResponse>(new AddDailyContractRequest()).Contract;
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(7, false)]
    public void Contracts_of_a_day_are_of_three_kinds_and_easy_until_the_first_claim(int lastClaimed, bool areEasy)
    {
        using var bench = new RuleBench();
        var table = new ContractTable(TestServer.Data.Catalogue);
        // 0 stands for no claim yet. With the id of a claimed contract, such as 7, the easy choice
        // is over.
        bench.Player.Contracts.LastClaimed = lastClaimed;
        // Contracts are drawn, so a single draw would prove little. Clearing the list and the
        // count in each round makes a new day without moving the clock.
        for (var day = 0; day < 20; day++)
        {
            bench.Player.Contracts.Daily.Clear();
            bench.Player.Contracts.HandedOut = 0;
            var contracts = bench.Do<AddDailyContractResponse>(new AddDailyContractRequest()).Contract;
            Assert.Equal(3, contracts.Select(id => table.Find(id)!.Goal.Kind).Distinct().Count());
            // Both directions are checked: before the first claim all ids are from FirstIds,
            // afterwards none is.
            Assert.All(contracts, id => Assert.Equal(areEasy, table.FirstIds.Contains(id)));
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    public void Exchanged_and_removed_contracts_do_not_return_on_the_same_day(int lastClaimed)
    {
        using var bench = new RuleBench();
        bench.Player.Contracts.LastClaimed = lastClaimed;
        for (var day = 0; day < 50; day++)
        {
            // Here the clock brings the new day, because exchanges and removals are remembered for
            // a day. Only the list is cleared by hand, so that three places are free.
            bench.Clock.Advance(TimeSpan.FromDays(1));
            bench.Player.Contracts.Daily.Clear();
            var contracts = Fill();
            var exchanged = bench.Do<ReshuffleDailyContractResponse>(new ReshuffleDailyContractRequest(contracts[0])).Param;
            bench.Do<RemoveDailyContractResponse>(new RemoveDailyContractRequest(contracts[1]));
            // Holds the four contracts seen that day, the three drawn and the replacement. One
            // place is free after the removal, and a fifth contract has to fill it.
            int[] known = [exchanged, .. contracts];
            Assert.DoesNotContain(Assert.Single(Fill()), known);
        }

        IReadOnlyList<int> Fill() => bench.Do<AddDailyContractResponse>(new AddDailyContractRequest()).Contract;
    }

    /// <summary>Contracts to kill monsters have a counter for each kill, so a raised goal needs more of them.</summary>
    [Theory]
    [InlineData(1, new[] { 5, 6, 7, 8, 9 })]
    [InlineData(7, new[] { 2100 })]
    [InlineData(13, new[] { 1, 1 })]
    [InlineData(15, new[] { 13 })]
    public void Half_done_contract_keeps_its_progress_and_stays_open_after_an_update(int contract, int[] progress)
    {
        using var bench = new RuleBench();
        bench.Player.Contracts.Daily.Add(new() { Id = contract, Progress = progress });
        // The number of counters that the present catalogue asks for. The stored progress must not
        // be longer, or the array created below would get a negative size and throw.
        var size = new ContractTable(TestServer.Data.Catalogue).Find(contract)!.Goal.GetContractProgressArraySize();

        bench.Do<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());

        // Missing counters are added as zeros in front. If the goal asks for eight, the kills 5,
        // 6, 7, 8, 9 become 0, 0, 0, 5, 6, 7, 8, 9. The walk has one counter, so its 2100 stays as
        // it is.
        Assert.Equal([.. new int[size - progress.Length], .. progress], Assert.Single(bench.Player.Contracts.Daily).Progress);
        Assert.False(bench.Do<ClaimDailyContractResponse>(new ClaimDailyContractRequest(contract)).Success);
    }

    [Fact]
    public void Contracts_that_an_update_has_removed_do_not_occupy_a_place()
    {
        using var bench = new RuleBench();
        // The catalogue has none of these ids. They would take up all three places if the next
        // request did not drop them.
        bench.Player.Contracts.Daily = [new() { Id = 9001 }, new() { Id = 9002 }, new() { Id = 9003 }];

        bench.Do<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());

        Assert.Equal(3, bench.Do<AddDailyContractResponse>(new AddDailyContractRequest()).Contract.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Completed_contract_stays_complete_after_its_goal_was_raised(bool startsAgain)
    {
        const int walk = 7;
        // Only this walk is on offer, so the draw below can't give anything else.
        using var content = new EditedContent().OfferContracts([walk]);
        SetDistance(1000);
        using var server = content.StartServer();
        using (var client = TestClient.Enter(server))
        {
            Assert.Equal([walk], client.Ask<AddDailyContractResponse>(new AddDailyContractRequest()).Contract);
            client.Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(1000));
        }

        // The goal is raised while the walk is complete but not yet claimed, and the restart puts
        // the new number into effect.
        SetDistance(3000);
        server.Restart();
        using var returning = TestClient.Enter(server);
        // A game that was running only connects again.
        if (startsAgain)
            returning.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());
        // One more metre must change nothing, because a completed contract no longer counts.
        returning.Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(1));

        var progress = returning.Ask<GetDailyContractsResponse>(new GetDailyContractsRequest()).Contracts.Single().Progress;
        // When the game starts again, the progress is lifted to the new goal of 3000. When it only
        // reconnects, 1000 stays, and the claim must succeed even so.
        Assert.Equal([startsAgain ? 3000 : 1000], progress);
        Assert.True(returning.Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(walk)).Success);

        void SetDistance(int metres) => content.Edit("catalogue/contracts.json", json =>
            json["contracts"]!.AsArray().Single(row => (int)row!["id"]! == walk)!["value1"] = metres);
    }

    [Fact]
    public void Contract_counts_its_goal_and_pays_once()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        const int threeKilometres = 7;
        // Draw contracts until this one is among them.
        for (var day = 0; !Contracts().ContainsKey(threeKilometres); day++)
        {
            // Limits the search, so that a contract that is never to be had fails the test instead
            // of hanging it.
            Assert.True(day < 60, "the contract never came");
            if (!client.Ask<AddSpecifiedDailyContractResponse>(new AddSpecifiedContractRequest(threeKilometres)).Success)
                server.Clock.Advance(TimeSpan.FromDays(1));
        }

        client.Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(1500));
        Assert.Equal([1500], Contracts()[threeKilometres]);
        var early = client.Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(threeKilometres));
        // Half the distance is not enough, and the refusal names its reason.
        Assert.Equal((false, (int)ErrorCode.DAILY_QUEST_NOT_COMPLETED), (early.Success, early.ResultCode));
        client.Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(1500));
        // The notice of completion may arrive after the answer to the walk. Waiting for one more
        // answer makes the client read it.
        client.Ask<PingResponse>(new PingRequest());
        Assert.Contains(client.Notifications, news => news is DailyContractCompletedResponse { Contract: threeKilometres });
        Assert.True(client.Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(threeKilometres)).Success);
        Assert.False(client.Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(threeKilometres)).Success);

        Dictionary<int, IReadOnlyList<int>> Contracts() =>
            client.Ask<GetDailyContractsResponse>(new GetDailyContractsRequest()).Contracts.ToDictionary(contract => contract.DailyContractId, contract => contract.Progress);
    }

    [Theory]
    [InlineData(9, 1)]
    [InlineData(10, 2)]
    [InlineData(25, 3)]
    public void Claimed_contract_adds_the_reward_of_the_players_rank(int level, int rank)
    {
        const int threeKilometres = 7;
        using var bench = new RuleBench();
        // The rank follows from the level: 9 is still in the first rank, 10 in the second and 25
        // in the third.
        bench.Player.Progress.Level = level;
        bench.Player.Contracts.Daily.Add(new() { Id = threeKilometres, Progress = [3000] });
        var gold = bench.Player.Wallet.Soft;

        Assert.True(bench.Do<ClaimDailyContractResponse>(new ClaimDailyContractRequest(threeKilometres)).Success);

        // Single also requires that the catalogue has exactly one reward row for this contract and
        // rank.
        var reward = TestServer.Data.Catalogue.DailyQuestRewards.Single(row => row.DailyQuestId == threeKilometres && row.MorvaneRankId == rank);
        Assert.Equal(gold + reward.Amount, bench.Player.Wallet.Soft);
    }

    [Fact]
    public void Every_trophy_adds_all_pieces_of_its_reward()
    {
        using var bench = new RuleBench();
        var player = bench.Player;
        player.Progress.Level = 50;
        var trophies = new ContractTable(TestServer.Data.Catalogue).Trophies;
        // All counters are full, so that the next step wins everything.
        player.Contracts.Trophies =
        [
            .. trophies.Select(trophy => new OpenContract
            {
                Id = trophy.Id,
                Progress = [.. Enumerable.Repeat(bench.Now, trophy.Goal.GetContractProgressArraySize())],
            }),
        ];
        // Rewards of the same item are added up. If two trophies give 2 and 3 pieces, the player
        // must end with 5 more, and a comparison row by row would fail for both.
        var rewards = TestServer.Data.Catalogue.AchievementRewards.GroupBy(row => ((ItemTypeIds)row.RewardTypeId, row.RewardId))
            .Select(rows => (Item: rows.Key, Amount: rows.Sum(row => row.Amount))).ToList();
        var before = rewards.ConvertAll(reward => ItemGrants.Count(player, reward.Item.Item1, reward.Item.RewardId));

        // Walking a metre makes the server look at the trophies; filling the counters from outside
        // does not.
        bench.Do<DistanceTraveledResponse>(new DistanceTraveledRequest(1));

        Assert.Equal(trophies.Count, player.Bestiary.Trophies.Count);
        Assert.Equal(
            rewards.Select((reward, i) => before[i] + reward.Amount),
            rewards.Select(reward => ItemGrants.Count(player, reward.Item.Item1, reward.Item.RewardId)));
    }

    [Fact]
    public void Season_pays_each_task_once_and_its_last_reward_when_all_are_claimed()
    {
        const int threeKilometres = 7, rank = 1;
        using var bench = new RuleBench();
        // The running season is found by its dates, so the test is not tied to a particular id.
        var season = TestServer.Data.Catalogue.Events.First(row => row.AvailableSinceTimestamp <= bench.Now && bench.Now <= row.AvailableToTimestamp).Id;
        bench.Player.Contracts.Event = season;
        // The season gets a single task, fulfilled but not claimed. So the first claim of the
        // season fails only because the task's own reward is still open.
        bench.Player.Contracts.EventContracts = [new() { Id = threeKilometres, Progress = [3000] }];
        Assert.False(ClaimSeason());
        Assert.True(bench.Do<ClaimDailyContractResponse>(new ClaimDailyContractRequest(threeKilometres)).Success);
        Assert.False(bench.Do<ClaimDailyContractResponse>(new ClaimDailyContractRequest(threeKilometres)).Success);
        // Read after the task was paid, so that the differences below are the last reward alone.
        var (gold, diamonds) = (bench.Player.Wallet.Soft, bench.Player.Wallet.Hard);

        Assert.True(ClaimSeason());
        Assert.False(ClaimSeason());

        var rewards = TestServer.Data.Catalogue.EventRewards.Where(row => row.EventId == season && row.MorvaneRankId == rank).ToList();
        // Single requires one row of gold and one of diamonds for this season and rank.
        Assert.Equal(gold + rewards.Single(row => row.RewardId == (int)CurrencyType.SoftCurrency).Amount, bench.Player.Wallet.Soft);
        Assert.Equal(diamonds + rewards.Single(row => row.RewardId == (int)CurrencyType.HardCurrency).Amount, bench.Player.Wallet.Hard);

        bool ClaimSeason() => bench.Do<ClaimMonsterEventResponse>(new ClaimMonsterEventRequest()).Success;
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 333)]
    public void Stamp_card_pays_gold_only_in_place_of_an_owned_sword(bool isOwned, int gold)
    {
        const int sword = 8;
        using var content = new EditedContent().Edit("catalogue/contracts.json", json =>
        {
            // The first row is the reward of a player's first card, so the claim below leads to
            // it.
            var reward = json["weekly_quests_rewards"]![0]!;
            reward["item_type_id"] = (int)ItemTypeIds.Swords;
            reward["item_id"] = sword;
            reward["gold"] = 333;
        });
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);
        var player = server.Running.RequestProcessor.Find(client.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId)!;
        // Five stamps make a full card. They are set directly, which saves five days of fights.
        player.Contracts.Stamps = [1, 2, 3, 4, 5];
        if (isOwned)
            player.Gear.Swords.Add(sword);
        var before = player.Wallet.Soft;

        Assert.True(client.Ask<ClaimWeeklyContractResponse>(new ClaimWeeklyContractRequest()).Result);

        // The sword is owned afterwards in both cases; the 333 gold is paid only if it was owned
        // before.
        Assert.Equal((before + gold, true), (player.Wallet.Soft, player.Gear.Swords.Contains(sword)));
    }

    [Fact]
    public void Each_full_stamp_card_adds_its_reward()
    {
        using var bench = new RuleBench();
        foreach (var (card, reward) in TestServer.Data.Catalogue.WeeklyQuestRewards.Index())
        {
            // Cards decides which reward is next, so it must start at 0 and rise by one with each
            // claim to keep pace with the rows of the catalogue.
            Assert.Equal(card, bench.Player.Contracts.Cards);
            // A claim empties the card, so it has to be filled again in each round.
            bench.Player.Contracts.Stamps = [1, 2, 3, 4, 5];
            var owned = Owned(reward);

            Assert.True(bench.Do<ClaimWeeklyContractResponse>(new ClaimWeeklyContractRequest()).Result);

            Assert.Equal(owned + reward.Amount, Owned(reward));
        }

        int Owned(Container.WeeklyQuestReward reward) => ItemGrants.Count(bench.Player, (ItemTypeIds)reward.ItemTypeId, reward.ItemId);
    }

    [Theory]
    [InlineData(-1, 4)]
    [InlineData(0, 3)]
    public void Stamp_cards_pay_with_experience_until_the_last_level(int aboveLast, int kinds)
    {
        using var bench = new RuleBench();
        bench.Player.Progress.Level = TestServer.Data.Levels.Cap + aboveLast;
        var rewards = new HashSet<int>();
        // Eight cards are enough for four kinds of reward to appear, even twice.
        for (var card = 0; card < 8; card++)
        {
            bench.Player.Contracts.Stamps = [1, 2, 3, 4, 5];
            rewards.Add(bench.Do<ClaimWeeklyContractResponse>(new ClaimWeeklyContractRequest()).ClaimedRewardId);
        }

        const int schoolbook = 1;
        // One level below the cap there are four kinds, with the schoolbook among them. At the cap
        // that one is passed over, and three are left.
        Assert.Equal((kinds, aboveLast < 0), (rewards.Count, rewards.Contains(schoolbook)));
    }

    [Theory]
    [InlineData(50.06, 19.94, true)]
    [InlineData(61.80, 7.50, true)]
    [InlineData(78.22, 15.64, false)]
    public void No_task_needs_a_night_where_there_is_none(double latitude, double longitude, bool hasNight)
    {
        const int nightWatch = 54, graveyardShift = 2, repeatable = 4;
        using var bench = new RuleBench();
        // The place must be set before the events are synchronized, because the tasks of the
        // season are chosen then.
        bench.Player.Whereabouts.MoveTo(S2LatLng.FromDegrees(latitude, longitude));

        bench.Do<SynchronizeEventsResponse>(new SynchronizeEventsRequest());

        var tasks = bench.Player.Contracts.EventContracts.ConvertAll(task => task.Id);
        // Four of the tasks 51 to 56 are given out in either case, so another one takes the place
        // of task 54 where there is no night.
        Assert.Equal((hasNight, repeatable), (tasks.Contains(nightWatch), tasks.Count(id => id is > 50 and < 57)));
        // A contract asked for by its id keeps to the same rule as the season's tasks.
        Assert.Equal(hasNight, bench.Do<AddSpecifiedDailyContractResponse>(new AddSpecifiedContractRequest(graveyardShift)).Success);
    }

    [Theory]
    [InlineData(50.06, 19.94, true)]
    [InlineData(78.22, 15.64, false)]
    public void Task_for_the_night_does_not_block_the_last_reward_after_the_last_night(double latitude, double longitude, bool hasNight)
    {
        const int nightWatch = 54, threeKilometres = 7;
        using var bench = new RuleBench();
        // Begins the season first; the tasks set by hand below then replace those it has given
        // out.
        bench.Do<SynchronizeEventsResponse>(new SynchronizeEventsRequest());
        bench.Player.Contracts.EventContracts = [new() { Id = nightWatch, Progress = new int[10] }];
        bench.Player.Contracts.EventClaimed = [threeKilometres];
        // The player moves only after getting the task, so it is already theirs when they come to
        // a place without a night.
        bench.Player.Whereabouts.MoveTo(S2LatLng.FromDegrees(latitude, longitude));

        Assert.Equal(hasNight, bench.Do<GetMonsterEventProgressResponse>(new GetMonsterEventProgressRequest()).QuestsInProgress.Count > 0);
        // An open task usually blocks the last reward. Where it can't be done, it must neither be
        // shown as in progress nor stand in the way.
        Assert.Equal(!hasNight, bench.Do<ClaimMonsterEventResponse>(new ClaimMonsterEventRequest()).Success);
        // The task is passed over but not deleted, so it can count again where there is a night.
        Assert.Single(bench.Player.Contracts.EventContracts);
    }

    /// <summary>A wrong date may have begun the season long ago, so finished quests were not counted.</summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(1, 1, true)]
    [InlineData(1, 0, false)]
    public void Task_for_quests_does_not_block_the_last_reward_if_too_few_are_left(int finished, int counted, bool isPossible)
    {
        const int twoQuests = 59, threeKilometres = 7;
        int[] quests = [110, 111];
        using var bench = new RuleBench();
        bench.Do<SynchronizeEventsResponse>(new SynchronizeEventsRequest());
        bench.Player.Contracts.EventContracts = [new() { Id = twoQuests, Progress = [counted] }];
        bench.Player.Contracts.EventClaimed = [threeKilometres];
        bench.Player.Journal.Finished.UnionWith(quests.Take(finished));

        // The task needs two quests. With none finished, both can still be done; with one finished
        // and counted, 1 + 1 is enough. With one finished but not counted, 0 + 1 is too few, so
        // the task no longer blocks the reward.
        Assert.Equal(!isPossible, bench.Do<ClaimMonsterEventResponse>(new ClaimMonsterEventRequest()).Success);
    }

    [Fact]
    public void Claimed_contract_is_not_its_own_replacement()
    {
        int[] walks = [7, 8];
        // Three of these four are held at a time. After a claim, only the claimed one and the
        // fourth could fill the free place, so a wrong choice soon shows.
        using var content = new EditedContent().OfferContracts([1, 2, .. walks]);
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);
        client.Ask<AddDailyContractResponse>(new AddDailyContractRequest());
        for (var day = 0; day < 12; day++)
        {
            server.Clock.Advance(TimeSpan.FromDays(1));
            client.Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(5000));
            // First stops at the walk whose claim succeeds, so one is claimed per day, and it
            // throws if neither can be. As there are only two other contracts, at least one walk
            // is among the three held.
            var claimed = walks.First(walk => client.Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(walk)).Success);
            Assert.NotEqual(claimed, Assert.Single(client.Ask<AddDailyContractResponse>(new AddDailyContractRequest()).Contract));
        }
    }

    [Fact]
    public void Preparations_count_only_as_fast_as_fights_can_be_won()
    {
        const int fightsWithOil = 11, oil = 3001;
        using var content = new EditedContent().StartWith((ItemTypeIds.Oils, oil, 1));
        using var server = content.StartServer(isDeveloper: false);
        using var client = TestClient.Enter(server);
        Assert.True(client.Ask<AddSpecifiedDailyContractResponse>(new AddSpecifiedContractRequest(fightsWithOil)).Success);
        // The player owns one oil, from StartWith, and uses it before the preparations that the
        // contract is to count.
        Assert.True(client.Ask<UseOilPotionsResponse>(new UseOilPotionsRequest([], oil)).Result);

        // All three preparations succeed, but with no time between them only the first one counts.
        Assert.Equal([1, 1, 1], Enumerable.Range(0, 3).Select(_ => Prepare()));
        // Three seconds are enough for the next preparation to count.
        server.Clock.Advance(TimeSpan.FromSeconds(3));
        Assert.Equal(2, Prepare());

        int Prepare()
        {
            Assert.True(client.Ask<PrepareToCombatResponse>(new PrepareToCombatRequest()).Success);
            return client.Ask<GetDailyContractsResponse>(new GetDailyContractsRequest()).Contracts
                .Single(contract => contract.DailyContractId == fightsWithOil).Progress.Sum();
        }
    }

    [Fact]
    public void Stamp_card_is_filled_by_one_stamp_per_day()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        for (var day = 0; day < 5; day++)
        {
            // Refused at the beginning of all five days, with 0 to 4 stamps on the card.
            Assert.False(client.Ask<ClaimWeeklyContractResponse>(new ClaimWeeklyContractRequest()).Result);
            FightTests.Win(server, client, 0);
            FightTests.Win(server, client, 1);
            // The second fight of a day adds no stamp.
            Assert.Equal(day + 1, Card().Stamps.Count);
            server.Clock.Advance(TimeSpan.FromDays(1));
        }

        // Read before the claim, because the claim moves on to the next reward.
        var card = Card();
        var claimed = client.Ask<ClaimWeeklyContractResponse>(new ClaimWeeklyContractRequest());
        Assert.Equal((true, card.RewardId), (claimed.Result, claimed.ClaimedRewardId));
        // The next card starts empty, and its reward is the one that the claim has announced.
        Assert.Equal((0, claimed.NewRewardId), (Card().Stamps.Count, Card().RewardId));

        GetWeeklyContractProgressResponse Card() => client.Ask<GetWeeklyContractProgressResponse>(new GetWeeklyContractProgressRequest());
    }

    [Fact]
    public void Full_stamp_card_stays_full_after_the_number_of_stamps_was_raised()
    {
        using var content = new EditedContent();
        // With one stamp per card, a single won fight fills it.
        SetStamps(1);
        using var server = content.StartServer();
        using (var client = TestClient.Enter(server))
            FightTests.Win(server, client, 0);
        SetStamps(3);
        server.Restart();
        using var returning = TestClient.Enter(server);
        returning.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());

        // The missing stamps are given as a present, so a card that was full under the old number
        // is full under the new one.
        Assert.Equal(3, returning.Ask<GetWeeklyContractProgressResponse>(new GetWeeklyContractProgressRequest()).Stamps.Count);
        Assert.True(returning.Ask<ClaimWeeklyContractResponse>(new ClaimWeeklyContractRequest()).Result);
        // Asks for the player's data again, because the filling must not be repeated for the new,
        // empty card after the claim.
        returning.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());
        Assert.False(returning.Ask<ClaimWeeklyContractResponse>(new ClaimWeeklyContractRequest()).Result);

        void SetStamps(int count) => content.Edit("catalogue/configuration.json", json =>
            json["game_configuration"]!.AsArray().Single(row => (string)row!["param_name"]! == "weeklyStampsMaxCount")!["param_value"] = $"{count}");
    }

    [Fact]
    public void No_event_is_reported_after_the_last_one()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        Assert.True(client.Ask<SynchronizeEventsResponse>(new SynchronizeEventsRequest()).Result);
        // Five years are meant to lead past the end of the last season in the catalogue.
        server.Clock.Advance(TimeSpan.FromDays(5 * 365));
        Assert.True(client.Ask<SynchronizeEventsResponse>(new SynchronizeEventsRequest()).Result);
        var progress = client.Ask<GetMonsterEventProgressResponse>(new GetMonsterEventProgressRequest());
        // Having no season is a successful answer with id 0 and no tasks, not an error.
        Assert.Equal((true, 0, 0), (progress.Success, progress.EventId, progress.QuestsInProgress.Count));
    }

    [Fact]
    public void Running_monster_event_has_its_own_contracts()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        Assert.True(client.Ask<SynchronizeEventsResponse>(new SynchronizeEventsRequest()).Result);
        var running = client.Ask<GetMonsterEventProgressResponse>(new GetMonsterEventProgressRequest());
        Assert.True(running.Success && running.EventId > 0 && running.QuestsInProgress.Count > 0);
        var daily = client.Ask<AddDailyContractResponse>(new AddDailyContractRequest()).Contract;
        // A task of the season must not be drawn as a daily contract too, or the player would hold
        // it twice.
        Assert.Empty(daily.Intersect(running.QuestsInProgress.Select(quest => quest.DailyContractId)));
        Assert.False(client.Ask<ClaimMonsterEventResponse>(new ClaimMonsterEventRequest()).Success);
    }

    [Theory]
    [InlineData(false, 7, 1)]
    [InlineData(true, 7)]
    public void Season_that_ends_still_pays_completed_tasks_and_for_all_of_them_its_last_reward(bool isCompleted, params int[] tasks)
    {
        const int distance = 7, rank = 1;
        // No daily contracts are offered, only the season's tasks, so no other contract disturbs
        // the sums of gold below.
        using var content = new EditedContent().OfferContracts([], tasks);
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);
        Assert.True(client.Ask<SynchronizeEventsResponse>(new SynchronizeEventsRequest()).Result);
        var season = client.Ask<GetMonsterEventProgressResponse>(new GetMonsterEventProgressRequest()).EventId;
        // Completes the walk but not task 1, and nothing is claimed. So the payment has to come
        // from the end of the season.
        client.Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(3000));

        server.Clock.Advance(TimeSpan.FromDays(120));
        Assert.True(client.Ask<SynchronizeEventsResponse>(new SynchronizeEventsRequest()).Result);
        // Read after the synchronization that ends the season, so the difference below shows what
        // ResolveRewards pays.
        var before = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());
        Assert.NotEmpty(client.Ask<ResolveRewardsResponse>(new ResolveRewardsRequest()).Items);
        // A second call must find nothing left to pay.
        Assert.Empty(client.Ask<ResolveRewardsResponse>(new ResolveRewardsRequest()).Items);

        var after = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());
        var task = TestServer.Data.Catalogue.DailyQuestRewards.Single(row => row.DailyQuestId == distance && row.MorvaneRankId == rank);
        // Empty if a task was left open, so that the sums below are 0 and only the walk's reward
        // is expected.
        var last = TestServer.Data.Catalogue.EventRewards.Where(row => isCompleted && row.EventId == season && row.MorvaneRankId == rank).ToList();
        // Makes sure that the catalogue has a last reward for this season. Otherwise the completed
        // case would expect nothing more than the other one.
        Assert.Equal(isCompleted, last.Count > 0);
        Assert.Equal(
            (task.Amount + last.Where(row => row.RewardId == (int)CurrencyType.SoftCurrency).Sum(row => row.Amount),
                last.Where(row => row.RewardId == (int)CurrencyType.HardCurrency).Sum(row => row.Amount)),
            (after.SoftCurrency - before.SoftCurrency, after.HardCurrency - before.HardCurrency));

        // Only a wrong date had ended it.
        server.Clock.Advance(TimeSpan.FromDays(-120));
        Assert.True(client.Ask<SynchronizeEventsResponse>(new SynchronizeEventsRequest()).Result);
        var again = client.Ask<GetMonsterEventProgressResponse>(new GetMonsterEventProgressRequest());
        // The season comes back with its id, its tasks and whether its last reward was paid. The
        // two refused claims below show that the wrong date leads to no second payment.
        Assert.Equal((season, isCompleted, tasks.Length), (again.EventId, again.IsEventClaimed, again.CompletedQuests.Count + again.QuestsInProgress.Count));
        Assert.False(client.Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(distance)).Success);
        Assert.False(client.Ask<ClaimMonsterEventResponse>(new ClaimMonsterEventRequest()).Success);
    }

    [Fact]
    public void Contracts_about_nests_wait_until_the_player_may_enter_one()
    {
        const int oneNest = 6;
        using var content = new EditedContent().OfferContracts([oneNest]);
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);
        // The nest contract is the only one on offer, so an empty answer means that a new player
        // is not given it, and not that another one was drawn.
        Assert.Empty(client.Ask<AddDailyContractResponse>(new AddDailyContractRequest()).Contract);
        // Asking for it by its id must not get round the rule.
        Assert.False(client.Ask<AddSpecifiedDailyContractResponse>(new AddSpecifiedContractRequest(oneNest)).Success);
    }
}
