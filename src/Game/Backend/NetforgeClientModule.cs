using MorvaneWorld.Core;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Backend;

/// <summary>
/// Brings the game to its server and keeps it there. The start-up goes on once the server has let the client in and knows
/// where the player stands. From then on the player may not act while the connection is away; it comes back by itself.
/// </summary>
public sealed class NetforgeClientModule(
    ClientWorker worker, SignalBus signalBus, ISyncedTimeSource time, IPlayerCells playerCells, IConnectionScreens screens)
    : IModule, IFixedTickable
{
    /// <summary>Fixed ticks that the server has for letting the client in.</summary>
    private const int TimeoutTicks = 300;

    private const int TicksBetweenRetries = 50;
    private const int DefaultConnectionRetries = 3;

    private ResponsePropagator? propagator;
    private volatile GatekeeperResponse? maintenance;
    private bool knowsOfMaintenance;
    private bool authenticationPending;
    private bool clientPaused = true;
    private int connectionRetries = DefaultConnectionRetries;
    private int ticks;

    public bool Initialized { get; private set; }

    /// <summary>Requests are being answered.</summary>
    public bool IsRunning { get; private set; }

    public int Priority => ModulesInitializationPriorities.NetforgeClientModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/NETFORGE_CLIENT_MODULE";

    public void InitializeModule()
    {
        propagator = new ResponsePropagator(signalBus);
        signalBus.Subscribe<AuthenticationResponse>(OnAuthenticationResponse);
        signalBus.Subscribe<MethodMessage<LoadCellsResponse>>(OnCellsLoaded);
        signalBus.Subscribe<LoadMaintenanceBlockerSignal>(signal => maintenance = signal.GatekeeperResponse);
        signalBus.Subscribe<ApiResponseReceived>(response => worker.MarkResponseReceived(response.MessageId));
        signalBus.Subscribe<ResetGame>(worker.Stop);
        signalBus.Subscribe<GameplaySessionEndedSignal>(worker.Stop);
        signalBus.Subscribe<TryReconnect>(Reconnect);
        worker.Start(time.LinuxSeconds);
        WaitForServer();
    }

    public void FixedTick()
    {
        if (propagator is null)
            return;
        ticks++;
        if (maintenance is { } until)
            ShowMaintenance(until);
        else if (authenticationPending && ticks >= TimeoutTicks)
            TryOnceMore();
        TellWhetherPaused();
        worker.Deliver(propagator);
        if (IsRunning && ticks % TicksBetweenRetries == 0)
            worker.HandleRetries(time.LinuxSeconds);
    }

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

    private void TryOnceMore()
    {
        if (connectionRetries-- > 0)
        {
            worker.Reconnect();
            WaitForServer();
            return;
        }

        // The worker goes on trying; should it succeed after all, the screen goes away again.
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
        // A question that was given up may still be answered, after the one that took its place.
        if (knowsOfMaintenance)
            return;
        knowsOfMaintenance = true;
        screens.ShowMaintenance(answer.Message, answer.EndTime, FriendIdFormatting.GetFormattedShuffledId(answer.MorvaneId));
    }

    private void TellWhetherPaused()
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
                worker.WriteLoadCells(playerCells.GetPlayerCellAndNeighborsIds(Location.CELL_LEVEL));
                break;
            case AuthenticationResult.ERROR_VERSION_NEWER:
                IsRunning = false;
                if (worker.SwitchToTesting())
                    break;
                GiveUp();
                screens.ShowServerOutdated();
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

    private void GiveUp()
    {
        IsRunning = false;
        authenticationPending = false;
        worker.Stop();
    }

    private void OnCellsLoaded(MethodMessage<LoadCellsResponse> answer)
    {
        if (!worker.Unpause(answer.Id))
            return;
        screens.HideTimeout();
        authenticationPending = false;
        connectionRetries = DefaultConnectionRetries;
        IsRunning = true;
        Initialized = true;
    }
}
