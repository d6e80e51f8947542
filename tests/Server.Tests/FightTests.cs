/*
 * Checks the rules for fights, nests, bombs and level rewards by playing them through. Most tests
 * start a TestServer, enter it with a TestClient, send requests as the game would and compare the
 * answers with the shared tables in TestServer.Data. Time passes only through server.Clock, so the
 * order of encounter, clock advance and combat end decides whether a win counts. Tests that need
 * an exact starting state set it on the player of a RuleBench or through the running server's
 * RequestProcessor, and EditedContent changes the data before a server starts. Win and WinAll are
 * the shared way to gain kills, experience and levels.
 */
using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Tests.Server;

public class FightTests
{
    /// <summary>
    /// A plausible combat report whose counters are read by position. The first is the claimed
    /// duration of 18 seconds, and the Counter enumeration names positions among the others.
    /// Reports built elsewhere in these tests keep the same length of 13.
    /// </summary>
    private static readonly int[] Details = [18, 2, 0, 0, 0, 0, 0, 1, 4, 3, 0, 2, 0];

    [Fact]
    public void Won_fight_gives_loot_and_experience_and_removes_the_monster()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var monster = MapTests.Look(client).MonsterPlacements[0].Entity!;
        var before = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Exp;
        var bag = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).IngredientMap;

        Assert.True(client.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId)).Result);
        // A win needs at least three seconds on the server's clock, so without this step the
        // report would earn nothing. Twenty seconds also leave room for the combo and parry counts
        // in Details.
        server.Clock.Advance(TimeSpan.FromSeconds(20));
        var end = client.Ask<CombatEndResponse>(new CombatEndRequest(true, Details));

        var exp = end.BaseExp + end.ComboExp + end.OilExp + end.TimeExp + end.PerfectParryExp + end.FirstTimeExp + end.BoostedExp;
        var worth = TestServer.Data.Fights.ExperienceFor(TestServer.Data.Catalogue.Monsters.Single(row => row.Id == monster.Type).Rarity);
        // Only the parts fixed by the rarity of the monster are compared exactly. Combo and parry
        // experience depend on counters and duration, and loot on chance, so the next line only
        // asks that they are there.
        Assert.Equal((worth.Slain, worth.FirstTime, worth.QuickFight, 0), (end.BaseExp, end.FirstTimeExp, end.TimeExp, end.OilExp));
        Assert.True(end is { ComboExp: > 0, PerfectParryExp: > 0, Loot.Count: > 0 });
        var bagAfter = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).IngredientMap;
        // Turns the growth of the bag back into a list of single items, so that duplicates count.
        // An ingredient that went from 2 to 4 appears twice and must be twice in the loot; one
        // that was not owned before starts from 0.
        Assert.Equal(end.Loot.Order(), bagAfter.SelectMany(item => Enumerable.Repeat(item.Key, item.Value - bag.GetValueOrDefault(item.Key))).Order());
        Assert.Equal(before + exp, client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Exp);
        Assert.Equal(1, client.Ask<GetKilledMonstersResponse>(new GetKilledMonstersRequest()).KilledMonsters[monster.Type]);
        // The kill is kept in two ways, as a count per kind of monster and as the identifier of
        // this one monster.
        Assert.Contains(monster.InstanceId,
            client.Ask<GetKilledMonsterInstancesResponse>(new GetKilledMonsterInstancesRequest()).KilledMonsterInstances);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Only_the_first_win_over_a_kind_of_monster_gives_a_bonus(int earlierWins, bool hasBonus)
    {
        using var bench = new RuleBench();
        var monster = TestServer.Data.Catalogue.Monsters[0].Id;
        // The entry exists even for no earlier win, so a count of 0 must be treated as a first win
        // and not just a missing key.
        bench.Player.Bestiary.Kills[monster] = earlierWins;
        // The open fight is written straight into the player, with no encounter request. It began
        // 30 seconds ago and has 30 left, so it is neither too short nor expired.
        bench.Player.Fights.Current = new() { Monster = monster, OpenedAt = bench.Now - 30, Until = bench.Now + 30 };
        var experience = bench.Player.Progress.Experience;

        // With all counters at zero, nothing is earned for skill or speed. The gain checked below
        // must then consist of base and first-time experience alone.
        var end = bench.Do<CombatEndResponse>(new CombatEndRequest(win: true, new int[Details.Length]));

        Assert.Equal(hasBonus, end.FirstTimeExp > 0);
        Assert.Equal(experience + end.BaseExp + end.FirstTimeExp, bench.Player.Progress.Experience);
        Assert.Equal(earlierWins + 1, bench.Player.Bestiary.Kills[monster]);
    }

    [Theory]
    [InlineData(-10, true)]
    [InlineData(-50, false)]
    public void Oil_counts_if_it_ended_after_the_fight_began(int end, bool counts)
    {
        using var bench = new RuleBench();
        bench.Player.Gear.Modifiers = [new(201, bench.Now - 1800, bench.Now + end, ItemTypeIds.Oils, 3001)];
        bench.Player.Fights.Current = new() { Monster = TestServer.Data.Catalogue.Monsters[0].Id, OpenedAt = bench.Now - 30, Until = bench.Now + 30 };
        var details = new int[Details.Length];
        // The report claims the right oil in both cases, so only the end of the modifier can make
        // the difference. The claim alone is not enough.
        details[(int)Counter.UsedProperOil] = 1;

        Assert.Equal(counts, bench.Do<CombatEndResponse>(new CombatEndRequest(win: true, details)).OilExp > 0);
    }

    [Fact]
    public void Surrender_gives_no_reward_even_if_reported_as_a_win()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var monster = MapTests.Look(client).MonsterPlacements[0].Entity!;
        Assert.True(client.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId)).Result);
        server.Clock.Advance(TimeSpan.FromSeconds(30));

        // The report contradicts itself, with a win and a surrender at once, and the surrender
        // prevails. Thirty seconds have passed, so the fight is not refused for being too short.
        var end = client.Ask<CombatEndResponse>(new CombatEndRequest(true, Details, playerSurrendered: true));

        Assert.Equal((0, false), (end.BaseExp, end.IsWon));
        Assert.Empty(client.Ask<GetWeeklyContractProgressResponse>(new GetWeeklyContractProgressRequest()).Stamps);
        // The indexer needs an entry for the monster, so a surrendered fight leaves one with the
        // count 0. A win reported too early leaves no entry at all, as the test of the three
        // seconds shows.
        Assert.Equal(0, client.Ask<GetKilledMonstersResponse>(new GetKilledMonstersRequest()).KilledMonsters[monster.Type]);
    }

    /// <summary>Starts and wins a fight with one of the monsters nearby.</summary>
    internal static CombatEndResponse Win(TestServer server, TestClient client, int which)
    {
        // The list is fetched anew for each call, so the index counts only monsters that are still
        // alive at that moment. It must be smaller than their number.
        var monster = MapTests.LivingMonsters(client)[which];
        Assert.True(client.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId)).Result);
        // One second more than the shortest fight that counts. Callers that win many fights move
        // the clock by this much each time.
        server.Clock.Advance(TimeSpan.FromSeconds(4));
        return client.Ask<CombatEndResponse>(new CombatEndRequest(true, Details));
    }

    /// <summary>Wins fights with all monsters nearby, which is enough experience for several levels.</summary>
    private static void WinAll(TestServer server, TestClient client)
    {
        // Index 0 is right on each turn because a beaten monster drops out of the list. The loop
        // ends only because of that.
        while (MapTests.LivingMonsters(client).Count > 0)
            Win(server, client, 0);
    }

    [Fact]
    public void Full_bag_takes_no_loot()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        // Loading the map later would undo the change, which is not saved.
        MapTests.Look(client);
        // Changes the player inside the running server, since the limit of the bag is not set by a
        // request here. The answer about friends is used only because it carries the player's own
        // identifier.
        server.Running.RequestProcessor.Find(client.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId)!.Bag.Size = 1;

        var won = Win(server, client, 0);

        // A lack of room costs the loot but not the experience, and the win itself is accepted.
        Assert.True(won is { BaseExp: > 0, Loot.Count: 0 });
    }

    [Theory]
    [InlineData(60, true)]
    [InlineData(600, false)]
    public void Monster_outstays_its_time_by_the_length_of_a_scene(int secondsLate, bool waits)
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var monster = MapTests.Look(client).MonsterPlacements.MinBy(placement => placement.Entity!.GetRespawnTime())!.Entity!;
        // Moves the clock to the given number of seconds after the monster's time. If it has 300
        // seconds left and should be 60 late, the clock advances by 360.
        server.Clock.Advance(TimeSpan.FromSeconds(monster.GetRespawnTime() - server.Now + secondsLate));

        Assert.Equal(waits, client.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId)).Result);
        server.Clock.Advance(TimeSpan.FromSeconds(20));
        // A fight that was accepted late is also paid, though another 20 seconds have passed.
        // After a refused encounter no fight is open, so the same report earns 0.
        Assert.Equal(waits, client.Ask<CombatEndResponse>(new CombatEndRequest(true, Details)).BaseExp > 0);
        // Refused in both cases, once because the monster has been beaten and once because it is
        // gone.
        Assert.False(client.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId)).Result);
    }

    [Fact]
    public void Fight_must_be_started_and_can_be_won_only_once()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        // A report without an encounter gets an ordinary answer with no experience, not an error.
        Assert.Equal(0, client.Ask<CombatEndResponse>(new CombatEndRequest(true, Details)).BaseExp);
        var monster = MapTests.Look(client).MonsterPlacements[0].Entity!;
        client.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId));
        server.Clock.Advance(TimeSpan.FromSeconds(20));
        // Ending the fight as one with a summoned monster pays nothing and must not use it up,
        // since the proper report on the next line still has to pay.
        Assert.Equal(0, client.Ask<CombatEndSummonedMonsterResponse>(new CombatEndSummonedMonsterRequest(true, Details)).BaseExp);
        Assert.NotEqual(0, client.Ask<CombatEndResponse>(new CombatEndRequest(true, Details)).BaseExp);
        // The first accepted report closes the fight, so repeating it finds none to reward.
        Assert.Equal(0, client.Ask<CombatEndResponse>(new CombatEndRequest(true, Details)).BaseExp);
        Assert.False(client.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId)).Result);
    }

    [Theory]
    [InlineData(2, false, false)]
    [InlineData(3, false, true)]
    [InlineData(0, true, true)]
    public void Win_takes_at_least_three_seconds_except_on_a_developer_server(int seconds, bool developer, bool counts)
    {
        using var server = new TestServer(options => options with { Developer = developer });
        using var client = TestClient.Enter(server);
        var monster = MapTests.Look(client).MonsterPlacements[0].Entity!;
        client.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId));
        server.Clock.Advance(TimeSpan.FromSeconds(seconds));

        Assert.Equal(counts, client.Ask<CombatEndResponse>(new CombatEndRequest(true, Details)).BaseExp > 0);
        // A win that came too early is not recorded either, so the kind of monster has no entry at
        // all.
        Assert.Equal(counts, client.Ask<GetKilledMonstersResponse>(new GetKilledMonstersRequest()).KilledMonsters.ContainsKey(monster.Type));
    }

    [Theory]
    [InlineData(10, 9999, 5, true)]
    [InlineData(40, 9999, 20, false)]
    [InlineData(40, 4, 2, true)]
    [InlineData(40, -7, 0, false)]
    public void Combat_bonuses_are_limited_by_the_duration_of_the_fight(int seconds, int claimedDuration, int feats, bool quick)
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var monster = MapTests.Look(client).MonsterPlacements[0].Entity!;
        client.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId));
        server.Clock.Advance(TimeSpan.FromSeconds(seconds));

        // The first value is the claimed duration. The twelve others are far above what any of
        // these fights allows, so the limit and not the report decides the result.
        var end = client.Ask<CombatEndResponse>(new CombatEndRequest(true, [claimedDuration, .. Enumerable.Repeat(9999, 12)]));

        var worth = TestServer.Data.Fights.ExperienceFor(TestServer.Data.Catalogue.Monsters.Single(row => row.Id == monster.Type).Rarity);
        Assert.Equal((feats * worth.CriticalHit, feats * worth.PerfectParry, quick), (end.ComboExp, end.PerfectParryExp, end.TimeExp > 0));
    }

    [Fact]
    public void Level_rewards_are_granted_at_once_or_claimed_once()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var skills = client.Ask<GetSkillsResponse>(new GetSkillsRequest()).Skills;
        // The sum over all stats is enough, because the check below compares it with the sum of
        // all that the levels add.
        var stats = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).PlayerStats.Values.Sum();
        WinAll(server, client);

        var path = client.Ask<GetPassProgressResponse>(new GetPassProgressRequest(1));
        var reached = path.AchievedSlots[PassConditionType.Experience];
        Assert.True(reached >= 3);
        // Level 1 has nothing to claim, so the open levels run from 2 to the one reached. With 4
        // reached, Range(2, 3) gives 2, 3 and 4.
        Assert.Equal(Enumerable.Range(2, reached - 1), path.ConditionTypeNotAcquiredConsumables[PassConditionType.Experience].Order());
        // Nothing has been claimed yet, so the new skills must have come with the levels
        // themselves.
        Assert.True(client.Ask<GetSkillsResponse>(new GetSkillsRequest()).Skills.Count > skills.Count);
        // Bundles of stats are granted at once, like skills. Those of the levels reached so far
        // are looked up here to compute the expected rise.
        var bundles = TestServer.Data.Catalogue.PassesRewards.Where(row => row.ItemTypeId == (int)ItemTypeIds.StatBundle && row.PassConditionId <= reached);
        // A reward names only its bundle. The amounts are in a second table with one row per stat,
        // so they are added up per bundle and then over the bundles.
        var raised = bundles.Sum(row =>
            TestServer.Data.Catalogue.BasicStatsBundlesConfigurations.Where(stat => stat.BasicStatBundleId == row.ItemId).Sum(stat => stat.Amount));
        Assert.Equal(stats + raised, client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).PlayerStats.Values.Sum());
        var level = path.ConditionTypeNotAcquiredConsumables[PassConditionType.Experience].First();
        // The level's pack is opened, so its contents are granted and not the pack itself.
        var claimed = client.Ask<ClaimPassSlotRewardsResponse>(new ClaimPassSlotRewardsRequest(1, 2, level)).Rewards;
        Assert.True(claimed.Count > 1);
        Assert.DoesNotContain(claimed, reward => reward.ItemTypeId == ItemTypeIds.Pack);
        // The same level is refused the second time, so its rewards cannot be collected twice.
        Assert.False(client.Ask<ClaimPassSlotRewardsResponse>(new ClaimPassSlotRewardsRequest(1, 2, level)).Result);
    }

    [Fact]
    public void Owned_equipment_is_paid_half_its_price()
    {
        const int plainAnswer = 1, price = 200;
        // Replaces matching rewards of level 2 with a sword that a new player already owns. The
        // content is declared before the server and so is disposed after it.
        using var content = new EditedContent().Edit("catalogue/levels.json", json =>
        {
            foreach (var row in json["passes_rewards"]!.AsArray().Where(row => (int)row!["pass_condition_id"]! == 2 && (int)row["item_type_id"]! == 15))
            {
                row!["item_type_id"] = (int)ItemTypeIds.Swords;
                row["item_id"] = plainAnswer;
            }
        });
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);
        // Enough experience to reach level 2, whose rewards are claimed below.
        Assert.True(client.Ask<AddExpResponse>(new AddExpRequest(500)).Result);
        var before = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).SoftCurrency;

        var rewards = client.Ask<ClaimPassSlotRewardsResponse>(new ClaimPassSlotRewardsRequest(1, 2, 2)).Rewards;

        // Single also demands that the gold for the sword and the gold of the level arrive as one
        // sum and not as two rewards.
        var gold = rewards.Single(reward => reward.ItemTypeId == ItemTypeIds.Currencies).Amount;
        // Half of 200 is 100, and with 70 from the level at least 170 must arrive.
        Assert.True(gold >= price / 2 + 70, $"{gold} gold for an owned sword and the gold of the level");
        Assert.Equal(before + gold, client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).SoftCurrency);
    }

    [Fact]
    public void Nest_pays_once_and_a_lure_refills_it()
    {
        const int increasesNestGold = 28;
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var id = MapTests.Look(client).NestPlacements[0].Entity!.InstanceId;
        // A new player's level is too low for nests. The identifier stays valid, and the same nest
        // opens after the levels gained in WinAll.
        Assert.Equal(NestState.NotAllowed, client.Ask<EncounterNestResponse>(new EncounterNestRequest(id)).State);
        Assert.False(client.Ask<EndNestCombatResponse>(Win()).Success);
        WinAll(server, client);
        var player = server.Running.RequestProcessor.Find(client.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId)!;
        // Added directly to the player. The gold announced on encounter and the gold paid after
        // the win must both reflect it, since they are compared below.
        player.Progress.Skills.Add(increasesNestGold);
        var nest = client.Ask<EncounterNestResponse>(new EncounterNestRequest(id));
        Assert.Equal((true, NestState.Default, 3, 0), (nest.Result, nest.State, nest.Monsters.Count, nest.WonNestCombats));

        // Reports only one of the three monsters and comes with no time passed. The refusal leaves
        // the nest fight open for the later reports.
        Assert.False(client.Ask<EndNestCombatResponse>(new EndNestCombatRequest(true, id, detailsFirst: Details)).Success);
        // Three monsters need three seconds each, so 8 seconds are refused and the ninth makes the
        // win count.
        server.Clock.Advance(TimeSpan.FromSeconds(8));
        Assert.False(client.Ask<EndNestCombatResponse>(Win()).Success);
        server.Clock.Advance(TimeSpan.FromSeconds(1));
        var won = client.Ask<EndNestCombatResponse>(Win());
        // The encounter announces gold and experience, and the win must pay just these amounts.
        Assert.Equal((true, nest.Gold, nest.Exp), (won.Success, won.RewardValue, won.NestClearingExp));
        Assert.False(client.Ask<EndNestCombatResponse>(Win()).Success);
        Assert.Equal(NestState.DefaultClear, client.Ask<EncounterNestResponse>(new EncounterNestRequest(id)).State);

        // The trophy for the first nest includes a lure.
        Assert.Contains(client.Notifications, news => news is AchievementReceivedResponse);
        var lure = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).LureMap.Single().Key;
        Assert.Equal(NestState.Lured, client.Ask<UseLureResponse>(new UseLureRequest(id, lure)).State);
        // The lure starts a new fight without another encounter, and its time runs from there. An
        // immediate win is refused, one a minute later accepted.
        Assert.False(client.Ask<EndNestCombatResponse>(Win()).Success);
        server.Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.True(client.Ask<EndNestCombatResponse>(Win()).Success);
        Assert.False(client.Ask<UseLureResponse>(new UseLureRequest(id, 4003)).Result);
        server.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(NestState.Default, client.Ask<EncounterNestResponse>(new EncounterNestRequest(id)).State);

        // Within this test the local function hides the Win of the class. It reports one set of
        // counters for each of the three monsters.
        EndNestCombatRequest Win() => new(true, id, EndNestCombatRequest.NoBomb, Details, Details, Details);
    }

    [Fact]
    public void Cleared_nest_accepts_one_lure_a_day_and_wins_beyond_the_limit_pay_no_bounty()
    {
        const int lure = 4001;
        // Five lures make sure that a refusal is not due to a lack of them. The daily limit of 1
        // makes the second win of a day the first one without a bounty.
        using var content = new EditedContent().StartWith((ItemTypeIds.Lures, lure, 5)).Edit("catalogue/configuration.json", json =>
            json["game_configuration"]!.AsArray().Single(row => (string?)row!["param_name"] == "nestDailyLimit")!["param_value"] = "1");
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);
        WinAll(server, client);
        var id = MapTests.Look(client).NestPlacements[0].Entity!.InstanceId;

        // The nest has not been cleared yet, so there is nothing to refill.
        Assert.False(Lure());
        Assert.True(Clear() is { Success: true, RewardValue: > 0 });
        // Counted only after the first win, because the trophy for it can bring lures of its own.
        var lures = Lures();
        Assert.True(Lure());
        Assert.False(Lure());
        // The accepted lure was used up and the refused one was not.
        Assert.Equal(lures - 1, Lures());
        // Beyond the limit the gold is gone, but the experience for clearing the nest is still
        // paid.
        Assert.True(Clear() is { Success: true, RewardValue: 0, NestClearingExp: > 0 });
        // The nest is clear again, yet the lure of this day has been used. The next day brings
        // back the bounty.
        Assert.False(Lure());
        server.Clock.Advance(TimeSpan.FromDays(1));
        Assert.True(Clear() is { Success: true, RewardValue: > 0 });

        int Lures() => client.Ask<GetInventoryResponse>(new GetInventoryRequest()).LureMap[lure];

        bool Lure() => client.Ask<UseLureResponse>(new UseLureRequest(id, lure)).Result;

        // Clears the nest once and checks that the answer agrees with the player's account. The
        // minute is well above the nine seconds that three monsters need, and the balance is read
        // just before the report so that nothing else enters the difference.
        EndNestCombatResponse Clear()
        {
            client.Ask<EncounterNestResponse>(new EncounterNestRequest(id));
            server.Clock.Advance(TimeSpan.FromMinutes(1));
            var before = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());
            var won = client.Ask<EndNestCombatResponse>(new EndNestCombatRequest(true, id, EndNestCombatRequest.NoBomb, Details, Details, Details));
            var after = client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());
            Assert.Equal(won.RewardValue, after.SoftCurrency - before.SoftCurrency);
            // These parts must together make up the whole gain in experience. A new kind of nest
            // experience has to be added here, or the sum will fall short.
            int[] parts =
            [
                won.EntireRarityMonsterExp, won.EntireFirstTimeSlayedMonstersExp, won.PerfectAttacksExp, won.PerfectParriesExp,
                won.ProperOilUsageExp, won.DurationExp, won.NestClearingExp, won.BoostedExp,
            ];
            Assert.Equal(parts.Sum(), after.Exp - before.Exp);
            return won;
        }
    }

    [Fact]
    public void Nest_that_is_won_after_midnight_is_that_of_the_day_before()
    {
        // Each monster leaves one piece of everything that it can.
        using var content = new EditedContent().Edit("server/fights.json", json =>
        {
            // With a fixed amount of 1 and a chance of 100 the loot no longer depends on luck and
            // can be compared item by item.
            foreach (var drop in json["loot"]!.AsArray())
            {
                drop!["min"] = 1;
                drop["max"] = 1;
                drop["chance"] = 100;
            }
        });
        using var server = content.StartServer();
        using var client = TestClient.Enter(server);
        WinAll(server, client);
        var id = MapTests.Look(client).NestPlacements[0].Entity!.InstanceId;
        var player = server.Running.RequestProcessor.Find(client.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId)!;
        // A full bag would cut the loot, and skills gained with the levels could change the
        // results. Both are set after the map has been loaded, which would otherwise undo them.
        player.Bag.Size = int.MaxValue;
        player.Progress.Skills.Clear();
        // Moves the clock to 30 seconds before midnight, as days begin at multiples of 86,400
        // seconds. At 50,000 seconds into the day it advances by 36,370. The minute added below
        // then ends 30 seconds into the next day.
        server.Clock.Advance(TimeSpan.FromSeconds(86_400 - 30 - server.Now % 86_400));
        var nest = client.Ask<EncounterNestResponse>(new EncounterNestRequest(id));
        var before = Kills();
        server.Clock.Advance(TimeSpan.FromMinutes(1));

        var won = client.Ask<EndNestCombatResponse>(new EndNestCombatRequest(true, id, EndNestCombatRequest.NoBomb, Details, Details, Details));

        Assert.Equal((true, nest.Gold), (won.Success, won.RewardValue));
        Assert.Equal(nest.Monsters.SelectMany(LootOf).Order(), won.Loot.Order());
        // Expands the rise of each count into single monsters, so a nest with two of a kind needs
        // two more kills of it.
        Assert.Equal(nest.Monsters.Order(), Kills().SelectMany(kills => Enumerable.Repeat(kills.Key, kills.Value - before.GetValueOrDefault(kills.Key))).Order());
        Assert.False(client.Ask<EndNestCombatResponse>(
            new EndNestCombatRequest(true, id, EndNestCombatRequest.NoBomb, Details, Details, Details)).Success);
        // Asking again after midnight opens the nest of the new day. It has no wins, so the late
        // one was counted for the day before.
        var next = client.Ask<EncounterNestResponse>(new EncounterNestRequest(id));
        Assert.Equal((NestState.Default, 0), (next.State, next.WonNestCombats));

        IReadOnlyDictionary<int, int> Kills() => client.Ask<GetKilledMonstersResponse>(new GetKilledMonstersRequest()).KilledMonsters;

        // Lists what a monster can leave. The edit changed only amounts and chances, so the
        // identifiers in TestServer.Data still hold. Other drops than ingredients are left out, as
        // the loot in the answer does not list them.
        static IEnumerable<int> LootOf(int id)
        {
            var monster = TestServer.Data.Catalogue.Monsters.Single(row => row.Id == id);
            return TestServer.Data.Fights.LootOf(monster.FamilyId, monster.Rarity)
                .Where(drop => drop.ItemTypeId == ItemTypeIds.Ingredients).Select(drop => drop.ItemId);
        }
    }

    [Fact]
    public void Bombs_are_consumed_when_thrown()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var (bomb, amount) = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).BombMap.First();
        // Preparing one bomb more than the player owns is accepted, so this step neither counts
        // nor takes them.
        Assert.True(client.Ask<PrepareToCombatResponse>(new PrepareToCombatRequest([.. Enumerable.Repeat(bomb, amount + 1)])).Success);
        // One bomb that is not accepted makes the whole preparation fail, although the other is in
        // the bag.
        Assert.False(client.Ask<PrepareToCombatResponse>(new PrepareToCombatRequest([bomb, 1005])).Success);
        Assert.True(client.Ask<ThrowBombResponse>(new ThrowBombRequest(bomb)).Result);
        // Only the throw has taken a bomb, and just one. The default of 0 covers a last bomb whose
        // entry has disappeared.
        Assert.Equal(amount - 1, client.Ask<GetInventoryResponse>(new GetInventoryRequest()).BombMap.GetValueOrDefault(bomb));
    }
}
