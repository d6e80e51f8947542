/*
 * Checks the quest rules of the server end to end: a client sends the same requests as a player,
 * and the tests assert on the answers and on what later requests report. A quest runs as a chain
 * in which ending one point with a named exit opens the next, so most tests take a giver from the
 * map with GiverOf, pass its id to End, and feed the returned point back into End. Time matters,
 * because a step ended too soon is refused, and End therefore moves the test clock first. Tests of
 * the prologue start a second server with other options, since the shared one begins with the
 * prologue finished.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Server.Map;

namespace MorvaneWorld.Tests.Server;

public sealed class StoryTests : IDisposable
{
    /// <summary>
    /// These numbers belong to different kinds of id: the first two are quests, TollKeeper is a
    /// monster and Baker a quest node. The node 10 passed to GiverOf is a quest giver and has
    /// nothing to do with TollKeeper, which is also 10.
    /// </summary>
    private const int Prologue = 104, TollHouse = 110, TollKeeper = 10, Baker = 20;

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so quest progress and clock
    /// changes made here do not carry over to the next test.
    /// </summary>
    private readonly TestServer server = new();
    private readonly TestClient client;

    /// <summary>
    /// The client is created here because a field initializer cannot read another instance field.
    /// </summary>
    public StoryTests() => client = TestClient.Enter(server);

    public void Dispose()
    {
        // The client goes first because it was opened on the server and depends on it.
        client.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Quest_continues_step_by_step_and_pays_at_the_end()
    {
        // The facts travel with the request that ends the giver's point, and the server must keep
        // them.
        var step = End(GiverOf(10), facts: new() { [42] = 7 });
        Assert.Equal([TollHouse], Quests(client).ActiveQuestIdList);
        Assert.Equal(7, client.Ask<GetAllFactsResponse>(new GetAllFactsRequest()).Facts[42]);

        S2LatLng end = default;
        // Each pair is the node expected next and the exit used to leave it. Node 12 appears twice
        // because "More" leads back to 12, and only "Enough" goes on to 13.
        foreach (var (node, exit) in new[] { (11, "Success"), (12, "More"), (12, "Enough"), (13, "Success"), (14, "Burnt") })
        {
            var point = Assert.Single(step.QuestNodeInstances);
            // Overwritten in each round, so after the loop it holds the place of node 14, where
            // the quest ends.
            end = StreetPlace.Find(point.PlaceId)!.Value;
            Assert.Equal((node, node == 12 ? PoiDisplayMode.Collecting : PoiDisplayMode.Normal), (point.QuestNodeId, point.DisplayMode));
            step = End(point.InstanceId, exit);
        }

        Assert.True(step is { Exp: > 0, SoftCurrency: > 0 });
        // The next giver may stand on the map or be a point of the player's own in the last
        // response, so both lists are searched.
        var nextGivers = MapTests.Look(client).QuestNodeInstancePlacements.Select(placement => placement.Entity!).Concat(step.QuestNodeInstances)
            .Where(giver => giver.QuestNodeId == Baker);
        // Min throws on an empty sequence, so this also fails if no giver of node 20 is found.
        Assert.InRange(nextGivers.Min(giver => StreetPlace.Find(giver.PlaceId)!.Value.DistanceTo(end)), 10, 50);
        // The test reports no kill itself, so the count of 1 must come from playing the quest's
        // steps.
        Assert.Equal(1, step.BestiaryEntries[TollKeeper]);
        Assert.Equal(1, client.Ask<GetKilledMonstersResponse>(new GetKilledMonstersRequest()).KilledMonsters[TollKeeper]);
        Assert.Equal([Prologue, TollHouse], Quests(client).FinishedQuests.Order());
        // The giver is still on the map, or GiverOf would throw, but a finished quest cannot be
        // started again.
        Assert.False(End(GiverOf(10)).Success);
    }

    [Fact]
    public void Quest_step_cannot_be_completed_before_the_player_can_have_walked_to_it()
    {
        var step = Assert.Single(End(GiverOf(10)).QuestNodeInstances).InstanceId;
        // Sent directly and not through End, so the clock has not moved since the step was opened.
        Assert.False(client.Ask<EndBehaviourGraphResponse>(new EndBGRequest(step, "Success")).Success);
        // The refused attempt must leave the same point active, so that it can be completed later.
        Assert.Equal(step, Assert.Single(Points(client).QuestNodeInstances).InstanceId);
        Assert.True(End(step).Success);
    }

    [Fact]
    public void Monster_of_a_story_fight_is_stored_without_the_reported_kills()
    {
        // A count of 0 is accepted for a known monster, while a count of 5 or an unknown monster
        // is refused.
        Assert.True(client.Ask<IncreaseKilledMonsterCountResponse>(new IncreaseKilledMonsterCountRequest(TollKeeper, 0)).Result);
        Assert.False(client.Ask<IncreaseKilledMonsterCountResponse>(new IncreaseKilledMonsterCountRequest(TollKeeper, 5)).Result);
        Assert.False(client.Ask<IncreaseKilledMonsterCountResponse>(new IncreaseKilledMonsterCountRequest(99_999, 0)).Result);

        // Comparing the whole collection shows that the accepted request left an entry with count
        // 0 and the refused ones left nothing.
        Assert.Equal([new(TollKeeper, 0)], client.Ask<GetKilledMonstersResponse>(new GetKilledMonstersRequest()).KilledMonsters);
    }

    [Fact]
    public void Next_quest_step_has_its_own_place_nearby()
    {
        // Read once, before the quest starts, because both the giver and the monsters are compared
        // with the new step.
        var cell = MapTests.Look(client);
        var giver = cell.QuestNodeInstancePlacements.Single(placement => placement.Entity!.QuestNodeId == 10).Entity!;
        var spot = Assert.Single(End(giver.InstanceId).Locations);

        Assert.InRange(StreetPlace.Find(spot.PlaceId)!.Value.DistanceTo(StreetPlace.Find(giver.PlaceId)!.Value), 59, 151);
        Assert.DoesNotContain(cell.MonsterPlacements, monster => monster.PlaceId == spot.PlaceId);
    }

    [Fact]
    public void Automatic_point_has_a_start_time_that_survives_a_restart()
    {
        var step = End(GiverOf(20));
        // The pattern matches a list of exactly one point, so the loop follows the chain until a
        // step opens several points or none. With none, the Single below fails.
        while (step.QuestNodeInstances is [var next])
            step = End(next.InstanceId);

        var automatic = step.QuestNodeInstances.Single(point => point.DisplayMode == PoiDisplayMode.Auto);
        // End moves the clock before it sends the request, so Now is still the time at which the
        // point was opened.
        Assert.Equal(new(automatic.InstanceId, server.Now + 60), Assert.Single(step.ExpiringQuestNodeInstances));
        server.Restart();
        using var again = TestClient.Enter(server);
        Assert.Equal(step.ExpiringQuestNodeInstances, Points(again).ExpiringQuestNodeInstances);
    }

    [Fact]
    public void Unknown_exit_stores_no_facts_but_a_graph_without_a_point_does()
    {
        // The exit is checked before anything is kept: fact 42 must be missing below, although it
        // was sent.
        Assert.False(End(GiverOf(10), "Sideways", new() { [42] = 7 }).Success);
        // The id -1 matches no point, yet the request succeeds, gives no experience and stores
        // fact 43.
        Assert.True(End(-1, facts: new() { [43] = 7 }) is { Success: true, Exp: 0 });

        var facts = client.Ask<GetAllFactsResponse>(new GetAllFactsRequest()).Facts;
        Assert.Equal((false, true), (facts.ContainsKey(42), facts.ContainsKey(43)));
    }

    [Fact]
    public void Quest_step_can_be_completed_from_far_away_but_not_a_quest_giver()
    {
        // Looked up while the player is still near, so that the later refusal concerns a giver
        // that exists.
        var other = GiverOf(20);
        var step = Assert.Single(End(GiverOf(10)).QuestNodeInstances);

        // Loading only a cell at 10, 10 is what puts the player far away from both points.
        var elsewhere = S2CellId.FromLatLng(S2LatLng.FromDegrees(10, 10)).ParentForLevel(MapTile.Level);
        client.Ask<LoadCellsResponse>(new LoadCellsRequest([elsewhere.Id]));

        Assert.True(End(step.InstanceId).Success);
        Assert.False(End(other).Success);
    }

    [Fact]
    public void New_player_can_start_no_other_quest_during_the_prologue()
    {
        using var fresh = new TestServer(options => options with { SkipsPrologue = false });
        using var newcomer = TestClient.Enter(fresh);
        var points = Points(newcomer).QuestNodeInstances;
        // The order is part of the check, because the hidden point is taken by its index below.
        Assert.Equal([(1, PoiDisplayMode.Auto), (231, PoiDisplayMode.Hidden)], points.Select(point => (point.QuestNodeId, point.DisplayMode)));
        Assert.True(Quests(newcomer) is { TrackedQuestId: Prologue, ActiveQuestIdList: [Prologue] });
        Assert.Empty(newcomer.Ask<GetAllFactsResponse>(new GetAllFactsRequest()).Facts);
        // The giver can be seen on the map during the prologue, but ending its point is refused.
        Assert.False(newcomer.Ask<EndBehaviourGraphResponse>(new EndBGRequest(GiverOf(10, newcomer), "Success")).Success);

        // The hidden point 231 can be ended at once, with no clock change, and opens nothing new.
        // The second try fails because the point is used up.
        var forcedEnd = new EndBGRequest(points[1].InstanceId, "Success");
        Assert.True(newcomer.Ask<EndBehaviourGraphResponse>(forcedEnd) is { Success: true, QuestNodeInstances.Count: 0 });
        Assert.False(newcomer.Ask<EndBehaviourGraphResponse>(forcedEnd).Success);
    }

    [Fact]
    public void Prologue_ends_at_the_next_start_if_the_tutorial_fact_is_set()
    {
        using var fresh = new TestServer(options => options with { SkipsPrologue = false });
        using var player = TestClient.Enter(fresh);
        player.Ask<SetFactsResponse>(new SetFactsRequest(new Dictionary<int, int> { [3] = 1 }));
        // This request stands for the next start, so the fact has to be set before it.
        player.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());

        Assert.Equal([Prologue], Quests(player).FinishedQuests);
        Assert.Empty(Points(player).QuestNodeInstances);
    }

    [Theory]
    [InlineData(50.06, 19.94)]
    [InlineData(50.09, 19.99)]
    [InlineData(48.21, 16.37)]
    [InlineData(47.37, 8.54)]
    [InlineData(53.55, 10.00)]
    public void Prologue_ends_in_sight_of_the_person_who_gives_the_next_quest(double latitude, double longitude)
    {
        const int notice = 10, tutorialFinished = 3;
        using var fresh = new TestServer(options => options with { SkipsPrologue = false });
        using var newcomer = TestClient.Enter(fresh);
        var cells = new List<S2CellId> { S2CellId.FromLatLng(S2LatLng.FromDegrees(latitude, longitude)).ParentForLevel(MapTile.Level) };
        // The neighbours are appended to the list, which keeps the cell itself at index 0. They
        // are needed because the nearest giver may stand across a cell border.
        cells[0].GetAllNeighbors(MapTile.Level, cells);
        var map = newcomer.Ask<GetLocationsByCellResponse>(new GetLocationsByCellRequest([.. cells.Select(cell => cell.Id)]));

        // The inner call runs first: node 1 is ended, its response supplies node 2, and the
        // response to that supplies node 3, whose place is where the prologue ends.
        var end = StreetPlace.Find(Finish(2, Finish(1, Points(newcomer).QuestNodeInstances, "Success"), "Success")
            .Single(point => point.QuestNodeId == 3).PlaceId)!.Value;
        // May be empty, in which case a giver on the map has to be near enough and the loop below
        // does nothing.
        var own = Finish(3, Points(newcomer).QuestNodeInstances, "Truth").Where(point => point.QuestNodeId == notice).ToList();

        var givers = map.QuestNodeInstancePlacements.Where(placement => placement.Entity!.QuestNodeId == notice)
            .Select(placement => placement.PlaceId).Concat(own.Select(point => point.PlaceId));
        Assert.InRange(givers.Min(place => StreetPlace.Find(place)!.Value.DistanceTo(end)), 10, 50);
        // She begins the quest like anybody else, and is gone afterwards.
        foreach (var giver in own)
            Assert.DoesNotContain(Finish(notice, [giver], "Success"), point => point.QuestNodeId == notice);

        // Does the work of End for the second server, whose clock and client End does not use. It
        // also asserts success, so a broken chain fails at the step that caused it.
        IReadOnlyList<QuestNodeInstance> Finish(int node, IReadOnlyList<QuestNodeInstance> points, string exit)
        {
            fresh.Clock.Advance(TimeSpan.FromSeconds(10));
            var instance = points.Single(point => point.QuestNodeId == node).InstanceId;
            // The last step of the prologue also reports fact 3, as the exit "Truth" alone does
            // not carry it.
            var facts = exit == "Truth" ? new Dictionary<int, int> { [tutorialFinished] = 1 } : null;
            var response = newcomer.Ask<EndBehaviourGraphResponse>(new EndBGRequest(instance, exit, facts));
            Assert.True(response.Success);
            return response.QuestNodeInstances;
        }
    }

    [Fact]
    public void Player_without_a_quest_meets_the_next_quest_giver_wherever_they_are()
    {
        // The quest giver nearest to the third position is close, but the way there is long. The one at the last position is not shown,
        // because the same person stands in the neighbouring cell.
        foreach (var (latitude, longitude) in new[] { (50.06, 19.94), (50.09, 19.99), (50.0913, 19.9933), (47.536947, -65.988928) })
        {
            var here = S2LatLng.FromDegrees(latitude, longitude);
            var cells = new List<S2CellId>();
            var cell = S2CellId.FromLatLng(here).ParentForLevel(MapTile.Level);
            cell.GetAllNeighbors(MapTile.Level, cells);
            // Here the list started empty and holds only neighbours, so the cell itself is added.
            client.Ask<LoadCellsResponse>(new LoadCellsRequest([.. cells.Select(near => near.Id), cell.Id]));
            // The second request finds the giver in sight, and does not move them.
            for (var i = 0; i < 2; i++)
            {
                server.Clock.Advance(TimeSpan.FromMinutes(1));
                // The weather request carries the player's position, and the server uses it to
                // look for a giver nearby.
                client.Ask<GetWeatherResponse>(new GetWeatherRequest((float)here.LatDegrees, (float)here.LngDegrees));
            }

            // The client is kept for all four positions, so a single point also means that the
            // giver from the previous position is gone.
            var giver = Assert.Single(Points(client).QuestNodeInstances);
            Assert.Equal(10, giver.QuestNodeId);
            Assert.InRange(StreetPlace.Find(giver.PlaceId)!.Value.DistanceTo(here), 10, 50);
        }

        var step = End(Assert.Single(Points(client).QuestNodeInstances).InstanceId);
        // The position jumps to the first one while a quest is active. The open step must stay the
        // only point, with no giver added.
        client.Ask<GetWeatherResponse>(new GetWeatherRequest(50.06f, 19.94f));
        Assert.Equal(Assert.Single(step.QuestNodeInstances).InstanceId, Assert.Single(Points(client).QuestNodeInstances).InstanceId);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Reward_of_a_quest_includes_half_the_price_of_a_sword_that_is_owned_already(bool isOwned)
    {
        const int lastStep = 3, exit = 5, sword = 2;
        using var bench = new RuleBench();
        var player = bench.Player;
        // Removed first so that both cases start from a known state, whatever the bench gives the
        // player.
        player.Gear.Swords.Remove(sword);
        if (isOwned)
            player.Gear.Swords.Add(sword);
        var cell = S2CellId.FromLatLng(S2LatLng.FromDegrees(50.06, 19.94)).ParentForLevel(MapTile.Level);
        var instance = new InstanceId(PlaceUse.Quest, cell, Place: 63, lastStep).ToNumber();
        // The step is put straight into the journal, so the quest need not be played up to its
        // last node. The id must be built from the same node as the point.
        player.Journal.Points = [new(instance, lastStep, "", 50.06f, 19.94f, [])];
        var before = (player.Wallet.Soft, player.Progress.Experience, player.Bag.Count(ItemTypeIds.SummoningScroll, 1));

        // The request names an exit by its text, so the name is looked up from the id that the
        // reward rows use.
        var output = TestServer.Data.Catalogue.QuestNodeOutputs.Single(row => row.Id == exit);
        Assert.True(bench.Do<EndBehaviourGraphResponse>(new EndBGRequest(instance, output.Name)).Success);

        var rewards = TestServer.Data.Quests.Rewards.Where(row => row.QuestNodeOutputId == exit).ToList();
        var gold = rewards.Single(row => row.ItemTypeId == ItemTypeIds.Currencies).Amount;
        var price = TestServer.Data.Catalogue.ShopSwords.Single(row => row.ItemId == sword).Price;
        // With a price of 500, an owner receives the gold plus 250 and anybody else only the gold.
        // Experience, one scroll and having the sword at the end are the same in both cases.
        Assert.Equal(
            (before.Soft + gold + (isOwned ? price / 2 : 0), before.Experience + rewards.Sum(row => row.Experience), before.Item3 + 1, true),
            (player.Wallet.Soft, player.Progress.Experience, player.Bag.Count(ItemTypeIds.SummoningScroll, 1), player.Gear.Swords.Contains(sword)));
    }

    /// <summary>The server may have dropped the cells around a player who stands still, so it does not matter which are loaded.</summary>
    [Fact]
    public void Quest_givers_are_looked_for_only_around_the_player()
    {
        client.Ask<LoadCellsResponse>(new LoadCellsRequest([S2CellId.FromLatLng(S2LatLng.FromDegrees(50.06, 19.94)).ParentForLevel(MapTile.Level).Id]));

        // The reported position lies far from the loaded cell, so its giver must not be offered.
        // Moving the position there below makes one appear.
        client.Ask<GetWeatherResponse>(new GetWeatherRequest(48.21f, 16.37f));
        Assert.Empty(Points(client).QuestNodeInstances);

        client.Ask<GetWeatherResponse>(new GetWeatherRequest(50.06f, 19.94f));
        Assert.Single(Points(client).QuestNodeInstances);
    }

    private static GetFinishedSeasonQuestsResponse Quests(TestClient player) =>
        player.Ask<GetFinishedSeasonQuestsResponse>(new GetFinishedSeasonQuestsRequest());

    private static GetActiveQuestNodeInstancesResponse Points(TestClient player) =>
        player.Ask<GetActiveQuestNodeInstancesResponse>(new GetActiveQuestNodeInstancesRequest());

    /// <summary>Completes a step, after the time for the way to it.</summary>
    private EndBehaviourGraphResponse End(long instance, string exit = "Success", Dictionary<int, int>? facts = null)
    {
        // Ten seconds is enough for the steps in these tests; without the wait a new step is
        // refused.
        server.Clock.Advance(TimeSpan.FromSeconds(10));
        return client.Ask<EndBehaviourGraphResponse>(new EndBGRequest(instance, exit, facts));
    }

    /// <summary>
    /// Single throws if the map shows no giver of the node or more than one, so a wrong map fails
    /// here and not in a later assertion.
    /// </summary>
    private long GiverOf(int node, TestClient? player = null) =>
        MapTests.Look(player ?? client).QuestNodeInstancePlacements.Single(placement => placement.Entity!.QuestNodeId == node).Entity!.InstanceId;
}
