/*
 * Tests the connection from Tick and turns the results into one ConnectionState, which it
 * announces when it changes. Each round first tries the known hosts and then, if one answers, the
 * game server, so that a lost internet connection can be told from an unreachable server. No test
 * runs until ConnectionInfoChanged has named a server. Each loss joins a list kept in persistent
 * data, which is fired and emptied when the game starts and when the connection returns.
 */
using System.Text.Json;
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Platform;

/// <summary>
/// Monitors whether the game server can be reached, and signals changes. Connection losses are stored until analytics can receive them.
/// </summary>
public sealed class ConnectionHandler : ITickable
{
    private const string CONNECTION_LOST_DATA_CONTROLLER_KEY = "CONNECTION_LOST_DATA_CONTROLLER_KEY";

    /// <summary>Seconds from the end of one test to the next.</summary>
    private const double CONNECTION_TEST_RATE = 5;

    private readonly IConnectionTester tester;
    private readonly IPersistentDataController dataController;
    private readonly SignalBus signalBus;
    private readonly List<QualityEvent> savedDisconnectEvents;
    /// <summary>
    /// Volatile because the signal that sets it can come from any thread, while Tick reads it.
    /// </summary>
    private volatile ConnectionTestTarget? currentGameServer;
    private double lastConnectionTestTime;

    public ConnectionHandler(IConnectionTester tester, IPersistentDataController dataController, SignalBus signalBus)
    {
        this.tester = tester;
        this.dataController = dataController;
        this.signalBus = signalBus;
        savedDisconnectEvents = ReadLosses();
        // Analytics does not listen before that.
        signalBus.Subscribe<OnGameStarting>(() =>
        {
            // Reporting empties the list, and saving it afterwards keeps the same losses from
            // being read again at the next start.
            ReportLosses();
            SaveLosses();
        });
        signalBus.Subscribe<ConnectionInfoChanged>(info => currentGameServer = new ConnectionTestTarget(info.Host, info.Port));
    }

    public ConnectionState State { get; private set; }

    public void Tick()
    {
        var now = Host.Current.Clock.GameTime;
        // The local copy keeps both steps of a round on the same server, even if another is
        // announced meanwhile. Moving the time forward while a test runs makes the interval count
        // from its end.
        if (currentGameServer is not { } server || tester.IsRunning)
        {
            lastConnectionTestTime = now;
        }
        else if (!tester.HasNetwork)
        {
            // Reached in each frame without a network, but SetConnectionState ignores a state that
            // has not changed.
            SetConnectionState(ConnectionState.NoDataAccessOnPhone);
            lastConnectionTestTime = now;
        }
        else if (now - lastConnectionTestTime >= CONNECTION_TEST_RATE)
        {
            lastConnectionTestTime = now;
            tester.RunTestWithKnownHosts(isConnected =>
            {
                if (isConnected)
                    TestGameServer(server);
                else
                    SetConnectionState(ConnectionState.NoConnectionToInternet);
            });
        }
    }

    private void TestGameServer(ConnectionTestTarget server) => tester.RunTest([server], isConnected =>
        SetConnectionState(isConnected ? ConnectionState.Connected : ConnectionState.NoConnectionToGameServer));

    private void SetConnectionState(ConnectionState state)
    {
        // The state starts as Connected, the enum's zero value, so a first successful test signals
        // nothing.
        if (state == State)
            return;
        State = state;
        MWLogger.LogWarning(MWLoggerGroup.DeviceState, $"The connection is now {state}");
        if (state == ConnectionState.Connected)
            ReportLosses();
        else
            savedDisconnectEvents.Add(new QualityEvent(ProgressionEventKey.AddDynamicLayer("Connection lost", state), ErrorSeverity.Error));
        // Saved at each change, so that losses outlast the end of the program.
        SaveLosses();
        signalBus.SafeFire(new ConnectionStatusChanged(state));
    }

    private void ReportLosses()
    {
        foreach (var loss in savedDisconnectEvents)
            signalBus.SafeFire(loss);
        savedDisconnectEvents.Clear();
    }

    private List<QualityEvent> ReadLosses()
    {
        var text = dataController.GetString(CONNECTION_LOST_DATA_CONTROLLER_KEY);
        try
        {
            return text == "" ? [] : JsonSerializer.Deserialize<List<QualityEvent>>(text) ?? [];
        }
        catch (JsonException)
        {
            // Text that cannot be parsed counts as no losses, so that it does not stop the
            // constructor.
            return [];
        }
    }

    private void SaveLosses() =>
        dataController.SaveKey(CONNECTION_LOST_DATA_CONTROLLER_KEY, JsonSerializer.Serialize(savedDisconnectEvents));
}
