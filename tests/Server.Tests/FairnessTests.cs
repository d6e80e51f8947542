/*
 * Checks that slow, numerous or oversized requests of one client leave the server usable for
 * others. The tests with a server and slow work share a pattern: SlowMap acts as a gate that is
 * open during setup, then is closed so that a request gets stuck in Load, and is opened again once
 * the others have been checked. Waiting tells a test that a request has really reached the map,
 * and Loads shows how often the map was asked. The queue, the world and the error log are also
 * tested directly, without a server.
 */
using System.Net;
using MorvaneWorld.Geo;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Services;

namespace MorvaneWorld.Tests.Server;

/// <summary>Clients with many or expensive requests do not hold up the others.</summary>
public class FairnessTests
{
    private static readonly S2LatLng Home = S2LatLng.FromDegrees(50.06, 19.94);

    [Fact]
    public async Task Whoever_had_a_turn_goes_behind_all_others()
    {
        var crowd = IPAddress.Parse("10.0.0.1");
        Sender greedy = new(crowd, 1), neighbour = new(crowd, 2), friend = new(IPAddress.Parse("10.0.0.2"), 3);

        // Neighbour shares the address of greedy, friend does not. After the first turn of greedy,
        // friend goes first because its address has had no turn, then neighbour, who has had none
        // within the crowd, and only then the two remaining items of greedy.
        Assert.Equal([greedy, friend, neighbour, greedy, greedy], await OrderOf(greedy, greedy, greedy, neighbour, friend));
    }

    /// <summary>The order in which the items of these senders are executed if all of them wait.</summary>
    private static async Task<List<Sender>> OrderOf(params Sender[] senders)
    {
        using var queue = new SerialQueue();
        using var isRunning = new ManualResetEventSlim();
        using var mayEnd = new ManualResetEventSlim();
        // Occupies the queue until mayEnd is set, so that the items below pile up and have to be
        // ordered. Task.Run keeps this wait off the test's own thread, which still has to queue
        // them.
        var first = Task.Run(() => queue.Run(Sender.Server, () =>
        {
            isRunning.Set();
            return mayEnd.Wait(TestWait.Limit);
        }));
        isRunning.Wait(TestWait.Limit);

        var order = new List<Sender>();
        // ToList makes the lazy Select queue every item now, before mayEnd is set. The plain list
        // needs no lock as long as the queue runs one item at a time, and WhenAll ensures it is
        // complete before it is returned.
        var waiting = senders.Select(sender => queue.Run(sender, () =>
        {
            order.Add(sender);
            return true;
        })).ToList();
        mayEnd.Set();
        await Task.WhenAll([first, .. waiting]).WaitAsync(TestWait.Limit);
        return order;
    }

    [Theory]
    [InlineData("new ground")]
    [InlineData("monsters of a cell that is not loaded")]
    [InlineData("quest giver")]
    public void Slow_work_on_the_map_holds_up_nobody_else(string work)
    {
        var map = new SlowMap();
        using var server = new TestServer(options => options with { Map = map });
        using var client = TestClient.Enter(server, "ada");
        using var other = TestClient.Enter(server, "bob");
        // The cells around Home are loaded while the map is ready, so the far cell, 2000 metres to
        // the east, is still unknown when the request asks for it.
        var cells = Whereabouts.Block(S2CellId.FromLatLng(Home).ParentForLevel(MapTile.Level));
        client.Ask<LoadCellsResponse>(new LoadCellsRequest([.. cells.Select(cell => cell.Id).Reverse()]));
        var far = new TangentPlane(Home).ToLatLng(2000, 0);
        MethodMessageRequestBase request = work switch
        {
            "new ground" => new GetLocationsByCellRequest([S2CellId.FromLatLng(far).ParentForLevel(MapTile.Level).Id]),
            "quest giver" => new GetWeatherRequest((float)Home.LatDegrees, (float)Home.LngDegrees),
            _ => new GetMonsterInstancesRequest([StreetPlace.IdOf(far)]),
        };

        map.Ready.Reset();
        try
        {
            client.Send(client.Pack(request, 1000));
            // Without this wait the ping could be answered before the slow request reaches the
            // map, and the test would prove nothing.
            TestWait.Until(() => map.Waiting > 0);
            Assert.True(other.Ask<PingResponse>(new PingRequest()).Result);
        }
        finally
        {
            // Also opened when an assertion fails, so that the stuck load does not have to wait
            // for its time limit.
            map.Ready.Set();
        }

        Assert.Equal(1000, client.ReadAnswer().Id);
    }

    [Fact]
    public void Connections_that_wait_for_slow_work_keep_nobody_out()
    {
        var map = new SlowMap();
        using var server = new TestServer(options => options with { Map = map });
        var far = S2CellId.FromLatLng(new TangentPlane(Home).ToLatLng(2000, 0)).ParentForLevel(MapTile.Level);
        // Both players enter once while the map is ready, so that any map work of a first entry is
        // done before the gate closes.
        TestClient.Enter(server, "guest").Dispose();
        TestClient.Enter(server, "ada").Dispose();
        map.Ready.Reset();
        var guests = new List<TestClient>();
        try
        {
            // Goes 300 beyond the limit of connections, and each guest stays open with an
            // unanswered request. A friend must still get in and be answered.
            for (var i = 0; i < Limits.Connections + 300; i++)
            {
                guests.Add(TestClient.Enter(server, "guest"));
                guests[^1].Send(guests[^1].Pack(new GetLocationsByCellRequest([far.Id]), 1000 + i));
            }

            using var friend = TestClient.Enter(server, "ada");
            Assert.True(friend.Ask<PingResponse>(new PingRequest()).Result);
        }
        finally
        {
            map.Ready.Set();
            guests.ForEach(guest => guest.Dispose());
        }
    }

    /// <summary>The connection is lost while the request waits for slow work, and the game repeats it on the next one.</summary>
    [Fact]
    public void Repeated_request_is_rewarded_once_although_both_wait_for_the_map()
    {
        var map = new SlowMap();
        using var server = new TestServer(options => options with { Map = map });
        var far = S2CellId.FromLatLng(new TangentPlane(Home).ToLatLng(2000, 0)).ParentForLevel(MapTile.Level);
        var gather = new GatherHerbRequest(new InstanceId(PlaceUse.Herb, far, Place: 5, Detail: 0).ToNumber());
        int before;
        using (var client = TestClient.Enter(server))
        {
            client.Ask<LoadCellsResponse>(new LoadCellsRequest([S2CellId.FromLatLng(Home).ParentForLevel(MapTile.Level).Id]));
            before = CountIngredients(client);
            map.Ready.Reset();
            client.Send(client.Pack(gather, 1000));
            // Leaving the block disposes the client while its request is inside Load, which is how
            // the connection gets lost at the right moment.
            TestWait.Until(() => map.Waiting > 0);
        }

        using var next = TestClient.Enter(server);
        // The same request with the same id 1000, sent before the gate opens, so that both are
        // pending together.
        next.Send(next.Pack(gather, 1000));
        map.Ready.Set();
        var gathered = Assert.IsType<GatherHerbResponse>(next.ReadAnswer().Answer);

        Assert.NotEmpty(gathered.Loot);
        // With three pieces of loot the total must rise by exactly three; rewarding both requests
        // would add more.
        Assert.Equal(before + gathered.Loot.Count, CountIngredients(next));

        static int CountIngredients(TestClient client) => client.Ask<GetInventoryResponse>(new GetInventoryRequest()).IngredientMap.Values.Sum();
    }

    [Fact]
    public void Quest_givers_are_not_looked_for_again_at_once()
    {
        var map = new SlowMap();
        using var server = new TestServer(options => options with { Map = map });
        using var client = TestClient.Enter(server);
        client.Ask<LoadCellsResponse>(new LoadCellsRequest([S2CellId.FromLatLng(Home).ParentForLevel(MapTile.Level).Id]));
        // A new search needs both distance and time. 200 metres after 20 seconds load nothing, nor
        // do 10 metres after 80 seconds in total, but 200 metres at those same 80 seconds do.
        Assert.True(LoadsAt(metresEast: 0, secondsLater: 0) > 0);
        Assert.Equal(0, LoadsAt(metresEast: 200, secondsLater: 20));
        Assert.Equal(0, LoadsAt(metresEast: 10, secondsLater: 60));
        Assert.True(LoadsAt(metresEast: 200, secondsLater: 0) > 0);

        // Moves the clock forward from where the previous call left it and returns only the loads
        // caused by this request.
        int LoadsAt(double metresEast, int secondsLater)
        {
            server.Clock.Advance(TimeSpan.FromSeconds(secondsLater));
            var before = map.Loads;
            var place = new TangentPlane(Home).ToLatLng(metresEast, 0);
            client.Ask<GetWeatherResponse>(new GetWeatherRequest((float)place.LatDegrees, (float)place.LngDegrees));
            return map.Loads - before;
        }
    }

    [Fact]
    public void Cells_in_use_stay_known_however_many_others_are_asked_for()
    {
        var world = new World(new Rulebook(TestServer.Data), new EmptyMap(), seed: 0);
        var home = S2CellId.FromLatLng(Home).ParentForLevel(MapTile.Level);
        Prepare(home);
        // Gives 2500 different points, one per degree: i = 51 is latitude 1, longitude 1. Latitude
        // ends at 49, so none of them is Home.
        for (var i = 0; i < 2500; i++)
        {
            Prepare(S2CellId.FromLatLng(S2LatLng.FromDegrees(i % 50, i / 50)).ParentForLevel(MapTile.Level));
            // Counts as a use of the home cell in each round, and would throw SlowWorkException if
            // the cell had been forgotten.
            world.PlacesIn(home);
        }

        // The first cell of the loop was not used again and is forgotten, which shows that the
        // loop really exceeds what the world keeps.
        Assert.Throws<SlowWorkException>(() => world.PlacesIn(S2CellId.FromLatLng(S2LatLng.FromDegrees(0, 0)).ParentForLevel(MapTile.Level)));

        // Prepare throws for a cell that is not known yet, and the exception carries the loading,
        // which Do carries out. A cell that is already known would fail the assertion.
        void Prepare(S2CellId cell) => Assert.Throws<SlowWorkException>(() => world.Prepare([cell], 1_800_000_000)).Do();
    }

    [Fact]
    public void Request_that_is_larger_than_any_of_the_game_is_refused()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);

        client.Send(client.Pack(new SetFactsRequest(Enumerable.Range(0, 20_000).ToDictionary(id => id)), 1000));
        // The refusal repeats the id of the request and has nothing after the ApiMessage. The
        // connection survives it, as the smaller request with 4000 facts is then accepted on it.
        var refusal = client.ReadFrame();
        Assert.Equal(1000, Wire.Read(refusal.Payload, new ApiMessage()).Id);
        Assert.Equal(0, refusal.Payload.RemainingToRead());
        Assert.True(client.Ask<SetFactsResponse>(new SetFactsRequest(Enumerable.Range(0, 4000).ToDictionary(id => id))).Result);
    }

    [Fact]
    public void Errors_of_clients_cannot_fill_the_log()
    {
        var lines = new List<string>();
        var log = new ClientErrorLog(lines.Add);
        for (var i = 0; i < 1000; i++)
            log.Write("an error");

        // One line more than MaxLines is written, and the remaining calls add nothing.
        Assert.Equal(ClientErrorLog.MaxLines + 1, lines.Count);
    }

    /// <summary>A town that loads only while it is ready.</summary>
    private sealed class SlowMap : IMapSource
    {
        /// <summary>
        /// Changed by the threads that load and read by the test's thread, hence the Interlocked
        /// and Volatile access.
        /// </summary>
        private int waiting, loads;

        public ManualResetEventSlim Ready { get; } = new(true);

        public int Waiting => Volatile.Read(ref waiting);

        public int Loads => Volatile.Read(ref loads);

        /// <summary>
        /// Both counters rise before the wait, so a test can see a load that is stuck. The wait
        /// ends at the time limit even if the gate stays closed, and the tile is then loaded
        /// anyway.
        /// </summary>
        public MapTile Load(S2CellId cell)
        {
            Interlocked.Increment(ref loads);
            Interlocked.Increment(ref waiting);
            Ready.Wait(TestWait.Limit);
            Interlocked.Decrement(ref waiting);
            return TestServer.Town.Load(cell);
        }
    }

    private sealed class EmptyMap : IMapSource
    {
        public MapTile Load(S2CellId cell) => MapTile.Empty(cell);
    }
}
