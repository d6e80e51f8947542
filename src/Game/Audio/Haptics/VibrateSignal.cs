namespace MorvaneWorld.Audio;

/// <param name="DefaultToRegularVibrate">A device without patterns may simply vibrate.</param>
public sealed record VibrateSignal(HapticKind HapticType, bool DefaultToRegularVibrate = false);
