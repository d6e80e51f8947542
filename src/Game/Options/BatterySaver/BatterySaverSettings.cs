namespace MorvaneWorld.Options;

/// <param name="DotProduct">
/// How upright the device is when the saver takes over: 1 = upright, 0 = lying flat, −1 = upside down.
/// </param>
/// <param name="SaverFrameRateTarget">Frames a second while nobody looks.</param>
public sealed record BatterySaverSettings(float DotProduct, int SaverFrameRateTarget);
