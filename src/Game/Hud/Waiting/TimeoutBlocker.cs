namespace MorvaneWorld.Hud;

/// <summary>Covers the screen when the server does not answer, with a button that restarts the game.</summary>
public sealed class TimeoutBlocker : ScreenBlocker
{
    private bool maintenanceShown;

    public required Button TryAgain { get; init; }

    private void Construct(SignalBus signalBus)
    {
        TryAgain.OnClick(() => signalBus.Fire(new ResetGame()));
        signalBus.Subscribe<ToggleTimeoutBlockerSignal>(signal => IsNeeded = signal.ShowBlocker && !maintenanceShown);
        // The maintenance screen already explains the missing response.
        signalBus.Subscribe<ShowMaintenanceBlockerSignal>(() =>
        {
            maintenanceShown = true;
            IsNeeded = false;
        });
    }
}
