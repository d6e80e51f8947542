/*
 * Forwards each VibrateSignal to the haptic device, once InitializeModule has subscribed to the
 * signal bus.
 */
namespace MorvaneWorld.Audio;

/// <summary>Vibrates for hits and rewards, if enabled in the settings.</summary>
public sealed class HapticsModule(IGameSettingsProvider gameSettings, IHapticDevice device, SignalBus signalBus) : IModule
{
    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.VibrationModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/VIBRATION";

    public void InitializeModule()
    {
        signalBus.Subscribe<VibrateSignal>(signal =>
        {
            // Asked at each signal rather than once at initialization, so a signal follows the
            // setting at the time it is fired.
            if (gameSettings.Vibration().IsEnabled)
                device.Play(signal.HapticType, signal.DefaultToRegularVibrate);
        });
        Initialized = true;
    }
}
