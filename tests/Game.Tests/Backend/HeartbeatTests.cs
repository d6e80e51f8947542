/*
 * Tests how the client notices a dead connection, against a local ScriptedServer and a
 * ConnectedGame. Lost connections are counted through TryReconnect signals. The first test ticks a
 * HeartbeatLogic by hand with simulated ping responses, while the others let the game's own frames
 * and worker run.
 */
namespace MorvaneWorld.Tests.Game.Backend;

public class HeartbeatTests
{
    [Theory]
    [InlineData(0, false)]
    [InlineData(2900, true)]
    public void Missing_ping_responses_cause_a_reconnect_after_the_timeout(int timeoutMs, bool reconnects)
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        using var scope = new Container(game.Container);
        // Bound in a container on top of the game's, so the heartbeat created from it gets the
        // timeout under test. A timeout of 0 must switch the check off.
        scope.BindInstance<IConnectionConfiguration>(new Configuration(timeoutMs));
        var heartbeat = scope.Create<HeartbeatLogic>();
        game.Connect();
        game.Signals.Fire(new OnGameStarted());
        var lost = 0;
        game.Signals.Subscribe<TryReconnect>(() => lost++);

        Beat(1000, answered: true);
        Assert.Equal(0, lost);
        Beat(100, answered: false);
        Assert.Equal(0, lost);
        Beat(1, answered: false);
        // By now 601 ticks in a row went unanswered. With 2900 ms that must give exactly one
        // reconnect, not one per further tick, whereas the first 100 had to be tolerated.
        Beat(500, answered: false);
        Assert.Equal(reconnects ? 1 : 0, lost);

        void Beat(int ticks, bool answered)
        {
            for (var i = 0; i < ticks; i++)
            {
                heartbeat.FixedTick();
                if (answered)
                    game.Signals.Fire(new MethodMessage<PingResponse>(1, 141, new PingResponse(true)));
            }
        }
    }

    [Theory]
    [InlineData(9, 0)]
    [InlineData(11, 1)]
    public void Connection_is_opened_again_at_once_after_the_computer_has_slept(int seconds, int reconnects)
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        game.Signals.Fire(new OnGameStarted());
        var lost = 0;
        game.Signals.Subscribe<TryReconnect>(() => lost++);
        game.Sleep(seconds);
        // One tick must be enough to notice the gap: 9 seconds are tolerated, 11 are not.
        game.Ticks(1);
        Assert.Equal(reconnects, lost);

        game.Until(() => !game.Worker.IsPaused);
        game.Ticks(100);
        Assert.Equal(reconnects, lost);
    }

    [Fact]
    public void Pings_are_sent_only_while_connected_and_never_repeated()
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        game.Worker.SendPing();
        game.Connect();
        server.IsSilent = true;
        game.Worker.SendPing();
        game.Until(() => server.Seen.Any(frame => frame.Request?.MethodId == (int)Method.Ping));
        game.Ticks(500);
        // Frames are recorded in order, so once this request has arrived, a repeated ping would
        // have been recorded before it.
        game.Worker.SendApiRequest(1, new GetWeatherRequest());
        game.Until(() => server.Seen.Any(frame => frame.Request?.Id == 1));
        Assert.Single(server.Seen, frame => frame.Request?.MethodId == (int)Method.Ping);
    }

    private sealed record Configuration(int DisconnectTimeoutMs) : IConnectionConfiguration
    {
        public int Granularity => 0;
    }
}
