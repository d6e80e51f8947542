namespace MorvaneWorld.Hud;

/// <summary>
/// Covers the screen while the game cannot go on. Not during an encounter, which goes on without a connection: the player could not parry
/// behind it.
/// </summary>
public abstract class ScreenBlocker : Component
{
    private bool isEncounterRunning;

    public required UiCanvas Canvas { get; init; }

    protected bool IsNeeded
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    private void Construct(SignalBus signalBus)
    {
        Refresh();
        signalBus.Subscribe<ToggleConnectionHandler>(signal =>
        {
            isEncounterRunning = !signal.Value;
            Refresh();
        });
    }

    private void Refresh() => Canvas.Enabled = IsNeeded && !isEncounterRunning;
}
