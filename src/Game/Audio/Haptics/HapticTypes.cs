/*
 * Names the vibration kinds that a VibrateSignal passes to an IHapticDevice.
 */
namespace MorvaneWorld.Audio;

public enum HapticTypes
{
    Selection = 0,
    Success = 1,
    Warning = 2,
    Failure = 3,
    LightImpact = 4,
    MediumImpact = 5,
    HeavyImpact = 6,
    None = 7,
}
