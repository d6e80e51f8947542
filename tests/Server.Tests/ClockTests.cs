/*
 * Moves a test server's clock forwards or backwards, with or without a restart, and compares what
 * a player has before and after. Some tests follow single things such as a brew, running effects
 * or kills. Two broader ones first fill a player's state through PlayEverything and then search it
 * as JSON, one for times that lie ahead and one for entries that a wrong date has removed. The
 * tests share no state, since they start a server of their own. Comparisons to the second rely on
 * a clock that moves only when a test moves it.
 */
using System.Globalization;
using System.Text.Json;
using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Tests.Server;

public class ClockTests
{
    /// <summary>
    /// Times in the player's state are Unix seconds or day numbers, and TimesAhead divides by this
    /// to get from one to the other.
    /// </summary>
    private const int SecondsADay = 86_400;

    [Fact]
    public void Skipped_time_is_kept_for_the_next_start()
    {
        using var server = new TestServer();
        // The offset is set on the running server, so it has to be stored to be there again in the
        // instance that the restart brings up.
        server.Running.ClockOffset = TimeSpan.FromHours(48);
        server.Restart();

        Assert.Equal(TimeSpan.FromHours(48), server.Running.ClockOffset);
    }

    [Fact]
    public void Start_with_skipped_time_is_logged()
    {
        using var server = new TestServer();
        // With an empty log before the offset is set, the one line found below must come from the
        // restart, and the ordinary first start must have logged nothing.
        Assert.Empty(server.Log);
        server.Running.ClockOffset = TimeSpan.FromHours(48);
        server.Restart();

        Assert.Contains("48 hours ahead", Assert.Single(server.Log), StringComparison.Ordinal);
    }

    [Fact]
    public void Brew_takes_its_usual_time_once_the_clock_is_set_back()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        server.Running.ClockOffset = TimeSpan.FromHours(48);
        // The brew starts while the server is two days ahead, so the finish time in this response
        // is about 48 hours later than it would be by the right clock.
        var brew = client.Ask<CraftItemResponse>(new CraftItemRequest(1, 1));
        Assert.True(brew.Success);

        server.Running.ClockOffset = TimeSpan.Zero;

        var finish = client.Ask<GetBrewersResponse>(new GetBrewersRequest()).Brewers[1].FinishTimeEpochSec;
        // The finish time must have moved back with the clock. Of the 48 hours, 47 are demanded,
        // which leaves an hour of tolerance; the lower bound rejects a finish time that has
        // slipped into the past.
        Assert.InRange(finish, server.Now, brew.FinishTimeEpochSec - 47 * 3600);
        // Going exactly to the reported finish must be enough to claim the brew.
        server.Clock.Advance(TimeSpan.FromSeconds(finish - server.Now));
        Assert.True(client.Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(1)).Success);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Running_effects_last_while_the_clock_is_wrong_and_after_that(bool restarts)
    {
        using var server = new TestServer();
        // Not a using variable, because the restarts below replace it; the last client is disposed
        // at the end of the test.
        var client = TestClient.Enter(server);
        var before = StartEffects(server, client);
        // The steps add up: the first puts the clock 500 days back, the second returns it to the
        // right time. So the effects are compared once under the wrong clock and once after its
        // correction.
        foreach (var days in (int[])[-500, 500])
        {
            server.Clock.Advance(TimeSpan.FromDays(days));
            // Without a restart the server has to cope with the jump while the connection stays
            // open; with one it has only its stored state to go by.
            if (restarts)
            {
                client.Dispose();
                server.Restart();
                client = TestClient.Enter(server);
                client.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());
            }

            Assert.Equal(before, Effects(server, client));
        }

        client.Dispose();
    }

    [Theory]
    [InlineData(0, 4)]
    [InlineData(4, 0)]
    [InlineData(4, 4)]
    [InlineData(120, 0)]
    [InlineData(0, 120)]
    public void Effects_used_while_the_clock_was_a_day_ahead_run_once(int minutesAhead, int minutesAfter)
    {
        using var server = new TestServer();
        var client = TestClient.Enter(server);
        server.Clock.Advance(TimeSpan.FromDays(1));
        // Holds the seconds that the effects should still have. Play lowers them together with the
        // clock, whereas the jumps by a day leave them as they are.
        var left = StartEffects(server, client);
        Play(minutesAhead);
        server.Clock.Advance(TimeSpan.FromDays(-1));
        // Setting the clock back must cost no time by itself.
        Play(0);
        Play(minutesAfter);

        // They return when the clock shows the time at which they were used.
        client.Dispose();
        // For 4 and 4, the clock is now 8 minutes past the start of the test, and a day less 8
        // minutes takes it to one day past the start, the moment of use. The expected seconds are
        // not lowered for this jump, and effects that had run out must stay away.
        server.Clock.Advance(TimeSpan.FromDays(1) - TimeSpan.FromMinutes(minutesAhead + minutesAfter));
        server.Restart();
        client = TestClient.Enter(server);
        Assert.Equal(left, Effects(server, client));
        client.Dispose();

        void Play(int minutes)
        {
            server.Clock.Advance(TimeSpan.FromMinutes(minutes));
            // After 4 minutes an effect with 600 seconds left must show 360. Those that reach zero
            // are dropped, because the server is expected not to report them any more.
            left = [.. left.Select(seconds => seconds - minutes * 60).Where(seconds => seconds > 0)];
            Assert.Equal(left, Effects(server, client));
        }
    }

    [Fact]
    public void Monsters_stay_killed_or_revealed_after_the_clock_was_wrong()
    {
        using var server = new TestServer();
        long[] monsters;
        using (var client = TestClient.Enter(server))
        {
            // Both monsters are sensed but only the first is killed, so that the two lists can be
            // told apart below.
            monsters = [.. MapTests.Look(client).MonsterPlacements.Take(2).Select(monster => monster.Entity!.InstanceId)];
            Assert.True(client.Ask<UseSensesResponse>(new UseSensesRequest(5001, monsters)).Success);
            FightTests.Win(server, client, 0);
        }

        // As the steps are relative, the second round runs at the right date again, after a start
        // under the wrong one.
        foreach (var days in (int[])[-400, 400])
        {
            server.Clock.Advance(TimeSpan.FromDays(days));
            server.Restart();
            using var client = TestClient.Enter(server);
            // A game asks this when it starts, not when it only connects again, so changes to the
            // state that are tied to it are covered as well.
            client.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());
            Assert.Equal(monsters, client.Ask<GetSensedMonstersResponse>(new GetSensedMonstersRequest()).SensedMonsters);
            Assert.Equal([monsters[0]], client.Ask<GetKilledMonsterInstancesResponse>(new GetKilledMonsterInstancesRequest()).KilledMonsterInstances);
        }
    }

    /// <summary>Some contracts ask for several kills within minutes.</summary>
    [Fact]
    public void Kill_from_before_the_clock_was_ahead_keeps_its_time()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        FightTests.Win(server, client, 0);
        var first = server.Now;
        // The second kill happens 40 days ahead, so when the clock goes back its time is wrong
        // while that of the first is right.
        server.Clock.Advance(TimeSpan.FromDays(40));
        FightTests.Win(server, client, 0);
        server.Clock.Advance(TimeSpan.FromDays(-40));

        // The trophy with the longest progress has the most places, so both kill times fit in.
        var kills = PlayerOf(server, client).Contracts.Trophies.MaxBy(trophy => trophy.Progress.Length)!.Progress;

        // Places without a kill hold 0 and are left out. The later time has to move back with the
        // clock, while the first must not be shifted by 40 days as well.
        Assert.Equal([first, server.Now], kills.Where(time => time > 0));
    }

    /// <summary>Whoever adds another time to a player's state finds it here, if playing sets it.</summary>
    [Fact]
    public void Player_who_played_while_the_clock_was_ahead_does_not_wait_for_that_day()
    {
        // The prologue is kept in, so that its state is searched too. The developer option goes
        // with the requests for experience and gold in PlayEverything.
        using var server = new TestServer(options => options with { SkipsPrologue = false, Developer = true });
        server.Clock.Advance(TimeSpan.FromDays(400));
        PlayEverything(server);
        server.Clock.Advance(TimeSpan.FromDays(-400));
        server.Restart();

        using var client = TestClient.Enter(server);

        Assert.Empty(TimesAhead(server, client));
        Assert.True(client.Ask<DecreaseCraftingTimeResponse>(new DecreaseCraftingTimeRequest(1)).Success, "The brew takes its usual time.");
        var monsters = MapTests.Look(client).MonsterPlacements;
        // One placement may still have its spawn time ahead of the clock; more would mean monsters
        // that wait for the wrong day.
        Assert.InRange(monsters.Count(monster => monster.Entity!.SpawnTime <= server.Now), monsters.Count - 1, monsters.Count);
    }

    /// <summary>Whoever stores something new that a date can delete finds it here, if playing sets it.</summary>
    [Theory]
    [InlineData("1970-01-01")]
    [InlineData("2020-02-29")]
    [InlineData("2027-05-31")]
    [InlineData("2027-07-11")]
    [InlineData("2030-06-01")]
    [InlineData("2099-12-31")]
    public void Start_with_a_wrong_date_deletes_nothing(string wrongDate)
    {
        using var server = new TestServer(options => options with { Developer = true });
        PlayEverything(server);
        // Until the simulated friend has opened their pack.
        server.Clock.Advance(TimeSpan.FromMinutes(1));
        using var last = TestClient.Enter(server);
        var before = StateOf(server, last);
        var date = server.Clock.Now;

        // Only the date is replaced, as the time of day is added back. At 14:30, the case
        // 2099-12-31 gives 14:30 on that day.
        server.Clock.Now = DateTimeOffset.Parse(wrongDate, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal) + date.TimeOfDay;
        // The result is not needed: the point is that a start and the first requests run under the
        // wrong date and may store what they change.
        StateAfterStart(server);
        server.Clock.Now = date;
        var after = StateAfterStart(server);

        var losses = Losses(before, after, "").ToList();
        // The failure lists all losses at once, one per line.
        Assert.True(losses.Count == 0, string.Join('\n', losses));
    }

    /// <summary>
    /// Restarts the server and sends requests that load or refresh the player's state, since
    /// outdated things might be removed by the start or by one of these. The client is needed only
    /// until the state is copied.
    /// </summary>
    private static JsonElement StateAfterStart(TestServer server)
    {
        server.Restart();
        using var client = TestClient.Enter(server);
        client.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());
        client.Ask<SynchronizeEventsResponse>(new SynchronizeEventsRequest());
        MapTests.Look(client);
        client.Ask<GetFriendsNotificationsResponse>(new GetFriendsNotificationsRequest());
        return StateOf(server, client);
    }

    /// <summary>The player's stored parts.</summary>
    private static JsonElement StateOf(TestServer server, TestClient client)
    {
        var player = PlayerOf(server, client);
        // Serializing makes a copy that later play can't change. Only properties of class types
        // are taken; as their values are held as object, the serializer goes by the runtime type
        // of each.
        return JsonSerializer.SerializeToElement(
            typeof(Player).GetProperties().Where(part => part.PropertyType.IsClass).ToDictionary(part => part.Name, part => part.GetValue(player)));
    }

    /// <summary>
    /// What is missing in the later state, and numbers that are smaller there, except times and what counts only for a day or a session.
    /// </summary>
    private static IEnumerable<string> Losses(JsonElement before, JsonElement after, string path)
    {
        // These paths must match in full and are skipped with all that is below them, because the
        // case for them stands first in the switch.
        string[] passing =
        [
            "/Contracts/HandedOut", "/Contracts/Reshuffled", "/Contracts/Removed", "/Contracts/Declined", "/Bag/SoldFor", "/Fights/NestsWon",
            "/Fights/SensesPotion",
        ];
        switch (before.ValueKind)
        {
            case var _ when passing.Contains(path):
                return [];
            case JsonValueKind.Object or JsonValueKind.Array:
                // Entries gives both sides keys that survive a new order: properties go by name,
                // objects in a list by their first value and a number among equals. Two objects
                // that begin with 7 become 7#0 and 7#1. Plain values become #0, #1 and so on, so
                // they are compared by position.
                var left = Entries(after);
                return Entries(before).SelectMany(entry => left.TryGetValue(entry.Key, out var same)
                    ? Losses(entry.Value, same, $"{path}/{entry.Key}")
                    : [$"{path}/{entry.Key} is missing"]);
            // Numbers that are not whole are ignored. A time may change only into another time:
            // one that has become 0 goes on to the next case and is reported.
            case JsonValueKind.Number when !before.TryGetInt64(out var number) || IsTime(number) && IsTime(after.GetInt64()):
                return [];
            case JsonValueKind.Number when after.GetDouble() < before.GetDouble():
            // Growth is no loss, so a number may rise and false may turn into true. Text and a
            // true value must stay as they were.
            case JsonValueKind.True or JsonValueKind.String when after.ToString() != before.ToString():
                return [$"{path} was {before} and is {after}"];
            default:
                return [];
        }

        // From 2025 to 2037, in seconds or days.
        static bool IsTime(long number) => number is > 1_735_689_600 and < 2_145_916_800 or > 20_089 and < 24_837;

        // The first value of an object tells it from most others in its list.
        static Dictionary<string, JsonElement> Entries(JsonElement json) => json.ValueKind switch
        {
            JsonValueKind.Object => json.EnumerateObject().ToDictionary(property => property.Name, property => property.Value),
            JsonValueKind.Array => json.EnumerateArray()
                .GroupBy(item => item.ValueKind == JsonValueKind.Object ? $"{item.EnumerateObject().First().Value}" : "")
                .SelectMany(same => same.Index().Select(item => (Key: $"{same.Key}#{item.Index}", item.Item)))
                .ToDictionary(item => item.Key, item => item.Item),
            _ => [],
        };
    }

    private static int[] StartEffects(TestServer server, TestClient client)
    {
        // PlayerOf returns the object the server itself works with, so the scroll is there for the
        // request below without a purchase.
        PlayerOf(server, client).Bag.Add(ItemTypeIds.SummoningScroll, 2);
        Assert.True(client.Ask<UseItemResponse>(new UseItemRequest((int)ItemTypeIds.Potions, 2001)).Success);
        Assert.True(client.Ask<SummonLocalMonstersResponse>(new SummonLocalMonstersRequest((int)ItemTypeIds.SummoningScroll, 2, 1, 2)).Result);
        var effects = Effects(server, client);
        // Without this check, an effect that never started would be missing before and after, and
        // the comparisons in the tests would still pass.
        Assert.True(effects.Length == 3 && effects.Min() > 0);
        return effects;
    }

    /// <summary>The remaining seconds of the potion, the scroll and its monsters.</summary>
    private static int[] Effects(TestServer server, TestClient client) =>
    [
        .. client.Ask<GetPlayerModifiersResponse>(new GetPlayerModifiersRequest()).Modifiers.Select(effect => effect.ExpireTimestamp - server.Now),
        .. client.Ask<GetSummonedMonstersResponse>(new GetSummonedMonstersRequest()).LocalMonstersEntities
            .Select(summoned => summoned.DespawnTime - server.Now),
    ];

    /// <summary>
    /// Takes one player through many actions that leave a trace in the stored state, so that
    /// searches over the whole state have something to find. The asserted steps stop the test if
    /// the server refuses them, so they can't silently leave their part empty. The order matters:
    /// events are synchronized before walking, gold is added before buying, and the map is read
    /// before its ids are used.
    /// </summary>
    private static void PlayEverything(TestServer server)
    {
        using var client = TestClient.Enter(server);
        Assert.True(client.Ask<SetFactsResponse>(new SetFactsRequest(new Dictionary<int, int> { [3] = 1 })).Result);
        client.Ask<AddExpResponse>(new AddExpRequest(5000));
        client.Ask<AddDailyContractResponse>(new AddDailyContractRequest());
        Assert.True(client.Ask<SynchronizeEventsResponse>(new SynchronizeEventsRequest()).Result);
        // Long enough for the season's walking task claimed next, which the player has to hold
        // before walking for the distance to count.
        client.Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(30_000));
        const int seasonOfWalks = 52;
        Assert.True(client.Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(seasonOfWalks)).Success);
        Assert.True(client.Ask<CraftItemResponse>(new CraftItemRequest(1, 1)).Success);
        Assert.True(client.Ask<UseItemResponse>(new UseItemRequest((int)ItemTypeIds.Potions, 2001)).Success);
        Assert.True(client.Ask<UseItemResponse>(new UseItemRequest((int)ItemTypeIds.Oils, 3001)).Success);
        client.Ask<AddGoldResponse>(new AddGoldRequest(1000));
        const int soldOnce = 28;
        Assert.True(client.Ask<BuyShopBundleResponse>(new BuyShopBundleRequest(soldOnce, 1)).Result);
        Assert.True(client.Ask<SellResourcesInventoryItemsResponse>(new SellResourcesInventoryItemsRequest((int)ItemTypeIds.Ingredients, 20, 1)).Success);

        var map = MapTests.Look(client);
        const int tollHouse = 10;
        var giver = map.QuestNodeInstancePlacements.First(placement => placement.Entity!.QuestNodeId == tollHouse).Entity!;
        // Refused during the prologue, which is a quest as well.
        client.Ask<EndBehaviourGraphResponse>(new EndBGRequest(giver.InstanceId, "Success"));
        Assert.True(client.Ask<GatherHerbResponse>(new GatherHerbRequest(map.HerbPlacements[0].Entity!.InstanceId)).Success);
        // The monster at index 1 is sensed, the one at 0 is beaten and the one at 2 only
        // encountered, so the three traces stay apart.
        Assert.True(client.Ask<UseSensesResponse>(new UseSensesRequest(5001, [map.MonsterPlacements[1].Entity!.InstanceId])).Success);
        Assert.True(client.Ask<SpawnMonsterResponse>(new SpawnMonsterRequest(type: 1, ttl: 3600)).Success);
        Assert.True(client.Ask<PrepareToCombatResponse>(new PrepareToCombatRequest()).Result);
        FightTests.Win(server, client, 0);
        var nest = map.NestPlacements[0].Entity!.InstanceId;
        Assert.True(client.Ask<EncounterNestResponse>(new EncounterNestRequest(nest)).Result);
        var details = new int[13];
        Assert.True(client.Ask<EndNestCombatResponse>(
            new EndNestCombatRequest(true, nest, EndNestCombatRequest.NoBomb, details, details, details)).Success);
        client.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(map.MonsterPlacements[2].Entity!.InstanceId));

        // Invitations are read after an hour has passed. At least one must be there, because
        // friends[0] is used below; Assert.All alone accepts an empty list.
        server.Clock.Advance(TimeSpan.FromHours(1));
        var friends = client.Ask<GetFriendsNotificationsResponse>(new GetFriendsNotificationsRequest()).ReceivedInvites;
        Assert.All(friends, friend => Assert.True(client.Ask<AcceptFriendInvitationResponse>(new AcceptFriendInvitationRequest(friend)).Result));
        var friend = friends[0];
        client.Ask<GetFriendsResponse>(new GetFriendsRequest());
        Assert.True(client.Ask<OpenPackResponse>(new OpenPackRequest(friend)).Result);
        var player = PlayerOf(server, client);
        // Put straight into the bag, so that sending a pack and summoning don't depend on what the
        // earlier steps brought in.
        player.Bag.Add(ItemTypeIds.Pack, 1);
        player.Bag.Add(ItemTypeIds.SummoningScroll, 2);
        Assert.True(client.Ask<SendPackResponse>(new SendPackRequest(1, friend)).Result);
        Assert.True(client.Ask<SummonLocalMonstersResponse>(new SummonLocalMonstersRequest((int)ItemTypeIds.SummoningScroll, 2, 1, 2)).Result);
        // Proves that the search works: seen from 400 days earlier, times set just now must count
        // as ahead. If it found nothing here, an empty result in a test would say nothing.
        Assert.NotEmpty(TimesAhead(server, client, server.Now - 400 * SecondsADay));
    }

    /// <summary>All numbers in the player's state that are a time or a day after tomorrow, except those that block nothing.</summary>
    private static List<string> TimesAhead(TestServer server, TestClient client, int? now = null)
    {
        var player = PlayerOf(server, client);
        // The day of tolerance lets through what ends or renews within the next 24 hours.
        var tomorrow = (now ?? server.Now) + SecondsADay;
        return
        [
            .. from part in typeof(Player).GetProperties()
               where part.PropertyType.IsClass && part.Name != nameof(Player.Bestiary)
               from number in Numbers(JsonSerializer.SerializeToElement(part.GetValue(player)), part.Name)
               where !number.Path.StartsWith("Surroundings.Killed.", StringComparison.Ordinal)
                   && !number.Path.StartsWith("Surroundings.Sensed.", StringComparison.Ordinal)
               where IsAhead(number.Value, tomorrow) || IsAhead(number.Value, tomorrow / SecondsADay)
               select $"{number.Path} = {number.Value}",
        ];

        // The upper limit keeps out large numbers that are no times. With tomorrow at
        // 1,800,000,000 seconds it is 1,890,000,000, about 1,040 days later, so a shift of 400
        // days is still found. For day numbers the same limits are 20,833 and about 21,874.
        static bool IsAhead(long number, long tomorrow) => number > tomorrow && number < tomorrow * 1.05;
    }

    /// <summary>
    /// Items of a list get the path of the list itself, so a filter by path holds for all of them.
    /// Fractions, texts and empty values give nothing.
    /// </summary>
    private static IEnumerable<(string Path, long Value)> Numbers(JsonElement json, string path) => json.ValueKind switch
    {
        JsonValueKind.Object => json.EnumerateObject().SelectMany(property => Numbers(property.Value, $"{path}.{property.Name}")),
        JsonValueKind.Array => json.EnumerateArray().SelectMany(item => Numbers(item, path)),
        JsonValueKind.Number when json.TryGetInt64(out var number) => [(path, number)],
        _ => [],
    };

    /// <summary>
    /// The id comes from an answer to the client, so the tests need not keep it. The player belongs
    /// to the server that is running now: changes to it take effect there, and after a restart it
    /// has to be looked up again.
    /// </summary>
    private static Player PlayerOf(TestServer server, TestClient client) =>
        server.Running.RequestProcessor.Find(client.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId)!;
}
