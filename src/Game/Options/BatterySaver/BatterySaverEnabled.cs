namespace MorvaneWorld.Options;

/// <summary>Whether the battery saver covers the screen.</summary>
public sealed record BatterySaverEnabled(bool Value) : SimpleSignal<bool>(Value);
