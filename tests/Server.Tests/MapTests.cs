/*
 * Checks what the map gives a player: cells with monsters, herbs and nests, summoned monsters,
 * weather, and the distance walked. Content has spawn and respawn times, so tests move the
 * server's clock by hand and look again. Look asks for the one shared cell and thereby also tells
 * the server where the player is, which gathering depends on. Tests of stored state restart the
 * server in between, and those that need to set a player's state directly use a RuleBench.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Server.Map;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Tests.Server;

public class MapTests
{
    [Fact]
    public void Walked_distance_is_limited_by_the_time()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        int Walk(int metres) => client.Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(metres)).Param;

        // A new player may claim a few kilometres at once, but no more. The answer is the total so
        // far, so the second claim, made at the same moment, must add next to nothing.
        var afterCheating = Walk(1_000_000);
        Assert.InRange(afterCheating, 5000, 10_000);
        Assert.InRange(Walk(1_000_000) - afterCheating, 0, 100);

        server.Clock.Advance(TimeSpan.FromSeconds(10));
        // Arguments are evaluated from left to right, so Walk(0) reads the total before Walk(160)
        // adds to it. 160 metres in 10 seconds are 16 metres per second, which is still credited
        // in full.
        Assert.Equal(Walk(0) + 160, Walk(160));
    }

    [Fact]
    public void Senses_potion_that_would_reveal_nothing_is_kept()
    {
        using var bench = new RuleBench();
        bench.Player.Bag.Add(ItemTypeIds.SensesPotions, 5001);
        var before = bench.Player.Bag.Count(ItemTypeIds.SensesPotions, 5001);

        // The request names no monsters, so there is nothing to reveal. It must be refused before
        // the potion is taken.
        Assert.False(bench.Do<UseSensesResponse>(new UseSensesRequest(5001)).Success);
        Assert.Equal(before, bench.Player.Bag.Count(ItemTypeIds.SensesPotions, 5001));
    }

    [Fact]
    public void Revealed_monsters_do_not_pile_up()
    {
        using var bench = new RuleBench();
        bench.Player.Bag.Add(ItemTypeIds.SensesPotions, 5001);
        var monster = bench.Do<GetLocationsByCellResponse>(new GetLocationsByCellRequest([Cell.Id])).MonsterPlacements[0].Entity!.InstanceId;
        // Fills the list with far more entries than should remain. Their times all lie in the
        // future, so dropping only what is past would not shorten it.
        for (var id = 1; id <= 10_000; id++)
            bench.Player.Surroundings.Sensed[id] = bench.Now + id;

        Assert.True(bench.Do<UseSensesResponse>(new UseSensesRequest(5001, [monster])).Success);

        Assert.InRange(bench.Player.Surroundings.Sensed.Count, 200, 1000);
        // The newest entries must survive the trimming: the last one filled in and the monster
        // just revealed, in the order they were added.
        Assert.Equal([10_000, monster], bench.Player.Surroundings.Sensed.Keys.TakeLast(2));
    }

    [Fact]
    public void Cell_has_content_that_is_the_same_after_a_restart()
    {
        using var server = new TestServer();
        var first = Look(server, out _);
        server.Restart();
        var second = Look(server, out _);

        Assert.True(first.Success);
        var places = Assert.Single(first.LocationMap.Values);
        Assert.InRange(places.Count, 36, 46);
        Assert.InRange(first.MonsterPlacements.Count, 20, 40);
        Assert.NotEmpty(first.HerbPlacements);
        Assert.NotEmpty(first.QuestNodeInstancePlacements);
        Assert.Single(first.NestPlacements);
        // Monsters leave after one second at the earliest and six hours at the latest, counted
        // from now.
        Assert.All(first.MonsterPlacements, placement => Assert.InRange(placement.Entity!.GetRespawnTime() - server.Now, 1, 6 * 3600));
        // Comparing the printed answers covers ids, places and times together, so the content must
        // not depend on when the server was started.
        Assert.Equal(first.ToString(), second.ToString());
    }

    [Fact]
    public void Monsters_arrive_gradually_around_a_player_who_goes_on_with_the_prologue_hours_later()
    {
        using var server = new TestServer(options => options with { SkipsPrologue = false });
        using var client = TestClient.Enter(server);
        // The pause lies between entering and asking for the initial data. The gradual arrival
        // must count from the player's return and not from their first visit.
        server.Clock.Advance(TimeSpan.FromHours(4));
        client.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());
        var monsters = Look(client).MonsterPlacements.Select(placement => placement.Entity!).ToList();

        // About a third of the monsters may be there at first and no more than that range nine
        // minutes later. The share then rises until all have arrived after half an hour.
        Assert.InRange(PresentShareAfter(minutes: 0), 0.1f, 0.45f);
        Assert.InRange(PresentShareAfter(minutes: 9), 0.1f, 0.45f);
        Assert.InRange(PresentShareAfter(minutes: 20), 0.5f, 0.95f);
        Assert.Equal(1, PresentShareAfter(minutes: 30));

        float PresentShareAfter(int minutes)
        {
            // The clock stays where it is; the share is worked out from the times in the one
            // answer. Monsters gone by then are left out. If 30 remain and 9 have spawned, the
            // share is 9 / 30 = 0.3. The cast keeps this from being an integer division.
            var time = server.Now + minutes * 60;
            var unexpired = monsters.Where(monster => monster.GetRespawnTime() > time).ToList();
            return unexpired.Count(monster => monster.SpawnTime <= time) / (float)unexpired.Count;
        }
    }

    [Fact]
    public void Expired_monster_is_replaced_by_another()
    {
        using var server = new TestServer();
        var before = Look(server, out var client).MonsterPlacements.MinBy(placement => placement.Entity!.GetRespawnTime())!;
        // Stops exactly at the respawn time, when the old monster must already have given way to
        // the next.
        server.Clock.Advance(TimeSpan.FromSeconds(before.Entity!.GetRespawnTime() - server.Now));

        var after = client.Ask<GetMonsterInstancesResponse>(new GetMonsterInstancesRequest([before.PlaceId]));

        var next = Assert.Single(after.MonsterInstanceList);
        Assert.Equal((true, before.PlaceId), (after.Success, next.PlaceId));
        Assert.NotEqual(before.Entity.InstanceId, next.Entity!.InstanceId);
        // The successor spawns in the very second the other leaves, so the place is neither empty
        // nor taken twice.
        Assert.Equal(before.Entity.GetRespawnTime(), next.Entity.SpawnTime);
    }

    [Fact]
    public void Most_monsters_remain_at_a_shift_change()
    {
        using var server = new TestServer();
        // Moves to 30 seconds before noon UTC of the next day. At 08:00, for example, that is
        // 57,600 seconds to midnight plus 43,200 less 30, or 100,770.
        server.Clock.Advance(TimeSpan.FromSeconds(86_400 - server.Now % 86_400 + 12 * 3600 - 30));

        var monsters = Look(server, out _).MonsterPlacements;

        // Looks 60 seconds ahead and so past noon. At least three quarters must stay, which for 30
        // monsters is 22 after rounding down, or the map would change all at once before the
        // player's eyes.
        Assert.InRange(monsters.Count(placement => placement.Entity!.GetRespawnTime() > server.Now + 60), monsters.Count * 3 / 4, monsters.Count);
    }

    [Fact]
    public void Last_known_cell_survives_a_restart_and_a_refused_request()
    {
        using var server = new TestServer();
        var herb = Look(server, out _).HerbPlacements[0].Entity!.InstanceId;
        server.Restart();
        using var client = TestClient.Enter(server);

        // After the restart this client has not asked for any cell, so the server can only go by
        // the one it stored. A request refused for an unknown herb must not lose it before the
        // next request needs it.
        Assert.False(client.Ask<GatherHerbResponse>(new GatherHerbRequest(-1)).Success);
        Assert.True(client.Ask<GatherHerbResponse>(new GatherHerbRequest(herb)).Success);
    }

    [Fact]
    public void Cell_of_the_player_is_inferred_from_the_requested_cells()
    {
        var whereabouts = new Whereabouts();
        whereabouts.InferFromNewCells(Block(Cell));
        Assert.Equal(Cell, whereabouts.Cell);

        foreach (var next in Block(Cell).SkipLast(1))
        {
            // Goes back to the middle before each step, so that the eight directions are tested
            // independently.
            whereabouts.MoveTo(Cell);
            // Passes only the cells that were not in the block around the old position: three for
            // a step to the side, five for a diagonal one. The new middle is not among them,
            // because it was a neighbour before, so it has to be worked out.
            whereabouts.InferFromNewCells([.. Block(next).Except(Block(Cell))]);
            Assert.Equal(next, whereabouts.Cell);
        }

        static List<S2CellId> Block(S2CellId middle)
        {
            var cells = new List<S2CellId>();
            middle.GetAllNeighbors(14, cells);
            // The middle comes last, which lets the loop above leave it out with SkipLast(1).
            return [.. cells, middle];
        }
    }

    /// <summary>The bonus is the chance to gather twice as much, so it shows in the sum.</summary>
    [Fact]
    public void Active_effect_increases_what_herbs_yield()
    {
        const int halfAgainAsMuch = 302;
        int[] sums = [Gathered(0), Gathered(halfAgainAsMuch)];

        // The sums depend on chance, so the test asks for a fifth more and not the full bonus: 100
        // without the effect require more than 120 with it.
        Assert.True(sums[1] > sums[0] * 1.2, $"{sums[0]} without the effect and {sums[1]} with it");

        static int Gathered(int modifier)
        {
            const int days = 10;
            using var bench = new RuleBench();
            bench.Player.Gear.Modifiers = [new(modifier, start: 0, end: 0, ItemTypeIds.Consumables, 0)];
            // Makes room for ten days of herbs, as a full bag would otherwise distort the sums.
            bench.Player.Bag.Size = 10_000;
            var herbs = bench.Do<GetLocationsByCellResponse>(new GetLocationsByCellRequest([Cell.Id])).HerbPlacements;
            var sum = 0;
            for (var day = 0; day < days; day++)
            {
                sum += herbs.Sum(herb => bench.Do<GatherHerbResponse>(new GatherHerbRequest(herb.Entity!.InstanceId)).Loot.Count);
                // A day is enough for the herbs to grow again, so each round gathers them all once
                // more.
                bench.Clock.Advance(TimeSpan.FromDays(1));
            }

            // The upper bound assumes the highest yield of each herb on each day. The effect can
            // at most double a yield, hence twice that bound with it.
            var most = days * herbs.Sum(herb => TestServer.Data.Herbs.Yields.Where(row => row.HerbId == herb.Entity!.Type).Sum(row => row.Max));
            Assert.InRange(sum, 1, modifier == 0 ? most : most * 2);
            return sum;
        }
    }

    [Fact]
    public void Herb_is_gathered_once_and_respawns()
    {
        using var server = new TestServer();
        var herb = Look(server, out var client).HerbPlacements[0].Entity!;
        var before = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).IngredientMap;

        var first = client.Ask<GatherHerbResponse>(new GatherHerbRequest(herb.InstanceId));
        var second = client.Ask<GatherHerbResponse>(new GatherHerbRequest(herb.InstanceId));

        Assert.True(first.Success && first.Loot.Count > 0);
        // The second attempt fails but still names the same respawn time, so a repeated request
        // does not put it off.
        Assert.Equal((false, first.RespawnTime), (second.Success, second.RespawnTime));
        var bag = client.Ask<GetInventoryResponse>(new GetInventoryRequest()).IngredientMap;
        // Loot lists an id once for each item. If it is 7, 7, 9, the bag must hold two more of 7
        // and one more of 9 than before.
        Assert.All(first.Loot.CountBy(id => id), loot => Assert.Equal(before.GetValueOrDefault(loot.Key) + loot.Value, bag[loot.Key]));
        server.Clock.Advance(TimeSpan.FromSeconds(first.RespawnTime - server.Now));
        Assert.True(client.Ask<GatherHerbResponse>(new GatherHerbRequest(herb.InstanceId)).Success);
    }

    [Fact]
    public void Scroll_summons_monsters_for_a_limited_time()
    {
        using var server = new TestServer(options => options with { SkipsPrologue = false });
        using var client = TestClient.Enter(server);
        // The player does not have this scroll, and the request must summon nothing.
        Assert.False(client.Ask<SummonLocalMonstersResponse>(new SummonLocalMonstersRequest((int)ItemTypeIds.SummoningScroll, 4, 1, 2)).Result);

        // The end of the prologue rewards a scroll.
        EndPrologue(client);
        var answer = client.Ask<SummonLocalMonstersResponse>(new SummonLocalMonstersRequest((int)ItemTypeIds.SummoningScroll, 1, 1, 2));

        var summoning = Assert.Single(answer.LocalMonstersEntities);
        // The request takes longitude before latitude, and the summoning must keep 1 and 2 in that
        // order.
        Assert.Equal((1, 2, server.Now), (summoning.Longitude, summoning.Latitude, summoning.StartTime));
        var monster = summoning.SummonedMonsterEntities[0];
        Assert.True(monster.Alive);
        Assert.True(client.Ask<EncounterSummonedMonsterResponse>(new EncounterSummonedMonsterRequest(monster.InstanceId)).Result);
        server.Clock.Advance(TimeSpan.FromSeconds(20));
        client.Ask<CombatEndSummonedMonsterResponse>(new CombatEndSummonedMonsterRequest(true, new int[13]));
        // The monster was defeated, so it cannot be met again even though its summoning has not
        // yet run out.
        Assert.False(client.Ask<EncounterSummonedMonsterResponse>(new EncounterSummonedMonsterRequest(monster.InstanceId)).Result);
        server.Clock.Advance(TimeSpan.FromHours(1));
        Assert.Empty(client.Ask<GetSummonedMonstersResponse>(new GetSummonedMonstersRequest()).LocalMonstersEntities);
    }

    [Fact]
    public void Player_gathers_the_herb_that_appears_beside_them_after_the_prologue()
    {
        using var server = new TestServer(options => options with { SkipsPrologue = false });
        var before = Look(server, out var client).HerbPlacements;
        EndPrologue(client);
        // Using the scroll at the centre of the cell fixes the point from which the distance to
        // the herb is measured below.
        client.Ask<SummonLocalMonstersResponse>(new SummonLocalMonstersRequest((int)ItemTypeIds.SummoningScroll, 1, WireDegrees.FromDegrees(Cell.Centre.LngDegrees), WireDegrees.FromDegrees(Cell.Centre.LatDegrees)));
        // The extra herb belongs to this player and is not part of the cell's common content, so
        // it has to survive a restart.
        server.Restart();

        var after = Look(server, out client);

        // The new herb is the one whose id was not there before the prologue ended.
        var herb = Assert.Single(after.HerbPlacements, herb => before.All(other => other.Entity!.InstanceId != herb.Entity!.InstanceId));
        var place = after.LocationMap.Values.Single().Single(place => place.PlaceId == herb.PlaceId);
        Assert.InRange(S2LatLng.FromDegrees(place.Latitude, place.Longitude).DistanceTo(Cell.Centre), 5, 50);
        Assert.True(client.Ask<GatherHerbResponse>(new GatherHerbRequest(herb.Entity!.InstanceId)).Success);
        // An id that differs by one must not pass for the herb beside the player.
        Assert.False(client.Ask<GatherHerbResponse>(new GatherHerbRequest(herb.Entity.InstanceId + 1)).Success);
        // Once gathered, the place shows a herb that spawns only later, so it cannot be gathered
        // twice.
        Assert.True(Look(client).HerbPlacements.Single(again => again.PlaceId == herb.PlaceId).Entity!.SpawnTime > server.Now);
    }

    [Fact]
    public void Weather_is_the_same_on_both_sides_of_a_start_place()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        for (var i = 0; i < 12; i++)
        {
            // The two points lie 0.002 degrees apart, about 160 metres at this latitude, on either
            // side of longitude -15. The requests run when the next line enumerates them, hence
            // before the clock moves on.
            var sides = new[] { -15.001f, -14.999f }.Select(longitude => client.Ask<GetWeatherResponse>(new GetWeatherRequest(44.03f, longitude)).Code);
            Assert.Single(sides.Distinct());
            server.Clock.Advance(TimeSpan.FromHours(2));
        }
    }

    [Fact]
    public void Game_hears_of_new_weather_without_asking_for_it()
    {
        using var server = new TestServer();
        var client = TestClient.Enter(server);
        client.Ask<PingResponse>(new PingRequest());
        server.Running.Weather = WeatherCode.Clear;
        client.Ask<GetWeatherResponse>(new GetWeatherRequest(50.06f, 19.94f));
        server.Running.Weather = WeatherCode.Snow;
        for (var i = 0; i < 3; i++)
            client.Ask<PingResponse>(new PingRequest());
        // Three pings bring one notification, so new weather is announced once and not with each
        // answer. The ping before the first request for weather must not have brought one either.
        Assert.Equal(WeatherCode.Snow, Assert.IsType<GetWeatherResponse>(Assert.Single(client.Notifications)).Code);

        client.Dispose();
        server.Running.Weather = WeatherCode.Rain;
        using var again = TestClient.Enter(server);
        // In this session the game never asks for weather. Loading a cell must be enough for the
        // server to know which place's weather to announce.
        again.Ask<LoadCellsResponse>(new LoadCellsRequest([Cell.Id]));
        for (var i = 0; i < 3; i++)
            again.Ask<PingResponse>(new PingRequest());
        Assert.Equal(WeatherCode.Rain, Assert.Single(again.Notifications.OfType<GetWeatherResponse>()).Code);
    }

    [Fact]
    public void Only_objects_in_sight_can_be_used()
    {
        using var server = new TestServer();
        var herb = Look(server, out var client).HerbPlacements[0].Entity!.InstanceId;
        // A refused request of another kind must not make the server forget what is in sight.
        client.Ask<EquipSwordResponse>(new EquipSwordRequest(999));
        Assert.True(client.Ask<GatherHerbResponse>(new GatherHerbRequest(herb)).Success);
        // Lets the herb grow again, so that the refusal below can only come from the distance.
        server.Clock.Advance(TimeSpan.FromDays(1));
        // The cell loaded here is more than 200 kilometres away, and loading it takes the herb's
        // cell out of sight.
        client.Ask<LoadCellsResponse>(new LoadCellsRequest([S2CellId.FromLatLng(S2LatLng.FromDegrees(52, 21)).ParentForLevel(14).Id]));
        Assert.False(client.Ask<GatherHerbResponse>(new GatherHerbRequest(herb)).Success);
    }

    /// <summary>
    /// Neither number is a valid S2 cell id, and they are the two ends of the range.
    /// </summary>
    [Theory]
    [InlineData(0UL)]
    [InlineData(ulong.MaxValue)]
    public void Invalid_cell_is_refused(ulong cell)
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        Assert.False(client.Ask<GetLocationsByCellResponse>(new GetLocationsByCellRequest([cell])).Success);
    }

    /// <summary>
    /// Steps of 650 metres roughly match the width of a level 14 cell. A diagonal neighbour is
    /// answered, but a cell five steps or 3,250 metres away is too far from the other to be seen
    /// with it.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(-1, 1, true)]
    [InlineData(5, 0, false)]
    [InlineData(80, 0, false)]
    public void Cells_that_no_player_sees_together_are_refused(int east, int north, bool isAnswered)
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var other = new TangentPlane(Cell.Centre).ToLatLng(east * 650, north * 650);

        var answer = client.Ask<GetLocationsByCellResponse>(
            new GetLocationsByCellRequest([S2CellId.FromLatLng(other).ParentForLevel(14).Id, Cell.Id]));

        Assert.Equal(isAnswered, answer.Success);
    }

    [Fact]
    public void Monsters_can_be_fought_in_years_before_2020()
    {
        using var server = new TestServer();
        foreach (var year in (int[])[2001, 2019])
        {
            server.Clock.Now = new DateTimeOffset(year, 6, 1, 9, 0, 0, TimeSpan.Zero);
            // A device name for each year makes a new player, so nothing carries over from the
            // year before.
            using var client = TestClient.Enter(server, $"device of {year}");
            Assert.NotEqual(0, FightTests.Win(server, client, 3).BaseExp);
        }
    }

    internal static GetLocationsByCellResponse Look(TestClient client) =>
        client.Ask<GetLocationsByCellResponse>(new GetLocationsByCellRequest([Cell.Id]));

    /// <summary>The monsters nearby that the player has not killed.</summary>
    internal static List<MapMonster> LivingMonsters(TestClient client)
    {
        var killed = client.Ask<GetKilledMonsterInstancesResponse>(new GetKilledMonsterInstancesRequest()).KilledMonsterInstances;
        // Monsters are matched by instance id, because a killed one still appears among the cell's
        // placements.
        return [.. Look(client).MonsterPlacements.Select(placement => placement.Entity!).ExceptBy(killed, monster => monster.InstanceId)];
    }

    /// <summary>
    /// The level 14 cell that the tests look at. Changing it affects the ranges they expect for its
    /// content.
    /// </summary>
    private static S2CellId Cell { get; } = S2CellId.FromLatLng(S2LatLng.FromDegrees(50.06, 19.94)).ParentForLevel(14);

    /// <summary>
    /// Finishes the prologue by reporting success for the quest point of node 231. The initial data
    /// must be requested first, and the server must run with SkipsPrologue off; if the point is not
    /// active, Single throws.
    /// </summary>
    private static void EndPrologue(TestClient client)
    {
        client.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());
        var points = client.Ask<GetActiveQuestNodeInstancesResponse>(new GetActiveQuestNodeInstancesRequest()).QuestNodeInstances;
        var graph = new EndBGRequest(points.Single(point => point.QuestNodeId == 231).InstanceId, "Success", new Dictionary<int, int> { [3] = 1 });
        Assert.True(client.Ask<EndBehaviourGraphResponse>(graph).Success);
    }

    /// <summary>
    /// Enters with a new client and hands it back for further requests, so it can also be called
    /// again after a restart.
    /// </summary>
    private static GetLocationsByCellResponse Look(TestServer server, out TestClient client)
    {
        client = TestClient.Enter(server);
        return Look(client);
    }
}
