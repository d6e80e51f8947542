namespace MorvaneWorld.Options;

/// <param name="DotProduct">
/// The orientation below which the battery saver is active: 1 = upright, 0 = lying flat, −1 = upside down.
/// </param>
/// <param name="SaverFrameRateTarget">Frames per second while the battery saver is active.</param>
public sealed record BatterySaverSettings(float DotProduct, int SaverFrameRateTarget);
