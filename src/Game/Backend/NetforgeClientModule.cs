/*
 * Drives the connection from two sides: signal handlers react to what is reported about the
 * connection, while FixedTick checks the timeout, delivers responses and retries requests.
 * InitializeModule must run first, since it subscribes the handlers, starts the worker and creates
 * the propagator without which FixedTick does nothing. A successful authentication leads to a
 * request to load cells, and only its accepted response sets IsRunning and Initialized. World
 * changes and maintenance are stored by their handlers and acted on in FixedTick. Failures that
 * retrying cannot cure stop the worker, then show a screen or restart the game.
 */
namespace MorvaneWorld.Backend;

/// <summary>
/// Connects the game to its server and keeps it connected. The start-up continues after the handshake. Later, input is blocked while the
/// connection is lost; the client reconnects by itself.
/// </summary>
public sealed class NetforgeClientModule(
    ClientWorker worker,
    UnansweredRequests unanswered,
    SignalBus signalBus,
    ISyncedTimeSource time,
    IPlayerCells playerCells,
    IConnectionScreens screens)
    : IModule, IFixedTickable
{
    /// <summary>Timeout for the handshake in fixed ticks.</summary>
    private const int TimeoutTicks = 300;

    private const int TicksBetweenRetries = 50;
    private const int DefaultConnectionRetries = 3;

    private ResponsePropagator? propagator;
    /// <summary>
    /// Set by a signal handler and cleared by FixedTick once handled; volatile makes a write from
    /// another thread visible there.
    /// </summary>
    private volatile GatekeeperResponse? maintenance;
    private volatile OtherWorldFound? otherWorld;
    private bool knowsOfMaintenance;
    private bool authenticationPending;
    /// <summary>
    /// Last state that was signalled. It starts as true, so the first signal is an unblock.
    /// </summary>
    private bool clientPaused = true;
    private int connectionRetries = DefaultConnectionRetries;
    private int ticks;

    /// <summary>
    /// Stays true once set, even if the connection is lost later, whereas IsRunning can become
    /// false again.
    /// </summary>
    public bool Initialized { get; private set; }

    /// <summary>Whether the handshake is finished, so that requests are answered.</summary>
    public bool IsRunning { get; private set; }

    public int Priority => ModulesInitializationPriorities.NetforgeClient;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/NETFORGE_CLIENT_MODULE";

    public void InitializeModule()
    {
        propagator = new ResponsePropagator(signalBus, unanswered.IsFromLastStart);
        signalBus.Subscribe<AuthenticationResponse>(OnAuthenticationResponse);
        signalBus.Subscribe<MethodMessage<LoadCellsResponse>>(OnCellsLoaded);
        signalBus.Subscribe<LoadMaintenanceBlockerSignal>(signal => maintenance = signal.GatekeeperResponse);
        signalBus.Subscribe<OtherWorldFound>(signal => otherWorld = signal);
        signalBus.Subscribe<ApiResponseReceived>(response => worker.MarkResponseReceived(response.MessageId));
        signalBus.Subscribe<ResetGame>(worker.Stop);
        signalBus.Subscribe<GameplaySessionEndedSignal>(worker.Stop);
        signalBus.Subscribe<TryReconnect>(Reconnect);
        // Started after the subscriptions, so that no early signal is missed.
        worker.Start(time.LinuxSeconds);
        WaitForServer();
    }

    public void FixedTick()
    {
        if (propagator is null)
            return;
        ticks++;
        // One case per tick: a world change goes before maintenance, and both go before the
        // timeout. Maintenance that has to wait stays stored for a later tick.
        if (otherWorld is { } other)
            Leave(other);
        else if (maintenance is { } until)
            ShowMaintenance(until);
        else if (authenticationPending && ticks >= TimeoutTicks)
            TryOnceMore();
        // Runs before the delivery, so a pause that ends while responses are delivered is
        // signalled one tick later.
        UpdateInputBlock();
        worker.Deliver(propagator);
        if (IsRunning && ticks % TicksBetweenRetries == 0)
            worker.HandleRetries(time.LinuxSeconds);
    }

    /// <summary>
    /// Changes no port itself; the subscription to ResetGame stops the worker.
    /// </summary>
    public void ResetToDefaultPort() => signalBus.Fire(new ResetGame());

    private void Reconnect()
    {
        connectionRetries = DefaultConnectionRetries;
        worker.Reconnect();
        WaitForServer();
    }

    private void WaitForServer()
    {
        ticks = 0;
        authenticationPending = true;
        knowsOfMaintenance = false;
    }

    /// <summary>
    /// With 3 retries, the expiries at 300 ticks each leave 2, 1 and 0 and reconnect; the fourth,
    /// after about 1200 ticks, shows the timeout screen.
    /// </summary>
    private void TryOnceMore()
    {
        if (connectionRetries-- > 0)
        {
            worker.Reconnect();
            WaitForServer();
            return;
        }

        // The worker keeps trying. If it succeeds, the screen is closed.
        authenticationPending = false;
        connectionRetries = DefaultConnectionRetries;
        screens.ShowTimeout();
        signalBus.SafeFire(new LoaderInfo(Texts.Translate("UI/MODULES/NETFORGE_CLIENT_MODULE_TIMEOUT")));
        signalBus.SafeFire(new NetworkError(NetworkErrorCode.NetforgeResponseTimeout));
    }

    private void ShowMaintenance(GatekeeperResponse answer)
    {
        maintenance = null;
        authenticationPending = false;
        // A response to an abandoned request may arrive after a newer one.
        if (knowsOfMaintenance)
            return;
        knowsOfMaintenance = true;
        screens.ShowMaintenance(answer.Message, answer.EndTime, FriendIdFormatting.GetFormattedShuffledId(answer.MorvaneId));
    }

    /// <summary>The game starts again in the other world, or on its new streets.</summary>
    private void Leave(OtherWorldFound other)
    {
        otherWorld = null;
        if (other.World is null)
        {
            LeaveOutdatedServer();
            return;
        }

        GiveUp();
        // Stored before ResetGame is fired, so that the restarted game can find the world.
        Host.Current.KeptOnRestart[typeof(JoinedWorld)] = other.World;
        if (other.IsLoss)
            screens.ShowOtherWorld();
        else
            signalBus.Fire(new ResetGame());
    }

    private void UpdateInputBlock()
    {
        if (worker.IsPaused == clientPaused)
            return;
        clientPaused = !clientPaused;
        if (clientPaused)
            signalBus.SafeFire(new BlockInput(this));
        else
            signalBus.SafeFire(new UnblockInput(this));
        signalBus.SafeFire(new ClientWorkerConnectionStatusChangedSignal(!clientPaused));
    }

    private void OnAuthenticationResponse(AuthenticationResponse response)
    {
        switch (response.ErrCode)
        {
            case AuthenticationResult.SUCCESS:
                knowsOfMaintenance = false;
                // IsRunning and authenticationPending stay unchanged here, so the timeout also
                // covers the wait for the cells.
                worker.WriteLoadCells(playerCells.GetPlayerCellAndNeighborsIds(Location.CELL_LEVEL));
                break;
            case AuthenticationResult.ERROR_VERSION_NEWER:
                LeaveOutdatedServer();
                break;
            case AuthenticationResult.ERROR_VERSION_MISMATCH:
                GiveUp();
                screens.ShowUpdateRequired();
                break;
            case AuthenticationResult.ERROR_LOGIN_FAILED:
                GiveUp();
                screens.ShowCorruptedAccount();
                break;
        }
    }

    private void LeaveOutdatedServer()
    {
        // After a switch to testing, authenticationPending is left as it was, so a running timeout
        // goes on.
        IsRunning = false;
        if (worker.SwitchToTesting())
            return;
        GiveUp();
        screens.ShowServerOutdated();
    }

    private void GiveUp()
    {
        IsRunning = false;
        authenticationPending = false;
        worker.Stop();
    }

    private void OnCellsLoaded(MethodMessage<LoadCellsResponse> answer)
    {
        // The worker decides by id whether this response counts; if not, neither the screen nor
        // the state changes.
        if (!worker.Unpause(answer.Id))
            return;
        screens.HideTimeout();
        authenticationPending = false;
        connectionRetries = DefaultConnectionRetries;
        IsRunning = true;
        Initialized = true;
    }
}
