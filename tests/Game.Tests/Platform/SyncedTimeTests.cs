/*
 * Checks how SyncedTime obtains the server time, carries it forward with the device clock and asks
 * again after a gap or without an answer. The test class plays the time servers: AskForTime stores
 * each request as an open task, and Answer completes the latest one. Signals are collected as a
 * set of input blockers and as counts of new days and clock jumps. Game frames of a chosen length
 * move the time.
 */
namespace MorvaneWorld.Tests.Game.Platform;

public sealed class SyncedTimeTests : IDisposable, ITimeServers
{
    /// <summary>
    /// Ten seconds before midnight on the last day of a month, so a few frames reach both a new day
    /// and a new month.
    /// </summary>
    private static readonly DateTimeOffset ServerTime = new(2031, 3, 31, 23, 59, 50, TimeSpan.Zero);

    private readonly TestGame game = new();
    private readonly SignalBus signalBus = new();
    private readonly FakePopup popup = new();
    private readonly List<TaskCompletionSource<DateTimeOffset?>> requests = [];
    private readonly List<CancellationToken> cancellations = [];
    private readonly HashSet<object> blockers = [];
    private readonly SyncedTime time;
    private int newDays, jumps;

    public SyncedTimeTests()
    {
        // The assertions make sure that no blocker is added twice or removed without having been
        // added.
        signalBus.Subscribe<BlockInput>(signal => Assert.True(blockers.Add(signal.Value)));
        signalBus.Subscribe<UnblockInput>(signal => Assert.True(blockers.Remove(signal.Value)));
        signalBus.Subscribe<NewDaySignal>(() => newDays++);
        signalBus.Subscribe<ClockJumped>(() => jumps++);
        time = new SyncedTime(new SyncedTimeSettings(), this, popup, signalBus);
        game.Host.Ticks.Add(time);
        // Comes after the subscriptions, because input is already blocked during the
        // initialization.
        time.InitializeModule();
    }

    public Task<DateTimeOffset?> AskForTime(CancellationToken cancellation)
    {
        var request = new TaskCompletionSource<DateTimeOffset?>();
        requests.Add(request);
        cancellations.Add(cancellation);
        return request.Task;
    }

    public void Dispose()
    {
        time.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Server_time_advances_with_the_device_clock()
    {
        Assert.Single(blockers);
        Answer(ServerTime);
        Assert.True(time.Initialized);
        Assert.Empty(blockers);
        Assert.Equal(1, newDays);

        game.Frames(9, 1);
        Assert.Equal(ServerTime.AddSeconds(9), time.Now);
        Assert.Equal(TimeSpan.FromSeconds(1), ((ISyncedTimeSource)time).TimeToNewDay);
        Assert.Equal(1, newDays);
        game.Frame(1);
        Assert.Equal(2, newDays);
        Assert.Single(requests);
    }

    [Fact]
    public void Long_gap_blocks_input_until_the_time_is_synchronized_again()
    {
        Answer(ServerTime);
        game.Frame(10);
        Assert.Single(requests);

        // A frame of exactly 10 seconds asked for nothing; one a millisecond longer does.
        game.Frame(10.001);
        Assert.Equal(2, requests.Count);
        Assert.Single(blockers);
        // The clock stands at 20.001 seconds after ServerTime, so this answer differs by less than
        // a second and is no jump.
        Answer(ServerTime.AddSeconds(21));
        Assert.Equal(0, jumps);

        game.Frame(11);
        // The same day of another month is a new day.
        Answer(ServerTime.AddMonths(1).AddSeconds(-20));
        Assert.Empty(blockers);
        // The days are that of the first answer, 1 April after ten seconds, and 30 April with the
        // last answer. That last step of weeks is the one jump.
        Assert.Equal((3, 1), (newDays, jumps));
    }

    [Fact]
    public void Silent_time_servers_are_asked_repeatedly_with_few_parallel_requests()
    {
        for (var i = 0; i < 600; i++)
        {
            game.Frame(0.1);
            Assert.True(cancellations.Count(cancellation => !cancellation.IsCancellationRequested) <= 3);
        }

        // In 60 seconds this is one request every three to four seconds.
        Assert.InRange(requests.Count, 15, 20);
        Answer(ServerTime);
        Assert.True(time.Initialized);
        Assert.Empty(blockers);
    }

    [Fact]
    public void Missing_time_is_reported_and_can_be_requested_again()
    {
        for (var i = 0; i < 6; i++)
        {
            // Checked before each answer, so the message may appear with the sixth failure but not
            // earlier.
            Assert.False(popup.IsShowing);
            Answer(null);
            game.Frame(0.5);
        }

        Assert.True(popup.IsShowing);
        Assert.Empty(blockers);

        popup.Content!.OnAccept();
        Assert.False(popup.IsShowing);
        Assert.Single(blockers);
        for (var i = 0; i < 6; i++)
        {
            Answer(null);
            game.Frame(0.5);
        }

        // The servers respond while the message is open.
        Assert.True(popup.IsShowing);
        // The last request must still be open for this to have an effect, so requests have to go
        // on behind the message.
        Answer(ServerTime);
        Assert.False(popup.IsShowing);
        Assert.Empty(blockers);
        Assert.Equal(ServerTime, time.Now);
    }

    private void Answer(DateTimeOffset? serverTime)
    {
        // Does nothing if the request is already answered. The frame of zero length then lets the
        // game handle the result without moving the clock.
        requests[^1].TrySetResult(serverTime);
        game.Frame(0);
    }
}
