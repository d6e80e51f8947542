/*
 * Checks how connection states and losses are reported, and whether a real connection test can
 * tell an open port from a closed one. For the first two tests the fixture is itself the
 * connection tester: it answers at once from fields that a test changes between frames. Begin
 * starts a new handler on a new bus, while the stored data and the lists of states and losses last
 * across starts. The last test uses the real tester with sockets on the local machine.
 */
using System.Net;
using System.Net.Sockets;
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Tests.Game.Platform;

public sealed class ConnectionHandlerTests : IDisposable, IConnectionTester
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly IPersistentDataController data;
    private readonly List<ConnectionState> states = [];
    private readonly List<string> losses = [];
    private SignalBus signalBus = new();
    private bool knownHostsAnswer = true;
    private bool gameServerAnswers = true;

    public ConnectionHandlerTests() => data = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")));

    public bool HasNetwork { get; private set; } = true;

    /// <summary>
    /// Answers are given inside the call, so no test is ever under way.
    /// </summary>
    public bool IsRunning => false;

    public void RunTest(IReadOnlyList<ConnectionTestTarget> targets, Action<bool> testResultCallback)
    {
        // The handler must test the very server that was announced by ConnectionInfoChanged.
        Assert.Equal([new ConnectionTestTarget("here", 4253)], targets);
        testResultCallback(gameServerAnswers);
    }

    public void RunTestWithKnownHosts(Action<bool> testResultCallback) => testResultCallback(knownHostsAnswer);

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void First_failing_test_determines_the_connection_state()
    {
        Begin();
        knownHostsAnswer = gameServerAnswers = false;
        game.Frames(100, 0.1);
        // Ten seconds of failing answers change nothing, as no game server has been announced yet.
        Assert.Empty(states);

        signalBus.Fire(new ConnectionInfoChanged("here", 4253, ""));
        // Both tests would fail now, but the lack of internet is found first and hides the silent
        // server. Only when the known hosts answer again does the server's own failure show.
        game.Frames(60, 0.1);
        knownHostsAnswer = true;
        game.Frames(60, 0.1);
        HasNetwork = false;
        // A missing network is noticed within one frame, without waiting for the next test.
        game.Frame();
        HasNetwork = true;
        gameServerAnswers = true;
        game.Frames(60, 0.1);

        Assert.Equal(
            [ConnectionState.NoConnectionToInternet, ConnectionState.NoConnectionToGameServer, ConnectionState.NoDataAccessOnPhone,
                ConnectionState.Connected],
            states);
        Assert.Equal(
            ["Connection lost:NoConnectionToInternet", "Connection lost:NoConnectionToGameServer", "Connection lost:NoDataAccessOnPhone"],
            losses);
    }

    [Fact]
    public void Connection_losses_before_a_crash_are_reported_at_the_next_start()
    {
        Begin();
        signalBus.Fire(new ConnectionInfoChanged("here", 4253, ""));
        HasNetwork = false;
        game.Frame();
        // The loss is stored but not yet reported while the connection is down.
        Assert.Empty(losses);

        Begin();
        // The first start reports the stored loss and the second must not repeat it, so the list
        // holds one entry after both.
        Begin();
        Assert.Equal(["Connection lost:NoDataAccessOnPhone"], losses);

        // An unreadable list is replaced by an empty one and must not stop the start.
        data.SaveKey("CONNECTION_LOST_DATA_CONTROLLER_KEY", "no list at all");
        Begin();
        Assert.Single(losses);
        Assert.Equal("[]", data.GetString("CONNECTION_LOST_DATA_CONTROLLER_KEY"));
    }

    [Fact]
    public void Local_server_that_answers_is_reachable()
    {
        using var watch = new NetworkWatch();
        // Port 0 lets the system choose a free port, which Place then reads from the endpoint.
        using var open = new TcpListener(IPAddress.Loopback, 0);
        open.Start();

        // A bound socket that does not listen keeps the port closed.
        using var closed = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        closed.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var there = Place(open.LocalEndpoint);
        var gone = Place(closed.LocalEndPoint!);
        using var tester = new ConnectionTester([gone, there], watch, game.Host.MainThread);
        var answers = new List<bool>();

        tester.RunTest([gone], _ => Assert.Fail("This test was replaced by the next."));
        // One reachable host is enough: the first does not answer, the second does, and the result
        // is true.
        tester.RunTestWithKnownHosts(answers.Add);
        Wait();
        tester.RunTest([gone], answers.Add);
        Wait();

        Assert.Equal([true, false], answers);
        Assert.True(tester.HasNetwork);

        // Frames have to run while waiting, since the tester was given the game's main thread.
        void Wait() => TestWait.Until(() => !tester.IsRunning, () => game.Frame());
    }

    private static ConnectionTestTarget Place(EndPoint place) => new("127.0.0.1", ((IPEndPoint)place).Port);

    /// <summary>Starts the game. The start before it has ended without any notice.</summary>
    private void Begin()
    {
        signalBus = new();
        game.Host.Ticks.Add(new ConnectionHandler(this, data, signalBus));
        // Subscribed before the start is announced, because losses from the previous run are
        // reported at that moment.
        signalBus.Subscribe<ConnectionStatusChanged>(signal => states.Add(signal.Value));
        signalBus.Subscribe<QualityEvent>(signal => losses.Add(signal.Message));
        signalBus.Fire(new OnGameStarting());
    }
}
