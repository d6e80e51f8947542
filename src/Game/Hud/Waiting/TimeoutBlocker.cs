using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>Covers the screen when the server does not answer, with a button that restarts the game.</summary>
public sealed class TimeoutBlocker : Component
{
    private bool maintenanceShown;

    public required UiCanvas Canvas { get; init; }

    public required Button TryAgain { get; init; }

    private void Construct(SignalBus signalBus)
    {
        Canvas.Enabled = false;
        TryAgain.OnClick(() => signalBus.Fire(new ResetGame()));
        signalBus.Subscribe<ToggleTimeoutBlockerSignal>(signal => Canvas.Enabled = signal.ShowBlocker && !maintenanceShown);
        signalBus.Subscribe<ShowMaintenanceBlockerSignal>(() =>
        {
            // The maintenance screen already explains the missing response.
            maintenanceShown = true;
            Canvas.Enabled = false;
        });
    }
}
