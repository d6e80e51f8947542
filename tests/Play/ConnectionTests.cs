/*
 * Connects a ConnectedGame to a GameServer that keeps its players in a temporary folder, and
 * checks the data at the start, lost connections and maintenance. The tests about lost connections
 * dispose of the server, send a request while the worker is paused, then start a second server on
 * the same ports and folder. Distances make good probes, because the response carries the running
 * total and so reveals a request that was lost or handled twice.
 */
using MorvaneWorld.Server;
using MorvaneWorld.Tests.Game.Backend;

namespace MorvaneWorld.Tests.Play;

/// <summary>The client and the server over a local connection.</summary>
public sealed class ConnectionTests : IDisposable
{
    private readonly TestFolder folder = new();
    private GameServer server;
    private readonly ConnectedGame game;

    public ConnectionTests()
    {
        // Port 0 lets the system pick a free port. The server has to start first, because the
        // client's settings need its URL.
        server = Start(0);
        var settings = ConnectedGame.Settings(1);
        game = new ConnectedGame(settings with { Production = settings.Production with { GatekeeperUrl = server.GatekeeperUrl } });
    }

    public void Dispose()
    {
        // The client goes before the server it talks to, and the folder last, because the server
        // is given it for its player files.
        game.Dispose();
        server.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void New_player_receives_all_data_requested_at_the_start()
    {
        Method[] asked =
        [
            Method.GetPlayerInfo, Method.GetInventory, Method.GetKnownRecipes, Method.GetKilledMonsters, Method.GetEquipment,
            Method.GetDailyContracts, Method.GetAchievements, Method.DistanceTraveled, Method.GetSensedMonsters,
            Method.GetKilledMonsterInstances, Method.GetAllFacts, Method.GetActiveQuestNodeInstances, Method.GetSkills,
            Method.GetBrewers, Method.GetFinishedSeasonQuests, Method.GetDailyShopBundles, Method.GetOneTimeShopBundles,
            Method.GetPlayerModifiers, Method.GetWeeklyContractProgress, Method.GetSummonedMonsters,
            Method.GetLastSummoningSkillUsageTime, Method.GetMonsterEventProgress, Method.GetPassProgress,
        ];
        GetInitialPlayerDataResponse? data = null;
        // Subscribed before the module starts, so the combined response cannot arrive unseen.
        game.Signals.Subscribe<MethodMessage<GetInitialPlayerDataResponse>>(answer => data = answer.Data);
        game.Connect();
        var module = new SynchronizationModule(game.Worker, game.Signals);
        module.InitializeModule();
        game.Until(() => module.Initialized);

        // Both sides are sorted, so the order of the methods is free, but a missing or an
        // additional one fails the test.
        Assert.Equal(asked.Order(), data!.Responses.Keys.Order());
        module.Synchronize<GetPlayerInfoResponse>(Method.GetPlayerInfo, answer => Assert.True(answer!.Data.Success));
        // Ping is not among the methods asked for at the start, so its callback gets null instead
        // of a response.
        module.Synchronize<PingResponse>(Method.Ping, Assert.Null);
    }

    [Fact]
    public void Requests_made_while_disconnected_are_handled_once_after_reconnecting()
    {
        game.Connect();
        // The ports are read while the server still runs, so that its successor can listen where
        // the client already looks.
        var port = server.GameEndPoint.Port;
        var gatekeeper = new Uri(server.GatekeeperUrl).Port;
        server.Dispose();
        // Sending only after the pause ensures that the request is made while disconnected and
        // does not slip out over the dying connection.
        game.Until(() => game.Worker.IsPaused);
        DistanceTraveledResponse? walked = null;
        game.Signals.Subscribe<MethodMessage<DistanceTraveledResponse>>(answer => walked = answer.Data);
        game.Worker.SendApiRequest(1, new DistanceTraveledRequest(250));
        game.Ticks(100);
        Assert.Null(walked);

        server = Start(port, gatekeeper);
        game.Until(() => walked is not null);
        // The total is 250 if the request is handled once; a repeated one would give 500.
        Assert.Equal((true, 250), (walked!.Result, walked.Param));
    }

    [Fact]
    public void Requests_without_a_response_are_handled_after_a_restart()
    {
        game.Connect();
        var port = server.GameEndPoint.Port;
        var gatekeeper = new Uri(server.GatekeeperUrl).Port;
        server.Dispose();
        game.Until(() => game.Worker.IsPaused);
        // This request is still unanswered when the client restarts, so it has to outlive the
        // client's run to reach the new server.
        game.Worker.SendApiRequest(101, new DistanceTraveledRequest(250));
        game.Restart();
        server = Start(port, gatekeeper);
        var answers = new List<int>();
        game.Signals.Subscribe<MethodMessage<DistanceTraveledResponse>>(answer => answers.Add(answer.Data.Param));

        game.Connect();
        // The expected total of 260 is 250 from before the restart plus these 10, which shows that
        // the server handled the older request too.
        game.Worker.SendApiRequest(102, new DistanceTraveledRequest(10));
        game.Until(() => answers.Count > 0);

        // Only the new request's response is delivered.
        Assert.Equal([260], answers);
    }

    [Fact]
    public void Maintenance_disconnects_the_player_and_shows_its_end_time()
    {
        game.Connect();
        // Set while the player is connected, so the client must learn of it without a new login.
        // The far year keeps the end in the future.
        server.Maintenance = new Maintenance(2, new DateTimeOffset(2999, 6, 1, 12, 0, 0, TimeSpan.Zero));
        game.Until(() => game.Screens.Count > 0);
        Assert.Equal(["maintenance 2 2999-06-01 12:00:00Z"], game.Screens);
    }

    /// <summary>
    /// Every server gets the same players folder, so a second one finds the progress that the first
    /// one saved. A port of 0 means any free port.
    /// </summary>
    private GameServer Start(int port, int gatekeeper = 0) =>
        GameServer.Start(new ServerOptions { PlayersFolder = folder.Path, GamePort = port, HttpPort = gatekeeper });
}
