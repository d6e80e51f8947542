/*
 * Checks the connection tracker against pings whose answers the test gives by hand. Each ping sent
 * adds a task to echoes, so their number shows when a new one goes out.
 */
namespace MorvaneWorld.Tests.Game.Platform;

public class ConnectionTrackerTests
{
    [Fact]
    public void Ping_has_a_timeout_of_three_seconds_and_only_changes_are_reported()
    {
        using var game = new TestGame();
        var echoes = new List<TaskCompletionSource<bool>>();
        var tracker = new ConnectionTracker(() =>
        {
            echoes.Add(new());
            return echoes[^1].Task;
        });
        var told = new List<bool>();
        tracker.ConnectionStatusChange += told.Add;

        PingFor(2.9);
        // Ping was called 29 times, but only one ping is sent while its answer is pending.
        Assert.Equal((1, true), (echoes.Count, tracker.IsConnected));
        PingFor(0.3);
        Assert.Equal([false], told);

        // The response of the abandoned ping is ignored, that of the next one counts.
        echoes[0].SetResult(true);
        PingFor(0.1);
        Assert.False(tracker.IsConnected);
        echoes[1].SetResult(true);
        PingFor(0.2);
        echoes[2].SetResult(true);
        PingFor(0.1);
        Assert.Equal([false, true], told);

        void PingFor(double seconds)
        {
            // Rounding keeps a product slightly above 29 from adding a frame.
            for (var i = 0; i < Math.Round(seconds * 10); i++)
            {
                tracker.Ping();
                game.Frame(0.1);
                tracker.Tick();
            }
        }
    }
}
