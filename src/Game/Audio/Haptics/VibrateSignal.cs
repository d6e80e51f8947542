namespace MorvaneWorld.Audio;

/// <param name="DefaultToRegularVibrate">A device without patterns may simply vibrate.</param>
public sealed record VibrateSignal(HapticTypes HapticType, bool DefaultToRegularVibrate = false);
