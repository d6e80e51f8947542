namespace MorvaneWorld.Options;

/// <summary>
/// Saves power while the player walks with the device lowered: covers the screen, disables the map's camera and reduces the
/// frame rate. Must be enabled in the settings.
/// </summary>
public sealed class BatterySaver(
    BatterySaverSettings settings, IGameSettingsProvider gameSettings, IMotionSensor sensor, SignalBus signalBus)
    : IModule, ITickable
{
    private bool enabled;
    private bool active;
    private bool gameStarted;
    private int? lastFrameTarget;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.BatterySaver;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/BATTERY_SAVER";

    public void InitializeModule()
    {
        signalBus.Subscribe<BatterySaverToggled>(signal => enabled = signal.Value);
        signalBus.Subscribe<OnGameStarted>(() => gameStarted = true);
        enabled = gameSettings.BatterySaver().IsEnabled;
        Initialized = true;
    }

    public void Tick()
    {
        if (!enabled || !gameStarted || IsLowered() == active)
            return;
        active = !active;
        Switch(active);
    }

    /// <summary>Enables or disables the battery saver, and switches it on or off until the device is next lowered or raised.</summary>
    [Command("batterySaver", "Toggle battery saver")]
    public void ToggleBatterySaver(int value)
    {
        enabled = value > 0;
        Switch(enabled);
    }

    private bool IsLowered() => Vector3.Dot(sensor.Gravity, -Vector3.UnitY) <= settings.DotProduct;

    private void Switch(bool on)
    {
        signalBus.Fire(new BatterySaverEnabled(on));
        var host = Host.Current;
        if (on)
        {
            lastFrameTarget ??= host.TargetFrameRate;
            host.TargetFrameRate = settings.SaverFrameRateTarget;
        }
        else if (lastFrameTarget is { } frameRate)
        {
            host.TargetFrameRate = frameRate;
            lastFrameTarget = null;
        }
    }
}
