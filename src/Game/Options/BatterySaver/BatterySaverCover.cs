namespace MorvaneWorld.Options;

/// <summary>Covers the screen while the battery saver is on.</summary>
public sealed class BatterySaverCover : Component
{
    /// <summary>Contains everything that is shown.</summary>
    public required UiCanvas Canvas { get; init; }

    private void Construct(SignalBus signalBus)
    {
        Canvas.Enabled = false;
        signalBus.Subscribe<BatterySaverEnabled>(OnSwitched);
    }

    private void OnSwitched(BatterySaverEnabled signal) => Canvas.Enabled = signal.Value;
}
