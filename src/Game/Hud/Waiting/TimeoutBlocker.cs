namespace MorvaneWorld.Hud;

/// <summary>
/// Covers the screen when the server does not answer, with a button that restarts the game. Not during an encounter, which goes on without
/// a connection: the player could not parry behind it.
/// </summary>
public sealed class TimeoutBlocker : Component
{
    private bool isRequested;
    private bool isEncounterRunning;
    private bool maintenanceShown;

    public required UiCanvas Canvas { get; init; }

    public required Button TryAgain { get; init; }

    private void Construct(SignalBus signalBus)
    {
        Canvas.Enabled = false;
        TryAgain.OnClick(() => signalBus.Fire(new ResetGame()));
        signalBus.Subscribe<ToggleTimeoutBlockerSignal>(signal => Refresh(ref isRequested, signal.ShowBlocker));
        signalBus.Subscribe<ToggleConnectionHandler>(signal => Refresh(ref isEncounterRunning, !signal.Value));
        // The maintenance screen already explains the missing response.
        signalBus.Subscribe<ShowMaintenanceBlockerSignal>(() => Refresh(ref maintenanceShown, true));
    }

    private void Refresh(ref bool condition, bool value)
    {
        condition = value;
        Canvas.Enabled = isRequested && !isEncounterRunning && !maintenanceShown;
    }
}
